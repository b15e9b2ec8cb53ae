/*
 * Lets the user tick devices from a searchable, paged list and hands the choice to the shared
 * RequestService. Ticks are held locally in a signal and reach the service on confirming, while
 * each entry to the page loads them from the service again. Confirming leads on to the page for
 * the devices' texts, or back if nothing is ticked. Cancelling puts back the list that the service
 * held when this page was created.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { map } from 'rxjs';
import { ToastService } from '../../../core/message/toast.service';
import { ServiceRequestMobileServiceProxy } from '../../../core/service-proxies/field-service/service-request-mobile.service-proxy';
import { ServiceRequestDeviceDto } from '../../../core/service-proxies/field-service/service-request.records';
import { Id } from '../../../core/service-proxies/kit/field';
import { rows } from '../../../core/service-proxies/kit/rows';
import { DeviceListDto } from '../../../core/service-proxies/platform/device.service-proxy';
import { AppComponentBase } from '../../../share/app-component-base';
import { busyGuard } from '../../../share/calls/busy';
import { pagedList } from '../../../share/calls/paged-list';
import { DeviceRowComponent } from '../../../share/device-row/device-row.component';
import { PageHeaderComponent } from '../../../share/page-header/page-header.component';
import { RowDirective } from '../../../share/rows/row.directive';
import { RowsComponent } from '../../../share/rows/rows.component';
import { SearchBarComponent } from '../../../share/search-bar/search-bar.component';
import { unseenOpener } from '../../shared/open-unseen';
import { RequestService } from '../share/request.service';

/** How many devices a request can have. */
const maxDevices = 50;

/** Which devices the request is about. */
@Component({
  selector: 'request-device-list-pagee',
  templateUrl: './request-device-list.page.html',
  styleUrls: ['../../shared/tick-row.scss', './request-device-list.page.scss'],
  imports: [DeviceRowComponent, IonButton, IonButtons, PageHeaderComponent, RowDirective, RowsComponent, SearchBarComponent],
})
export class RequestDeviceListPage extends AppComponentBase implements ViewWillEnter {
  private readonly requests = inject(ServiceRequestMobileServiceProxy);
  private readonly request = inject(RequestService);
  private readonly toast = inject(ToastService);
  private readonly openUnseen = unseenOpener();
  private readonly header = viewChild.required(PageHeaderComponent);
  private readonly leaving = busyGuard();

  /**
   * Read once, when the page is created, and never reassigned, so cancelling can undo even a
   * choice that was already confirmed. It must stand above the signal that starts from it.
   */
  private readonly devicesBefore = this.request.requestDevice();
  /** A device stays ticked until it is unticked, whatever is searched for meanwhile. */
  private readonly ticked = signal(this.devicesBefore);
  /**
   * Derived from the ticked devices, so a row's tick and the test in tick() can't disagree with
   * the list.
   */
  protected readonly tickedIds = computed(() => new Set(this.ticked().map(({ deviceId }) => deviceId)));

  protected readonly filterText = signal<string | undefined>(undefined);
  /**
   * The search text is the question, and each page of the reply is reshaped into an id beside a
   * DeviceListDto. The thumbnail changes its name on the way, from deviceThumbnailPicture to
   * thumbnailFilePath, and tick() turns it back. The id is kept outside the DTO, which is why
   * tick() takes it separately.
   */
  protected readonly list = pagedList(
    () => this.filterText(),
    (filterText, { maxResultCount, skipCount }) =>
      this.requests.getServiceRequestDevices(filterText, undefined, maxResultCount, skipCount).pipe(
        map(reply => ({
          totalCount: reply?.totalCount,
          items: rows(reply).map(({ id, name, serialNumber, deviceState, deviceThumbnailPicture: thumbnailFilePath }) => ({
            id,
            device: new DeviceListDto({ name, serialNumber, deviceState, thumbnailFilePath }),
          })),
        })),
      ),
    { key: ({ id }) => id },
  );

  /**
   * Ionic calls this on every entry, also when the page is shown again without being rebuilt.
   * Without the reload, confirming a second time would overwrite texts entered meanwhile with the
   * older device objects.
   */
  ionViewWillEnter(): void {
    // The page above may have filled in what is wrong with them.
    this.ticked.set(this.request.requestDevice());
    void this.list.refresh();
  }

  protected tick(deviceId: Id, { name: deviceName, serialNumber, thumbnailFilePath: deviceThumbnailPicture }: DeviceListDto): void {
    // The list is replaced, never changed in place, because the service and devicesBefore may hold
    // the same array. With 7 and 9 ticked, a press on 7 leaves 9; another press puts 7 at the end
    // with empty texts, so what was written about it before is gone.
    this.ticked.update(ticked => {
      if (this.tickedIds().has(deviceId)) return ticked.filter(device => device.deviceId !== deviceId);
      const texts = { description: '', malfunctionCode: '' };
      return [...ticked, new ServiceRequestDeviceDto({ deviceId, deviceName, serialNumber, deviceThumbnailPicture, ...texts })];
    });
  }

  protected confirmChooseDevice(): void {
    const ticked = this.ticked();
    // The limit is checked on confirming, not while ticking: 50 devices pass, 51 give the warning
    // and leave the service as it was.
    if (ticked.length > maxDevices) return void this.toast.warn(this.l('RequestManage.MoreThan50'));
    // Set before leaving, since the page opened next works from the service's list. An empty
    // choice is stored too, and takes all devices off the request.
    this.request.requestDevice.set(ticked);
    if (ticked.length) this.openUnseen('/main/work-center/request/request-choose-device');
    else this.leaving(() => this.header().goBack());
  }

  protected cancelChooseDevice(): void {
    // Only the service is put back; the local ticks follow at the next entry.
    this.request.requestDevice.set(this.devicesBefore);
  }
}
