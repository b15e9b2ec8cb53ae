/*
 * Offers the list, map and group modes as radio buttons, with the one that lastView gives
 * preselected. A choice is stored first and then handed to the function that the opener passed in.
 * The device center header passes one that navigates if the mode differs and closes the pop-over
 * in either case.
 */
import { Component, inject, input } from '@angular/core';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { LocalStorageUtilsService } from '../../../../abp/storage/local-storage-utils.service';
import { StorageKeys } from '../../../../abp/storage/storage-keys';
import { AppComponentBase } from '../../../share/app-component-base';
import { AppConsts } from '../../../share/app-consts';
import { lastView } from '../../../share/last-view';

/** Chooses how the device center shows the devices. The app opens it in the mode chosen last. */
@Component({
  selector: 'device-mode-popover',
  imports: [IonItem, IonList, IonRadio, IonRadioGroup],
  template: `
    <ion-list lines="none">
      <ion-radio-group [value]="deviceModeType" (ionChange)="changeDeviceDisplayMode($event.detail.value)">
        @for (mode of modes; track mode.path) {
          <ion-item>
            <ion-radio [value]="mode.path">{{ l(mode.name) }}</ion-radio>
          </ion-item>
        }
      </ion-radio-group>
    </ion-list>
  `,
})
export class DeviceModePopoverComponent extends AppComponentBase {
  private readonly storage = inject(LocalStorageUtilsService);

  /**
   * A function as an input, because the header hands it over through the pop-over's
   * componentProps.
   */
  readonly changeMode = input.required<(path: string) => void>();

  /**
   * Read once, at construction. The header creates a new pop-over for each opening, so a later
   * choice shows up there.
   */
  protected readonly deviceModeType = lastView(this.storage);
  protected readonly modes = [
    { path: AppConsts.deviceModePaths.List, name: 'Device.ListMode' },
    { path: AppConsts.deviceModePaths.Map, name: 'Device.MapMode' },
    { path: AppConsts.deviceModePaths.Group, name: 'Device.GroupMode' },
  ];

  protected changeDeviceDisplayMode(path: string): void {
    this.storage.setCookieValue(StorageKeys.lastView, path);
    // The first call reads the input signal, the second runs the function it holds.
    this.changeMode()(path);
  }
}
