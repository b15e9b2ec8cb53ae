import { Component, DestroyRef, inject, Injector, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { RefresherCustomEvent, ViewDidEnter, ViewWillEnter } from '@ionic/angular';
import { IonContent } from '@ionic/angular/ion-content';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { map } from 'rxjs';
import { LocalStorageUtilsService } from '../../../abp/storage/local-storage-utils.service';
import { StorageKeys } from '../../../abp/storage/storage-keys';
import { LoadingService } from '../../core/loading/loading.service';
import { DeviceServiceProxy } from '../../core/service-proxies/platform/device.service-proxy';
import { AppComponentBase } from '../../share/app-component-base';
import { AppConsts } from '../../share/app-consts';
import { pagedList } from '../../share/calls/paged-list';
import { DeviceFilterComponent } from '../../share/device-filter/device-filter.component';
import { NoDataComponent } from '../../share/no-data/no-data.component';
import { restoreScroll } from '../../share/utils/virtual-rows';
import { whenLineIsBack } from '../../share/virtual-device/when-line-is-back';
import { DeviceService } from '../device.service';
import { DeviceCenterHeaderComponent } from '../shared/device-center-header/device-center-header.component';
import { DeviceTreeGroupPage } from '../shared/device-tree-group/device-tree-group.page';
import { keyOf, reload } from '../shared/reload';

/** The user's devices in the tree of their groups. */
@Component({
  selector: 'page-device-group',
  templateUrl: './device-group.page.html',
  imports: [
    DeviceCenterHeaderComponent,
    DeviceFilterComponent,
    DeviceTreeGroupPage,
    IonContent,
    IonRefresher,
    IonRefresherContent,
    NoDataComponent,
  ],
})
export class DeviceGroupPage extends AppComponentBase implements ViewWillEnter, ViewDidEnter {
  private readonly devices = inject(DeviceServiceProxy);
  private readonly left = inject(DeviceService);
  private readonly loading = inject(LoadingService);
  private readonly injector = inject(Injector);
  private readonly destroyed = inject(DestroyRef);

  private readonly filter = viewChild.required(DeviceFilterComponent);
  private readonly tree = viewChild.required(DeviceTreeGroupPage);
  /** What the tree on screen answers. */
  private answered?: string;

  protected readonly mode = AppConsts.deviceModePaths.Group;
  protected readonly filterText = signal('');
  /** The root groups: all in one page. */
  protected readonly groups = pagedList(() =>
    this.devices.getGroupedDevices(this.question()).pipe(
      map(groups => ({ items: groups, totalCount: groups?.length })),
      // The way to another mode asks once more, and nobody is left to be told.
      takeUntilDestroyed(this.destroyed),
    ),
  );

  constructor() {
    super();
    inject(LocalStorageUtilsService).setCookieValue(StorageKeys.lastView, this.mode);
    whenLineIsBack(this.groups.missing, () => void this.loadGroupDevices());
  }

  ionViewWillEnter(): void {
    void this.filter().menuController.enable(true, this.filter().menu());
    this.filter().restoreFilterCondition();
  }

  ionViewDidEnter(): void {
    // The tree was built before the page had its size.
    this.tree().viewport().checkViewportSize();
  }

  protected async pullToRefresh({ detail }: RefresherCustomEvent): Promise<void> {
    await this.loadGroupDevices();
    detail.complete();
  }

  protected async loadGroupDevices(): Promise<void> {
    void this.filter().menuController.close();
    const question = keyOf(this.question());
    const isSearch = this.filterText() !== '';
    const isNew = this.answered === undefined;
    const isKept = this.groups.rows().length > 0 && question === this.answered;
    const isAnswered = await reload(this.groups, isKept, this.loading);
    if (!isAnswered) return;
    this.answered = question;
    // A page that stayed and shows another tree now has nothing to come back to.
    if (!this.left.isRememberDis || !(isNew || isKept)) {
      this.left.resetExpandStatusMap();
      if (isSearch) this.left.expandAll(this.groups.rows());
    }
    if (isNew && this.left.deviceGroupScrollDis) restoreScroll(this.tree().viewport(), this.left.deviceGroupScrollDis, this.injector);
    this.left.deviceGroupScrollDis = 0;
    this.left.isRememberDis = false;
  }

  private question() {
    return { filter: this.filterText(), ...this.filter().condition() };
  }
}
