import { CdkFixedSizeVirtualScroll, CdkVirtualForOf, CdkVirtualScrollViewport } from '@angular/cdk/scrolling';
import { Component, DestroyRef, inject, Injector, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { RefresherCustomEvent, ViewDidEnter } from '@ionic/angular';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { swapVerticalOutline } from 'ionicons/icons';
import { defer, tap } from 'rxjs';
import { LocalStorageUtilsService } from '../../abp/storage/local-storage-utils.service';
import { StorageKeys } from '../../abp/storage/storage-keys';
import { LoadingService } from '../core/loading/loading.service';
import { DeviceListDto, DeviceServiceProxy } from '../core/service-proxies/platform/device.service-proxy';
import { AppComponentBase } from '../share/app-component-base';
import { AppConsts } from '../share/app-consts';
import { busyGuard } from '../share/calls/busy';
import { pagedList } from '../share/calls/paged-list';
import { DeviceFilterComponent } from '../share/device-filter/device-filter.component';
import { DeviceRowComponent } from '../share/device-row/device-row.component';
import { NoDataComponent } from '../share/no-data/no-data.component';
import { remToPixels, restoreScroll, whenNearEnd } from '../share/utils/virtual-rows';
import { whenLineIsBack } from '../share/virtual-device/when-line-is-back';
import { DeviceService } from './device.service';
import { DeviceCenterHeaderComponent } from './shared/device-center-header/device-center-header.component';
import { openDevice } from './shared/open-device';
import { keyOf, reload } from './shared/reload';

const usualPageSize = 20;

/** The user's devices as a list: the first page that he sees. */
@Component({
  selector: 'page-device-center',
  templateUrl: './device-center.page.html',
  styleUrl: './device-center.page.scss',
  imports: [
    CdkFixedSizeVirtualScroll,
    CdkVirtualForOf,
    CdkVirtualScrollViewport,
    DeviceCenterHeaderComponent,
    DeviceFilterComponent,
    DeviceRowComponent,
    IonButton,
    IonContent,
    IonIcon,
    IonRefresher,
    IonRefresherContent,
    NoDataComponent,
  ],
})
export class DeviceCenterPage extends AppComponentBase implements ViewDidEnter {
  private readonly devices = inject(DeviceServiceProxy);
  private readonly left = inject(DeviceService);
  private readonly storage = inject(LocalStorageUtilsService);
  private readonly loading = inject(LoadingService);
  private readonly nav = inject(NavController);
  private readonly injector = inject(Injector);
  private readonly destroyed = inject(DestroyRef);
  private readonly opening = busyGuard();

  private readonly filter = viewChild.required(DeviceFilterComponent);
  private readonly viewport = viewChild.required(CdkVirtualScrollViewport);
  private readonly sorting = signal(this.storage.getCookieValue(StorageKeys.deviceSorting) ?? '');
  private pageSize = usualPageSize;
  /** What the rows on screen answer. Their next page goes on with it, whatever has been typed or chosen since. */
  private answered?: ReturnType<DeviceCenterPage['question']>;

  protected readonly mode = AppConsts.deviceModePaths.List;
  protected readonly rowHeight = remToPixels(4.5);
  protected readonly filterText = signal('');
  protected readonly list = pagedList(
    ({ size, skip }) => {
      const question = (skip && this.answered) || this.question();
      return this.devices.getDevices({ ...question, maxResultCount: size, skipCount: skip }).pipe(
        tap(page => {
          this.answered = question;
          if (!skip) this.left.lastDevices = { question: keyOf(question), rows: page?.items ?? [] };
        }),
        // The way to another mode asks once more, and nobody is left to be told.
        takeUntilDestroyed(this.destroyed),
      );
    },
    { size: usualPageSize, key: device => device.id },
  );

  constructor() {
    super();
    addIcons({ swapVerticalOutline });
    this.storage.setCookieValue(StorageKeys.lastView, this.mode);
    whenNearEnd(this.viewport, () => void this.list.loadMore());
    whenLineIsBack(this.list.missing, () => void this.loadDevicesList());
  }

  ionViewDidEnter(): void {
    void this.filter().menuController.enable(true, this.filter().menu());
    this.filter().restoreFilterCondition();
    // The list area may have been built before the page had its size.
    if (!this.viewport().getViewportSize()) this.viewport().checkViewportSize();
  }

  protected selectFilterChange(): void {
    // As many rows as there were when a device was opened: its place is among them.
    this.pageSize = this.left.deviceListLength || usualPageSize;
    void this.loadDevicesList();
  }

  protected async loadDevicesList(): Promise<void> {
    void this.filter().menuController.close();
    this.storage.setCookieValue(StorageKeys.deviceSorting, this.sorting());
    const question = keyOf(this.question());
    const isNew = !this.answered;
    if (isNew && !this.left.deviceListScrollDis && this.left.lastDevices.question === question) {
      this.list.clear(this.left.lastDevices.rows.slice(0, this.pageSize));
      this.answered = this.question();
    }
    const isKept = this.list.rows().length > 0 && !!this.answered && question === keyOf(this.answered);
    const isAnswered = await reload(this.list, isKept, this.loading, this.pageSize);
    if (isAnswered) this.pageSize = usualPageSize;
    if (!isAnswered || !this.left.deviceListScrollDis || !this.left.deviceListLength) return;
    // A page that stayed has its place still, unless it shows other devices now.
    if (isNew) restoreScroll(this.viewport(), this.left.deviceListScrollDis, this.injector);
    this.left.deviceListScrollDis = this.left.deviceListLength = 0;
  }

  protected async doRefresh({ detail }: RefresherCustomEvent): Promise<void> {
    this.filter().refreshDeviceGroups();
    this.filter().refreshDeviceModels();
    if (await this.list.refresh(this.pageSize)) this.pageSize = usualPageSize;
    detail.complete();
  }

  protected selectSort(): void {
    this.opening(defer(() => this.openSorting())).subscribe();
  }

  protected goDeviceDetail(device: DeviceListDto): void {
    this.left.deviceListScrollDis = this.viewport().measureScrollOffset();
    this.left.deviceListLength = this.list.rows().length;
    openDevice(this.nav, device);
  }

  private async openSorting(): Promise<void> {
    const { ActionSheetController } = await import('@ionic/angular/action-sheet-controller');
    const choice = (name: string, sorting: string) => ({
      text: this.l(name),
      role: sorting === this.sorting() ? 'selected' : undefined,
      handler: () => {
        this.sorting.set(sorting);
        void this.loadDevicesList();
      },
    });
    const sheet = await new ActionSheetController().create({
      header: this.l('Device.SortOrder'),
      buttons: [choice('Device.EarliestReception', ''), choice('Device.Name', 'name')],
    });
    await sheet.present();
  }

  private question() {
    return { filter: this.filterText(), ...this.filter().condition(), sorting: this.sorting() };
  }
}
