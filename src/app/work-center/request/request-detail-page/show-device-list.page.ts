/*
 * Shows a request's devices in a modal: one request-device per entry, with that entry's media
 * placed inside it as a picture strip when there are some. The opener hands everything over
 * through the devices input, and nothing is fetched or changed here. Since editable isn't set on
 * request-device, it keeps its default of false. The one action is the header button, which closes
 * the modal.
 */
import { Component, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ModalController } from '@ionic/angular/modal-controller';
import { ServiceRequestDeviceDto } from '../../../core/service-proxies/field-service/service-request.records';
import { AppComponentBase } from '../../../share/app-component-base';
import { PictureStripComponent, StripPicture } from '../../shared/pictures/picture-strip.component';
import { RequestDeviceComponent } from '../share/request-device.component';

/** All devices of a request. */
@Component({
  selector: 'show-device-list',
  imports: [IonButton, IonButtons, IonContent, IonHeader, IonTitle, IonToolbar, PictureStripComponent, RequestDeviceComponent],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-title>{{ l('RequestManage.DeviceList') }}</ion-title>
        <ion-buttons slot="end">
          <ion-button (click)="dismissModal()">{{ l('Close') }}</ion-button>
        </ion-buttons>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      @for (each of devices(); track $index) {
        <request-device hasOwnPicture [device]="each.device">
          @if (each.media.length) {
            <picture-strip [pictures]="each.media" />
          }
        </request-device>
      }
    </ion-content>
  `,
})
export class ShowDeviceListModalPage extends AppComponentBase {
  private readonly modals = new ModalController();

  /**
   * Each entry pairs a device with its own media, so the template needs no lookup by id. With the
   * default empty list only the header is drawn.
   */
  readonly devices = input<readonly { device: ServiceRequestDeviceDto; media: readonly StripPicture[] }[]>([]);

  protected dismissModal(): void {
    // No data or role is passed, so whoever opened the modal learns only that it has closed.
    void this.modals.dismiss();
  }
}
