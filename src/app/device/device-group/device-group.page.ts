/*
 * Loads the user's groups of devices, as the filter and the search text narrow them, for the tree
 * to show. The place in the list and the open groups are kept in `DeviceService`, so they don't
 * depend on this page alone.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular';
import { DeviceServiceProxy } from '../../core/service-proxies/platform/device.service-proxy';
import { AppComponentBase } from '../../share/app-component-base';
import { AppConsts } from '../../share/app-consts';
import { pagedList } from '../../share/calls/paged-list';
import { DeviceFilterComponent, isNarrowing } from '../../share/device-filter/device-filter.component';
import { DeviceService } from '../device.service';
import { DeviceCenterHeaderComponent } from '../shared/device-center-header/device-center-header.component';
import { DeviceTreeGroupPage } from './device-tree-group/device-tree-group.page';

/** The user's devices in the tree of their groups. */
@Component({
  selector: 'page-device-group',
  templateUrl: './device-group.page.html',
  imports: [DeviceCenterHeaderComponent, DeviceFilterComponent, DeviceTreeGroupPage],
})
export class DeviceGroupPage extends AppComponentBase implements ViewWillEnter {
  private readonly devices = inject(DeviceServiceProxy);
  private readonly left = inject(DeviceService);

  private readonly filter = viewChild.required(DeviceFilterComponent);

  protected readonly mode = AppConsts.deviceModePaths.Group;
  protected readonly filterText = signal('');
  protected readonly groups = pagedList(
    () => ({ filter: this.filterText(), ...this.filter().condition() }),
    question => this.devices.getGroupedDevices(question),
    { whole: true, place: this.left.groups },
  );
  /**
   * Judged by the question of the list, not by the filter's fields, so that it fits the groups
   * shown.
   */
  protected readonly isNarrowed = computed(() => isNarrowing(this.groups.question()));

  /**
   * Ionic keeps a page alive beneath those opened from it, so the filter is restored on each entry
   * rather than once in the constructor.
   */
  ionViewWillEnter(): void {
    this.filter().restoreFilterCondition();
  }

  protected loadGroupDevices(): void {
    // Must come before `isLeft` is read. The promise isn't awaited, so the check below runs before
    // the groups have arrived.
    void this.groups.restart();
    // By now the list knows whether he comes back from a device to the same groups: these he finds as he left them.
    if (!this.left.groups.isLeft) this.left.resetExpandStatusMap();
  }
}
