/*
 * Pages through the tickets whose step is in the processed state, by search text and sort
 * direction. Both are signals that the list's question reads, so a request carries what they hold
 * when the question is built. The constructor starts the first load and has the list renewed after
 * orders.
 */
import { Component, inject, signal } from '@angular/core';
import { MyServiceProxy } from '../../../core/service-proxies/ticket/my.service-proxy';
import { StepStateEnum } from '../../../core/service-proxies/ticket/ticket.records';
import { AppComponentBase } from '../../../share/app-component-base';
import { afterOrder } from '../../../share/calls/orders';
import { pagedList } from '../../../share/calls/paged-list';
import { PageHeaderComponent } from '../../../share/page-header/page-header.component';
import { RowDirective } from '../../../share/rows/row.directive';
import { RowsComponent } from '../../../share/rows/rows.component';
import { SearchBarComponent } from '../../../share/search-bar/search-bar.component';
import { ticketOpener } from '../common/ticket-row/ticket-opener';
import { TicketRowComponent } from '../common/ticket-row/ticket-row.component';
import { byChange, TimeOrderComponent } from '../common/time-order/time-order.component';

/** The tickets that the user has done a step of. */
@Component({
  selector: 'work-order-done',
  templateUrl: './work-order-done.page.html',
  imports: [PageHeaderComponent, RowDirective, RowsComponent, SearchBarComponent, TicketRowComponent, TimeOrderComponent],
})
export class WorkOrderDonePage extends AppComponentBase {
  private readonly my = inject(MyServiceProxy);

  protected readonly filterText = signal<string | undefined>(undefined);
  protected readonly isAscending = signal<boolean | undefined>(undefined);
  /**
   * The first function builds the question from the signals; the second adds the bounds of one
   * page to it, at a size of 25.
   */
  protected readonly list = pagedList(
    () => ({ Keywords: this.filterText(), state: StepStateEnum.Processed, sorting: byChange(this.isAscending()) }),
    (question, { maxResultCount, skipCount }) => this.my.tickets({ ...question, maxResultCount, skipCount }),
    { size: 25, key: ticket => ticket.id },
  );
  protected readonly goWorkDetail = ticketOpener('work-order-done-detail');

  constructor() {
    super();
    // Field initialisers run as soon as super() returns, so the list exists here. A constructor
    // can't wait, hence the dropped promise.
    void this.list.refresh();
    afterOrder(() => void this.list.renew(), { isLoadedOnce: true });
  }
}
