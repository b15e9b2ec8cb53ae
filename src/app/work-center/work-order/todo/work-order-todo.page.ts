import { Component, inject, input, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { ViewWillEnter } from '@ionic/angular';
import { tap } from 'rxjs';
import { EventBus } from '../../../../abp/event-bus/event-bus';
import { MyServiceProxy, MyTicket } from '../../../core/service-proxies/ticket/my.service-proxy';
import { StepStateEnum } from '../../../core/service-proxies/ticket/ticket.records';
import { AppComponentBase } from '../../../share/app-component-base';
import { AppEvents } from '../../../share/app-events';
import { afterOrder } from '../../../share/calls/orders';
import { ListPlace } from '../../../share/calls/list-place';
import { pagedList } from '../../../share/calls/paged-list';
import { whenTappedAgain } from '../../../share/calls/tapped-again';
import { PageHeaderComponent } from '../../../share/page-header/page-header.component';
import { RowDirective } from '../../../share/rows/row.directive';
import { RowsComponent } from '../../../share/rows/rows.component';
import { SearchBarComponent } from '../../../share/search-bar/search-bar.component';
import { ticketOpener } from '../common/ticket-row/ticket-opener';
import { TicketRowComponent } from '../common/ticket-row/ticket-row.component';
import { byChange, TimeOrderComponent } from '../common/time-order/time-order.component';

/** The tickets that wait for the user. It is a tab of its own, too. */
@Component({
  selector: 'work-order-todo',
  templateUrl: './work-order-todo.page.html',
  imports: [PageHeaderComponent, RowDirective, RowsComponent, SearchBarComponent, TicketRowComponent, TimeOrderComponent],
})
export class WorkOrderToDoPage extends AppComponentBase implements ViewWillEnter {
  private readonly my = inject(MyServiceProxy);
  private readonly events = inject(EventBus);

  /** From the route. */
  readonly isTab = input(false);

  protected readonly filterText = signal<string | undefined>(undefined);
  protected readonly isAscending = signal<boolean | undefined>(undefined);
  /**
   * Only a first page, with `skipCount` 0, triggers the event; at 25 the `||` stops before it, so
   * scrolling on tells nobody.
   */
  protected readonly list = pagedList(
    () => ({ Keywords: this.filterText(), state: StepStateEnum.Unprocessed, sorting: byChange(this.isAscending()) }),
    (question, { maxResultCount, skipCount }) =>
      this.my
        .tickets({ ...question, maxResultCount, skipCount })
        // Whoever counts them learns that they may have changed.
        .pipe(tap(() => skipCount || this.events.trigger(AppEvents.toDoChanged))),
    { size: 25, key: ticket => ticket.id, place: new ListPlace<MyTicket>() },
  );
  private readonly openTicket = ticketOpener('work-order-issue-detail');

  constructor() {
    super();
    // The event that this page triggers itself carries no id and is passed over here; otherwise
    // its own loading would touch the list. `takeUntilDestroyed` without an argument works only in
    // an injection context such as this constructor.
    this.events
      .on<string | undefined>(AppEvents.toDoChanged)
      .pipe(takeUntilDestroyed())
      .subscribe(done => done && this.list.update(tickets => tickets.filter(({ id }) => id !== done)));
    afterOrder(() => void this.list.renew());
    whenTappedAgain(() => void this.list.restart());
  }

  ionViewWillEnter(): void {
    // The order is put back before the restart, so that the new question is already asked without
    // it. The search text stays.
    this.isAscending.set(undefined);
    void this.list.restart();
  }

  /**
   * The list learns of the leaving before the ticket opens. Only as a tab is `isIonRouter` handed
   * on.
   */
  protected goWorkDetail(ticket: MyTicket): void {
    this.list.leave();
    this.openTicket(ticket, this.isTab() ? { isIonRouter: true } : {});
  }
}
