/*
 * Shows the user's notifications as a paged list that can be narrowed by type and state. Each time
 * the page is entered, it refreshes the list and triggers an event that lets other parts of the
 * app catch up. Opening a notification marks it as read and moves on to the page that `messageOf`
 * names for it, or to the general detail page, with the values for that page in the query. Marking
 * all as read starts in a popover, which gets its callback from here.
 */
import { Component, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import type { ViewWillEnter } from '@ionic/angular';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { PopoverController } from '@ionic/angular/popover-controller';
import { addIcons } from 'ionicons';
import { ellipsisVerticalOutline } from 'ionicons/icons';
import { finalize } from 'rxjs';
import { EventBus } from '../../abp/event-bus/event-bus';
import { rows } from '../core/service-proxies/kit/rows';
import {
  EntityDtoOfGuid,
  NotificationServiceProxy,
  State4,
  TenantNotification,
  Type3,
  UserNotification,
} from '../core/service-proxies/platform/notification.service-proxy';
import { AppComponentBase } from '../share/app-component-base';
import { AppEvents } from '../share/app-events';
import { opener } from '../share/calls/busy';
import { failureText } from '../share/calls/failure-text';
import { orderGuard } from '../share/calls/orders';
import { pagedList } from '../share/calls/paged-list';
import { untilHad } from '../share/calls/until-had';
import { Chip } from '../share/chips/chips.component';
import { DropDownComponent } from '../share/drop-down/drop-down.component';
import { PageHeaderComponent } from '../share/page-header/page-header.component';
import { RowDirective } from '../share/rows/row.directive';
import { RowsComponent } from '../share/rows/rows.component';
import { NotifacationPopoverComponent } from './notifacation-popover.component';
import { messageOf } from './notification-kinds';
import { NotificationRowComponent } from './notification-row.component';
import { NotificationTexts } from './notification-texts';

/** The user's notifications, newest first, each leading to what it tells of. */
@Component({
  selector: 'notification-center',
  templateUrl: './notifacation-center.page.html',
  styleUrl: './notifacation-center.page.scss',
  imports: [DropDownComponent, IonButton, IonButtons, IonIcon, NotificationRowComponent, PageHeaderComponent, RowDirective, RowsComponent],
})
export class NotifacationCenterPage extends AppComponentBase implements ViewWillEnter {
  private readonly notificationService = inject(NotificationServiceProxy);
  private readonly texts = inject(NotificationTexts);
  private readonly events = inject(EventBus);
  private readonly popovers = new PopoverController();
  private readonly nav = inject(NavController);
  private readonly router = inject(Router);
  private readonly open = opener();
  private readonly marking = orderGuard({ thing: () => 'all notifications' });
  private readonly types = untilHad();

  /** Undefined until the user has chosen; the empty text asks for all. */
  protected readonly selectStateType = signal<State4 | '' | undefined>(undefined);
  protected readonly selectMessageType = signal<Type3 | '' | undefined>(undefined);
  protected readonly notificationTypes = signal<Chip<Type3>[]>([]);
  protected readonly notificationStates = [
    { value: State4._0, name: 'Notification.Unread' },
    { value: State4._1, name: 'Notification.Read' },
  ];
  /**
   * The question is built from both choices, and its fields are merged with those of the page into
   * a single request. Rows are told apart by their `id`.
   */
  protected readonly list = pagedList(
    () => ({ type: this.selectMessageType(), state: this.selectStateType() }),
    (question, page) => this.notificationService.getMyNotifications({ ...question, ...page }),
    { key: item => item.id, endless: true },
  );
  protected readonly innerWidth = innerWidth;

  constructor() {
    super();
    // Registers the icon under its name, so that an `ion-icon` can ask for it by that name.
    addIcons({ ellipsisVerticalOutline });
  }

  /**
   * Ionic keeps a page alive while another lies on top of it, so this hook, unlike the
   * constructor, also runs on the way back from a detail page.
   */
  ionViewWillEnter(): void {
    this.types(this.notificationService.getNotificationTypes()).subscribe(types =>
      this.notificationTypes.set(rows(types).map(({ type, displayName: name }) => ({ value: type as number, name }))),
    );
    void this.list.refresh();
    this.tellOthers();
  }

  /** The user's notifications may have changed. */
  protected tellOthers(): void {
    this.events.trigger(AppEvents.notificationsReceived);
  }

  /**
   * An entry without a notification gets an empty one. `messageOf` knows no target for it, so it
   * opens the general detail page.
   */
  protected showDetail({ id, notification = new TenantNotification() }: UserNotification): void {
    // Not waited for: the next page opens whether or not the platform accepts the mark.
    this.setAsRead(id);
    const { target } = messageOf(notification);
    // With a target, properties are renamed for the address, fixed values are laid over them, and
    // `url` records the page the user came from. A `Repair.RepairAccepted` whose `id` is 7 gives
    // `repairId=7` and that `url`. Without a target, the finished texts go along, since the detail
    // page takes them from its address.
    const queryParams = target
      ? { ...picked(notification, target.query), ...target.fixed, url: this.router.url }
      : {
          title: this.texts.getTitle(notification),
          content: this.texts.getDetailPageContent(notification),
          time: this.texts.getFormattedTime(notification),
          ...picked(notification, { id: 'customNotificationId', hasGraphicContent: 'hasGraphicContent' }),
        };
    void this.nav.navigateForward([target?.path ?? '/main/notifaction/notifacation-detail'], { queryParams });
  }

  protected presentPopover(event: Event): void {
    // The popover closes as soon as the request has been handed over, without waiting for the
    // answer.
    const setAllMessgeRead = () => {
      this.setAllMessgeRead();
      void this.popovers.dismiss();
    };
    const componentProps = { setAllMessgeRead };
    this.open(() => this.popovers.create({ component: NotifacationPopoverComponent, componentProps, cssClass: 'm-popover', event }));
  }

  private setAsRead(id: string): void {
    this.notificationService.setNotificationAsRead(new EntityDtoOfGuid({ id })).subscribe({
      next: () => {
        // Only the matching row is replaced, without fetching the list again. It has to be a new
        // object: a signal input that receives the same object sees no change, and the row would
        // go on looking unread.
        this.list.update(items => items.map(item => (item.id === id ? new UserNotification({ ...item, state: State4._1 }) : item)));
        this.tellOthers();
      },
      // A failure is only logged. The row keeps its state, and the others are not told, since
      // nothing has changed.
      error: failure => console.warn('The notification stays unread.', failure),
    });
  }

  private setAllMessgeRead(): void {
    // Runs through `finalize`, so after success and failure alike. Fetching the list again makes
    // it show what the platform holds, whichever way the request ended.
    const ended = () => {
      this.tellOthers();
      void this.list.refresh();
    };
    this.marking(
      this.notificationService.setAllNotificationsAsRead().pipe(finalize(ended)),
      (_, tell) => tell('success', this.l('OperationSuccess')),
      (failure, tell) => tell('error', `${this.l('OperationFailed')}\r\n${failureText(failure)}`),
    );
  }
}

/** The notification's properties under the names that an address has for them. */
function picked({ data }: TenantNotification, names: Record<string, string>): Record<string, unknown> {
  // A missing property gives undefined, which the router leaves out of the address.
  return Object.fromEntries(Object.entries(names).map(([name, property]) => [name, data?.properties?.[property]]));
}
