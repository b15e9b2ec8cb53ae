import { CdkFixedSizeVirtualScroll, CdkVirtualForOf, CdkVirtualScrollViewport } from '@angular/cdk/scrolling';
import { Component, inject, signal, viewChild, WritableSignal } from '@angular/core';
import { Router } from '@angular/router';
import type { RefresherCustomEvent, ViewWillEnter, ViewWillLeave } from '@ionic/angular';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { PopoverController } from '@ionic/angular/popover-controller';
import { addIcons } from 'ionicons';
import { chevronDown, ellipsisVerticalOutline } from 'ionicons/icons';
import { defer, finalize } from 'rxjs';
import { EventBus } from '../../abp/event-bus/event-bus';
import { LoadingService } from '../core/loading/loading.service';
import { ToastService } from '../core/message/toast.service';
import { rows } from '../core/service-proxies/kit/rows';
import {
  EntityDtoOfGuid,
  NotificationServiceProxy,
  NotificationTypeDto,
  State4,
  TenantNotification,
  Type3,
  UserNotification,
} from '../core/service-proxies/platform/notification.service-proxy';
import { AppComponentBase } from '../share/app-component-base';
import { AppEvents } from '../share/app-events';
import { busyGuard } from '../share/calls/busy';
import { failureText } from '../share/calls/failure-text';
import { pagedList } from '../share/calls/paged-list';
import { NoDataComponent } from '../share/no-data/no-data.component';
import { remToPixels, whenNearEnd } from '../share/utils/virtual-rows';
import { whenLineIsBack } from '../share/virtual-device/when-line-is-back';
import { NotifacationPopoverComponent } from './notifacation-popover.component';
import { messageOf } from './notification-kinds';
import { NotificationRowComponent } from './notification-row.component';
import { NotificationTexts } from './notification-texts';

/** The user's notifications, newest first, each leading to what it tells of. */
@Component({
  selector: 'notification-center',
  templateUrl: './notifacation-center.page.html',
  styleUrl: './notifacation-center.page.scss',
  imports: [
    CdkFixedSizeVirtualScroll,
    CdkVirtualForOf,
    CdkVirtualScrollViewport,
    IonButton,
    IonButtons,
    IonContent,
    IonHeader,
    IonIcon,
    IonRefresher,
    IonRefresherContent,
    IonSelect,
    IonSelectOption,
    IonTitle,
    IonToolbar,
    NoDataComponent,
    NotificationRowComponent,
  ],
})
export class NotifacationCenterPage extends AppComponentBase implements ViewWillEnter, ViewWillLeave {
  private readonly notificationService = inject(NotificationServiceProxy);
  private readonly texts = inject(NotificationTexts);
  private readonly events = inject(EventBus);
  private readonly loading = inject(LoadingService);
  private readonly toast = inject(ToastService);
  private readonly popovers = inject(PopoverController);
  private readonly nav = inject(NavController);
  private readonly router = inject(Router);
  private readonly opening = busyGuard();
  private readonly viewport = viewChild.required(CdkVirtualScrollViewport);

  /** Undefined until the user has chosen; the empty text asks for all. */
  protected readonly selectStateType = signal<State4 | '' | undefined>(undefined);
  protected readonly selectMessageType = signal<Type3 | '' | undefined>(undefined);
  protected readonly notificationTypes = signal<NotificationTypeDto[]>([]);
  protected readonly notificationStates = [
    { state: State4._0, name: 'Notification.Unread' },
    { state: State4._1, name: 'Notification.Read' },
  ];
  protected readonly list = pagedList(
    ({ size, skip }) =>
      this.notificationService.getMyNotifications({
        type: this.selectMessageType(),
        state: this.selectStateType(),
        maxResultCount: size,
        skipCount: skip,
      }),
    { key: item => item.id, endless: true },
  );
  /** Read since the rows were asked for. */
  protected readonly readNow = signal<ReadonlySet<string>>(new Set());
  protected readonly rowHeight = remToPixels(5.5);
  protected readonly innerWidth = innerWidth;

  constructor() {
    super();
    addIcons({ chevronDown, ellipsisVerticalOutline });
    whenNearEnd(this.viewport, () => this.loadMore());
    whenLineIsBack(this.list.missing, () => void this.getNotification());
  }

  ionViewWillEnter(): void {
    this.notificationService.getNotificationTypes().subscribe({
      next: types => this.notificationTypes.set(rows(types)),
      error: failure => console.warn('The types of notifications are not to be had.', failure),
    });
    void this.getNotification();
  }

  ionViewWillLeave(): void {
    this.loading.dismissLoading();
  }

  protected filterBy<T>(filter: WritableSignal<T>, choice: T): void {
    filter.set(choice);
    this.list.clear();
    void this.getNotification();
  }

  /** Asks for the first page anew, and tells the app that the user's notifications may have changed. */
  protected async doRefresh(refresher?: RefresherCustomEvent): Promise<void> {
    const refreshed = this.list.refresh();
    this.events.trigger(AppEvents.notificationsReceived);
    await refreshed;
    refresher?.detail.complete();
  }

  protected showDetail({ id, notification = new TenantNotification() }: UserNotification): void {
    this.setAsRead(id);
    const { target } = messageOf(notification);
    const queryParams = target
      ? { ...picked(notification, target.query), url: this.router.url }
      : {
          title: this.texts.getTitle(notification),
          content: this.texts.getDetailPageContent(notification),
          time: this.texts.getFormattedTime(notification),
          ...picked(notification, { id: 'customNotificationId', hasGraphicContent: 'hasGraphicContent' }),
        };
    // A list, because only then does the router leave out what is absent.
    void this.nav.navigateForward([target?.path ?? '/main/notifaction/notifacation-detail'], { queryParams });
  }

  protected presentPopover(event: Event): void {
    this.opening(defer(() => this.openPopover(event))).subscribe();
  }

  private async openPopover(event: Event): Promise<void> {
    const popover = await this.popovers.create({
      component: NotifacationPopoverComponent,
      componentProps: {
        setAllMessgeRead: () => {
          this.setAllMessgeRead();
          void popover.dismiss();
        },
      },
      cssClass: 'm-popover',
      event,
    });
    await popover.present();
  }

  private async getNotification(): Promise<void> {
    this.viewport().scrollToOffset(0);
    this.loading.showLoading();
    await this.list.refresh();
    // An overtaken request leaves the indicator to the one that took its place.
    if (!this.list.loading()) this.loading.dismissLoading();
  }

  private loadMore(): void {
    // Rows that fit on the screen are no reason to ask for more: the user has to scroll.
    if (this.viewport().measureScrollOffset()) void this.list.loadMore();
  }

  private setAsRead(id: string): void {
    this.notificationService.setNotificationAsRead(new EntityDtoOfGuid({ id })).subscribe({
      next: () => {
        this.readNow.update(read => new Set(read).add(id));
        this.events.trigger(AppEvents.notificationsReceived);
      },
      error: failure => console.warn('The notification stays unread.', failure),
    });
  }

  private setAllMessgeRead(): void {
    this.loading.showLoading();
    this.notificationService
      .setAllNotificationsAsRead()
      .pipe(
        finalize(() => {
          this.loading.dismissLoading();
          void this.doRefresh();
        }),
      )
      .subscribe({
        next: () => this.toast.success(this.l('OperationSuccess')),
        error: failure => this.toast.error(`${this.l('OperationFailed')}\r\n${failureText(failure)}`),
      });
  }
}

/** The notification's properties under the names that an address has for them. */
function picked({ data }: TenantNotification, names: Record<string, string>): Record<string, unknown> {
  return Object.fromEntries(Object.entries(names).map(([name, property]) => [name, data?.properties?.[property]]));
}
