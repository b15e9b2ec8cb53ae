import { Component, inject, signal } from '@angular/core';
import { MyServiceProxy } from '../../../core/service-proxies/ticket/my.service-proxy';
import { StepStateEnum } from '../../../core/service-proxies/ticket/ticket.records';
import { pagedList } from '../../../share/calls/paged-list';
import { RowDirective } from '../../../share/rows/row.directive';
import { RowsComponent } from '../../../share/rows/rows.component';
import { byChange, ListHeaderComponent } from '../common/list-header/list-header.component';
import { ticketOpener } from '../common/ticket-row/ticket-opener';
import { TicketRowComponent } from '../common/ticket-row/ticket-row.component';

/** The tickets that the user has done a step of. */
@Component({
  selector: 'work-order-done',
  templateUrl: './work-order-done.page.html',
  imports: [ListHeaderComponent, RowDirective, RowsComponent, TicketRowComponent],
})
export class WorkOrderDonePage {
  private readonly my = inject(MyServiceProxy);

  protected readonly filterText = signal<string | undefined>(undefined);
  protected readonly isAscending = signal<boolean | undefined>(undefined);
  protected readonly list = pagedList(
    () => ({ Keywords: this.filterText(), state: StepStateEnum.Processed, sorting: byChange(this.isAscending()) }),
    (question, { maxResultCount, skipCount }) => this.my.tickets({ ...question, maxResultCount, skipCount }),
    { size: 25, key: ticket => ticket.id },
  );
  protected readonly goWorkDetail = ticketOpener('work-order-done-detail');

  constructor() {
    void this.list.refresh();
  }
}
