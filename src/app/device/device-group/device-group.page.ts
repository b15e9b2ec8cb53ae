import { Component, computed, inject, signal, viewChild } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular';
import { tap } from 'rxjs';
import { LocalStorageUtilsService } from '../../../abp/storage/local-storage-utils.service';
import { StorageKeys } from '../../../abp/storage/storage-keys';
import { DeviceServiceProxy } from '../../core/service-proxies/platform/device.service-proxy';
import { AppComponentBase } from '../../share/app-component-base';
import { AppConsts } from '../../share/app-consts';
import { pagedList } from '../../share/calls/paged-list';
import { DeviceFilterComponent, isNarrowing } from '../../share/device-filter/device-filter.component';
import { DeviceService } from '../device.service';
import { DeviceCenterHeaderComponent } from '../shared/device-center-header/device-center-header.component';
import { DeviceTreeGroupPage } from '../shared/device-tree-group/device-tree-group.page';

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
    question => {
      const isRepeated = this.isRepeated();
      // Whoever comes back from a device finds the groups as he left them.
      const areKept = isRepeated || this.left.groups.isLeft;
      // Closed at once: what the user opens before the answer comes stays open.
      if (!areKept && !question.filter) this.left.resetExpandStatusMap();
      return this.devices.getGroupedDevices(question).pipe(
        tap(groups => {
          if (!areKept && question.filter) this.left.expandAll(groups ?? []);
          if (!isRepeated) this.left.groups.isLeft = false;
        }),
      );
    },
    { whole: true, place: this.left.groups },
  );
  protected readonly isNarrowed = computed(() => isNarrowing(this.groups.question()));

  constructor() {
    super();
    inject(LocalStorageUtilsService).setCookieValue(StorageKeys.lastView, this.mode);
  }

  ionViewWillEnter(): void {
    void this.filter().menuController.enable(true, this.filter().menu());
    this.filter().restoreFilterCondition();
  }

  protected loadGroupDevices(): void {
    void this.filter().menuController.close();
    void this.groups.restart();
  }

  /** Whether the groups on screen are asked for once more, because they could not be had anew. */
  private isRepeated(): boolean {
    return this.groups.isOutdated && this.groups.rows().length > 0;
  }
}
