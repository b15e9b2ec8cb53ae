/*
 * Fetches the logged rows of a query in pages of 50, from the oldest or from the newest on, and
 * refreshes when the query or the direction changes. Each further page starts from the edge of the
 * rows held, which `rowsBeyond` works out. An answer without new rows brings a notice.
 */
import { Component, effect, ElementRef, inject, input, Signal, signal, untracked, viewChild } from '@angular/core';
import { map, of, tap } from 'rxjs';
import { ToastService } from '../../../core/message/toast.service';
import {
  GetVirtualDeivceByRowHistoryData,
  VirtualDeviceHistoryDataRowDto,
  VirtualDeviceHistoryDataServiceProxy,
} from '../../../core/service-proxies/platform/virtual-device-history-data.service-proxy';
import { AppComponentBase } from '../../../share/app-component-base';
import { PageRequest, pagedList } from '../../../share/calls/paged-list';
import { dateTimeText } from '../../../share/dates';
import { RowDirective } from '../../../share/rows/row.directive';
import { RowsComponent } from '../../../share/rows/rows.component';
import { answeredWithin } from './answered-within';
import { RowQuery } from './row-query';
import { rowsBeyond } from './rows-beyond';

/** The rows that a device's gateway has logged, as a table that grows as one scrolls. */
@Component({
  selector: 'history-data-list',
  templateUrl: './history-data-list.page.html',
  styleUrl: './history-data-list.page.scss',
  imports: [RowDirective, RowsComponent],
})
export class HistoryDataListPage extends AppComponentBase {
  private readonly history = inject(VirtualDeviceHistoryDataServiceProxy);
  private readonly toast = inject(ToastService);

  readonly query = input<RowQuery>();

  readonly list = pagedList(
    () => ({ input: this.query()?.input, sort: this.sort() }),
    ({ input, sort }, { maxResultCount, last }: PageRequest<VirtualDeviceHistoryDataRowDto>) => {
      if (!input) return of([]);
      const isUpward = sort === 'ASC';
      // The sign picks the end to count from: 50 asks for the oldest rows of the range, -50 for
      // the newest.
      const limit = isUpward ? maxResultCount : -maxResultCount;
      // Undefined for the first page. Later its `part` is spread last, so that its times and limit
      // replace those above. If two of 50 held rows share the last time, 52 are asked for and
      // `fresh` drops the two.
      const beyond = last && rowsBeyond(this.held(), isUpward, maxResultCount);
      return this.history
        .postByRowHistoryData(new GetVirtualDeivceByRowHistoryData({ ...input, timeRange: 1, limit, ...beyond?.part }))
        .pipe(
          answeredWithin(6000),
          map(reply => (beyond ? beyond.fresh(reply?.rows ?? []) : (reply?.rows ?? []))),
          // They come oldest first, whichever end they are counted from.
          map(rows => (isUpward ? rows : rows.reverse())),
          // Written once: while it scrolls, the table looks at each row in sight again and again.
          map(rows => rows.map(row => Object.assign(row, { text: dateTimeText(row.time) }))),
          tap(rows => rows.length || this.toast.warn(this.l('NoData'))),
        );
    },
    { size: 50, endless: true },
  );
  /**
   * Its written type lets the callback of `list` read the rows without a circle in the inferred
   * types.
   */
  private readonly held: Signal<VirtualDeviceHistoryDataRowDto[]> = this.list.rows;
  protected readonly sort = signal<'ASC' | 'DESC'>('ASC');

  private readonly head = viewChild<ElementRef<HTMLElement>>('head');

  constructor() {
    super();
    const follow = ({ target }: Event) => this.head()?.nativeElement.scrollTo({ left: (target as Element).scrollLeft });
    // Scroll events don't bubble, so only the capture phase brings those of the inner elements
    // here. The head then takes over their sideways position.
    inject<ElementRef<HTMLElement>>(ElementRef).nativeElement.addEventListener('scroll', follow, { capture: true, passive: true });
    effect(() => {
      // Read before the condition, so that the direction is tracked even while there is no query.
      this.sort();
      if (this.query()) untracked(() => void this.list.refresh());
    });
  }
}
