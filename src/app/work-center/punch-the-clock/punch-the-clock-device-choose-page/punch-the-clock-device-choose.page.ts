/*
 * Lists the devices for a punch and lets one be ticked. `selectedDeviceId` holds the tick and goes
 * along with each request for a page. On closing, the caller gets an object with `selectedDevice`,
 * which is undefined if none was chosen, or no data at all if the modal was merely dismissed.
 */
import { Component, inject, model, OnInit } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ModalController } from '@ionic/angular/modal-controller';
import { DeviceServiceProxy } from '../../../core/service-proxies/platform/device.service-proxy';
import { AppComponentBase } from '../../../share/app-component-base';
import { pagedList } from '../../../share/calls/paged-list';
import { RowDirective } from '../../../share/rows/row.directive';
import { RowsComponent } from '../../../share/rows/rows.component';

/** Has one device or none chosen for a punch. Confirmed, it closes with `selectedDevice`. */
@Component({
  selector: 'punch-the-clock-device-choose-page',
  templateUrl: './punch-the-clock-device-choose.page.html',
  styleUrls: ['../../shared/tick-row.scss', './punch-the-clock-device-choose.page.scss'],
  imports: [IonButton, IonButtons, IonFooter, IonHeader, IonTitle, IonToolbar, RowDirective, RowsComponent],
})
export class PunchTheClockDeviceChoosePage extends AppComponentBase implements OnInit {
  private readonly devices = inject(DeviceServiceProxy);
  private readonly modals = new ModalController();

  readonly selectedDeviceId = model<number>();

  /**
   * The id is read inside the request, so each page is asked for with the choice of that moment.
   */
  protected readonly list = pagedList(
    () => ({}),
    (_, page) => this.devices.getDeviceForPunchTheClock({ selectedDeviceId: this.selectedDeviceId(), ...page }),
    { key: device => device.id },
  );

  // The server puts the chosen device first, and it isn't known before.
  ngOnInit(): void {
    void this.list.refresh();
  }

  protected deviceSelect(deviceId: number): void {
    // A second tap takes the choice back: with 7 chosen, 7 leaves undefined and 9 leaves 9.
    this.selectedDeviceId.update(id => (id === deviceId ? undefined : deviceId));
  }

  protected selectDeviceComplete(): void {
    // Before there are devices, nothing can have been chosen but what was.
    if (this.list.coming() || this.list.missing()) return this.dismissModal();
    // Searches the rows loaded so far, which is enough for an earlier choice too, as the server
    // puts it first. With no id nothing matches.
    const selectedDevice = this.list.rows().find(({ id }) => id === this.selectedDeviceId());
    void this.modals.dismiss({ selectedDevice });
  }

  protected dismissModal(): void {
    // Passes no data, which sets it apart from a confirmed choice of none.
    void this.modals.dismiss();
  }
}
