/*
 * Lists the user's devices page by page and lets him search, narrow, sort and open them. The
 * question put to the platform is made of the search text, the filter's condition and the sort
 * order, and each page's bounds are added to it when that page is fetched. The sort order lives
 * both in a signal, which the question reads, and in storage, from which a later instance of the
 * page starts. Opening a device first has the list take its leave and then hands over to the
 * shared opener.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import type { ViewDidEnter } from '@ionic/angular';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { swapVerticalOutline } from 'ionicons/icons';
import { LocalStorageUtilsService } from '../../abp/storage/local-storage-utils.service';
import { StorageKeys } from '../../abp/storage/storage-keys';
import { DeviceListDto, DeviceServiceProxy } from '../core/service-proxies/platform/device.service-proxy';
import { AppComponentBase } from '../share/app-component-base';
import { AppConsts } from '../share/app-consts';
import { opener } from '../share/calls/busy';
import { pagedList } from '../share/calls/paged-list';
import { DeviceFilterComponent, isNarrowing } from '../share/device-filter/device-filter.component';
import { DeviceRowComponent } from '../share/device-row/device-row.component';
import { createActionSheet } from '../share/overlays/overlays';
import { RowDirective } from '../share/rows/row.directive';
import { RowsComponent } from '../share/rows/rows.component';
import { DeviceService } from './device.service';
import { DeviceCenterHeaderComponent } from './shared/device-center-header/device-center-header.component';
import { deviceOpener } from './shared/device-opener';

/** The user's devices as a list: the first page that he sees. */
@Component({
  selector: 'page-device-center',
  templateUrl: './device-center.page.html',
  styleUrl: './device-center.page.scss',
  imports: [DeviceCenterHeaderComponent, DeviceFilterComponent, DeviceRowComponent, IonButton, IonIcon, RowDirective, RowsComponent],
})
export class DeviceCenterPage extends AppComponentBase implements ViewDidEnter {
  private readonly devices = inject(DeviceServiceProxy);
  private readonly storage = inject(LocalStorageUtilsService);
  private readonly openDevice = deviceOpener();
  private readonly open = opener();

  /**
   * Reading it before the view exists throws, so it is read only inside functions and not while
   * the fields are being set up.
   */
  private readonly filter = viewChild.required(DeviceFilterComponent);
  private readonly sorting = signal(this.storage.getCookieValue(StorageKeys.deviceSorting) ?? '');

  protected readonly mode = AppConsts.deviceModePaths.List;
  protected readonly filterText = signal('');
  /**
   * Later keys win: a `filter` within the condition would replace the search text, and `sorting`
   * replaces one from the condition. The place is held by `DeviceService`, not by this page.
   */
  protected readonly list = pagedList(
    () => ({ filter: this.filterText(), ...this.filter().condition(), sorting: this.sorting() }),
    (question, page) => this.devices.getDevices({ ...question, ...page }),
    { key: device => device.id, place: inject(DeviceService).list },
  );
  /**
   * Judged by the list's own question, not by what the filter component holds at the moment.
   */
  protected readonly isNarrowed = computed(() => isNarrowing(this.list.question()));

  constructor() {
    super();
    addIcons({ swapVerticalOutline });
  }

  /**
   * Ionic calls this at every entry, also on the way back from a page that lay on top, when the
   * component was kept and `ngOnInit` doesn't run again.
   */
  ionViewDidEnter(): void {
    this.filter().restoreFilterCondition();
  }

  protected selectSort(): void {
    // The choices are built anew for each sheet, since the `selected` role is worked out here and
    // wouldn't follow a later change.
    const choice = (name: string, sorting: string) => ({
      text: this.l(name),
      role: sorting === this.sorting() ? 'selected' : undefined,
      handler: () => {
        // Set before the restart, so that the new question already carries the chosen order.
        this.sorting.set(sorting);
        this.storage.setCookieValue(StorageKeys.deviceSorting, sorting);
        void this.list.restart();
      },
    });
    const buttons = [choice('Device.EarliestReception', ''), choice('Device.Name', 'name')];
    this.open(() => createActionSheet({ header: this.l('Device.SortOrder'), buttons }));
  }

  protected goDeviceDetail(device: DeviceListDto): void {
    this.list.leave();
    this.openDevice(device);
  }
}
