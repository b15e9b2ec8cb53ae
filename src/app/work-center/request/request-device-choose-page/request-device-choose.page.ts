/*
 * Puts the devices of the shared RequestService before the template, together with the page header
 * and a way back to the form. It keeps no copy of the request: the injected service is the state,
 * so what is changed there is also what the list page reads when it is entered again.
 */
import { Component, inject, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { AppComponentBase } from '../../../share/app-component-base';
import { busyGuard } from '../../../share/calls/busy';
import { TextAreaComponent } from '../../../share/entry/text-area.component';
import { PageHeaderComponent } from '../../../share/page-header/page-header.component';
import { DeviceSummaryComponent } from '../../shared/device-summary/device-summary.component';
import { UploaderComponent } from '../../shared/uploads/uploader.component';
import { RequestService } from '../share/request.service';

/** What is wrong with each device of the request, in words, pictures and videos. */
@Component({
  selector: 'request-device-choose-pagee',
  templateUrl: './request-device-choose.page.html',
  styleUrl: './request-device-choose.page.scss',
  imports: [DeviceSummaryComponent, IonButton, IonButtons, IonContent, PageHeaderComponent, TextAreaComponent, UploaderComponent],
})
export class RequestDeviceChoosePage extends AppComponentBase {
  private readonly header = viewChild.required(PageHeaderComponent);
  /**
   * Going back runs through this guard, as it does on the list page.
   */
  private readonly leaving = busyGuard();
  protected readonly request = inject(RequestService);

  /** Back to the form, past the choice of devices. */
  protected selectDeviceComplete(): void {
    // The device list page opened this one, so two steps back pass over it; a single step would
    // land on the list again.
    this.leaving(() => this.header().goBack(2));
  }
}
