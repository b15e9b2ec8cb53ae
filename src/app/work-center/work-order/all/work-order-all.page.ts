/*
 * Lists all tickets by text, state and order, 25 at a time, with a chip for each state that tells
 * how many the text finds. The three signals make up the list's question. The counts take only the
 * keywords from that question, so choosing a state or an order doesn't change what they are asked
 * for.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { AppServiceProxy } from '../../../core/service-proxies/ticket/app.service-proxy';
import { StatisticsServiceProxy } from '../../../core/service-proxies/ticket/statistics.service-proxy';
import { TicketStateEnum } from '../../../core/service-proxies/ticket/ticket.records';
import { AppComponentBase } from '../../../share/app-component-base';
import { Badge } from '../../../share/badge';
import { loaded } from '../../../share/calls/loaded';
import { afterOrder } from '../../../share/calls/orders';
import { pagedList } from '../../../share/calls/paged-list';
import { ChipsComponent } from '../../../share/chips/chips.component';
import { PageHeaderComponent } from '../../../share/page-header/page-header.component';
import { RowDirective } from '../../../share/rows/row.directive';
import { RowsComponent } from '../../../share/rows/rows.component';
import { SearchBarComponent } from '../../../share/search-bar/search-bar.component';
import { ticketOpener } from '../common/ticket-row/ticket-opener';
import { TicketRowComponent } from '../common/ticket-row/ticket-row.component';
import { TimeOrderComponent } from '../common/time-order/time-order.component';

/**
 * The record type demands a badge for each state, so a new state doesn't compile until it has one.
 * The chips take their names from here, too.
 */
const badges: Record<TicketStateEnum, Badge> = {
  InProgress: { name: 'WorkOrder.InProgress', color: '#e59465' },
  Finshed: { name: 'WorkOrder.Completed', color: '#75da75' },
};

/** Everybody's tickets, and how many there are in each state. */
@Component({
  selector: 'work-order-all',
  templateUrl: './work-order-all.page.html',
  imports: [ChipsComponent, PageHeaderComponent, RowDirective, RowsComponent, SearchBarComponent, TicketRowComponent, TimeOrderComponent],
})
export class WorkOrderAllPage extends AppComponentBase {
  private readonly tickets = inject(AppServiceProxy);
  private readonly statistics = inject(StatisticsServiceProxy);

  protected readonly filterText = signal<string | undefined>(undefined);
  /**
   * Undefined asks for both states.
   */
  protected readonly ticketState = signal<TicketStateEnum | undefined>(undefined);
  protected readonly isAscending = signal<boolean | undefined>(undefined);
  /**
   * The question is built from the signals, while the page limits are added to each request. The
   * id tells the rows apart.
   */
  protected readonly list = pagedList(
    () => ({ keywords: this.filterText(), state: this.ticketState(), sorting: orders[String(this.isAscending())] }),
    (question, { maxResultCount, skipCount }) => this.tickets.tickets({ ...question, maxResultCount, skipCount }),
    { size: 25, key: ticket => ticket.id },
  );
  /** Of all that the text finds, whatever else has been chosen. Null is no text. */
  private readonly counts = loaded(
    () => this.list.question() && (this.list.question()?.keywords ?? null),
    text => this.statistics.state({ keywords: text ?? undefined }),
    { followsOrders: true },
  );
  /**
   * The states are listed by hand, which fixes their order. Until the counts have come, a chip
   * shows its name alone.
   */
  protected readonly chips = computed(() =>
    [TicketStateEnum.InProgress, TicketStateEnum.Finshed].map(value => ({ value, name: badges[value].name, count: this.countOf(value) })),
  );
  protected readonly badges = badges;
  protected readonly goWorkDetail = ticketOpener('work-order-done-detail');

  constructor() {
    super();
    // The first load starts here. After an order the list is renewed rather than refreshed.
    void this.list.refresh();
    afterOrder(() => void this.list.renew(), { isLoadedOnce: true });
  }

  /**
   * The counts depend on the keywords alone, so they are reloaded explicitly: the same text
   * searched again would otherwise leave them as they were.
   */
  protected search(): void {
    void this.list.refresh();
    this.counts.reload();
  }

  /** In brackets, unless there are none. */
  private countOf(state: TicketStateEnum): string {
    // 3 gives `(3)` and 0 gives ` 0`. A count that isn't known gives nothing, which is why 0 is
    // told apart from undefined.
    const count = this.counts.value()?.[state];
    return count ? `(${count})` : count === 0 ? ' 0' : '';
  }
}

/**
 * Looked up by the text of the flag. Undefined becomes `undefined`, which has no entry, so no
 * sorting is sent.
 */
const orders: Record<string, string | undefined> = { true: 'Asc', false: 'Desc' };
