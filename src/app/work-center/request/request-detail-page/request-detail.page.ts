/*
 * Shows one service request with its facts, position, devices and their pictures, all derived from
 * a single loaded detail. Each entry of the page loads it again, and everything computed follows.
 * The page itself shows the first few devices and hands the whole list to a modal. When it is
 * opened without an id, it says so and goes back.
 */
import { Component, computed, inject, input, viewChild } from '@angular/core';
import type { ViewDidEnter, ViewWillEnter } from '@ionic/angular';
import { ModalController } from '@ionic/angular/modal-controller';
import { map } from 'rxjs';
import { ToastService } from '../../../core/message/toast.service';
import { ServiceRequestMobileServiceProxy } from '../../../core/service-proxies/field-service/service-request-mobile.service-proxy';
import { AppComponentBase } from '../../../share/app-component-base';
import { opener } from '../../../share/calls/busy';
import { loaded } from '../../../share/calls/loaded';
import { phoneTimeText } from '../../../share/dates';
import { Fact, FactsComponent } from '../../shared/detail/facts.component';
import { WorkDetailComponent } from '../../shared/detail/work-detail.component';
import { PictureStripComponent } from '../../shared/pictures/picture-strip.component';
import { shownMedium } from '../share/media';
import { RequestDeviceComponent } from '../share/request-device.component';
import { EnumRequestStatusType, priorityOf, sourceName, statusName } from '../share/request-kinds';
import { RequestMapComponent } from './request-map.component';
import { ShowDeviceListModalPage } from './show-device-list.page';

/** How many devices the page itself shows. */
const shownDevices = 5;

/** One request, as the field service has it. */
@Component({
  selector: 'request-detail-page',
  templateUrl: './request-detail.page.html',
  styleUrl: './request-detail.page.scss',
  imports: [FactsComponent, PictureStripComponent, RequestDeviceComponent, RequestMapComponent, WorkDetailComponent],
})
export class RequestDetailPage extends AppComponentBase implements ViewWillEnter, ViewDidEnter {
  private readonly requests = inject(ServiceRequestMobileServiceProxy);
  private readonly toast = inject(ToastService);
  private readonly modals = new ModalController();
  private readonly open = opener();
  private readonly header = viewChild.required(WorkDetailComponent);

  readonly requestId = input<string>();

  /**
   * An empty id is turned into undefined, so it counts as none here just as in ionViewDidEnter. A
   * reply that lacks serviceRequestInfo becomes null, so the page doesn't take it for a request.
   */
  protected readonly detail = loaded(
    () => this.requestId() || undefined,
    // An empty record is none.
    id => this.requests.getMobileServiceRequestDetail(id).pipe(map(detail => (detail?.serviceRequestInfo ? detail : null))),
  );
  protected readonly request = computed(() => this.detail.value()?.serviceRequestInfo);
  /**
   * Both numbers have to be there and differ from 0: longitude 10 with latitude 0 gives undefined,
   * and the map then says that there is no position.
   */
  protected readonly place = computed(() => {
    const { longitude, latitude } = this.request() ?? {};
    // The servers write a missing position as 0, too.
    return longitude && latitude ? { longitude, latitude } : undefined;
  });
  /**
   * Also computed while there is no request: the labels stand, and the helpers for source, status
   * and times are called with undefined.
   */
  protected readonly basicInfo = computed((): Fact[] => {
    const request = this.request();
    return [
      { label: 'RequestManage.Number', value: request?.requestNumber },
      { label: 'RequestManage.CompanyName', value: request?.companyName },
      { label: 'RequestManage.ContactName', value: request?.contactName },
      { label: 'RequestManage.PhoneNumber', value: request?.phoneNumber, isPhoneNumber: true },
      { label: 'RequestManage.Resource', value: this.l(sourceName(request?.source)) },
      { label: 'RequestManage.Status', value: this.l(statusName(request?.serviceRequestStatus)) },
      { label: 'RequestManage.CreationTime', value: phoneTimeText(request?.creationTime) },
      { label: 'RequestManage.CreatorUser', value: request?.creatorUserName },
      { label: 'RequestManage.ApproveTime', value: phoneTimeText(request?.approveTime) },
      { label: 'RequestManage.ApproveUser', value: request?.approveUserName },
    ];
  });
  /**
   * The reason for a rejection gets a line only in the state REJECT; otherwise the spread of an
   * empty list adds none. The due date is cut to its first ten characters, which relies on
   * phoneTimeText putting the day there and giving text even for a missing date.
   */
  protected readonly requestInfo = computed((): Fact[] => {
    const request = this.request();
    const isRejected = request?.serviceRequestStatus === EnumRequestStatusType.REJECT;
    return [
      { label: 'RequestManage.ServiceRequestType', value: this.l('RequestManage.Repair') },
      { label: 'RequestManage.Priority', value: this.l(priorityOf(request?.priority).name) },
      // A day where the user is, as it was picked.
      { label: 'RequestManage.DueDate', value: phoneTimeText(request?.dueDate).slice(0, 10) },
      { label: 'RequestManage.Remark', value: request?.remark },
      ...(isRejected ? [{ label: 'RequestManage.RejectReason', value: request.rejectReason }] : []),
    ];
  });
  /**
   * Pictures come in one list for the whole request and are sorted to their devices by deviceId; a
   * device without any gets an empty list. The defaults cover a detail that hasn't loaded yet, so
   * the result is then an empty array.
   */
  protected readonly allDevices = computed(() => {
    const { serviceRequestDevices = [], serviceRequestDevicePictures = [] } = this.detail.value() ?? {};
    return serviceRequestDevices.map(device => ({
      device,
      media: serviceRequestDevicePictures
        .filter(({ deviceId }) => deviceId === device.deviceId)
        .map(({ filePath }) => shownMedium(filePath)),
    }));
  });
  protected readonly devices = computed(() => this.allDevices().slice(0, shownDevices));
  /**
   * With 5 devices all are on the page and this is false; with 6 the page shows 5 and this is
   * true.
   */
  protected readonly hasMore = computed(() => this.allDevices().length > shownDevices);

  ionViewWillEnter(): void {
    this.detail.reload();
  }

  /**
   * Runs once the page has come in, when the header it needs for going back exists and the
   * transition has ended. With an id there is nothing to do.
   */
  ionViewDidEnter(): void {
    if (this.requestId()) return;
    void this.toast.error(this.l('RequestManage.NoRequestDetail'));
    void this.header().goBack();
  }

  /**
   * Hands over all devices and not just those shown, as they are at the moment of the tap; the
   * modal gets an array, not the signal.
   */
  protected goDeviceListModalPage(): void {
    const componentProps = { devices: this.allDevices() };
    this.open(() => this.modals.create({ component: ShowDeviceListModalPage, componentProps }));
  }
}
