/*
 * Lays out the rows of any list under the columns it is given and enlarges all measures with the
 * phone's letters. Widths are computed as CSS expressions, so the browser fits them to the table
 * without another run of this code. The position of scrolling decides when a failure to load more
 * is shown.
 */
import { CdkFixedSizeVirtualScroll, CdkVirtualForOf, CdkVirtualScrollableElement, CdkVirtualScrollViewport } from '@angular/cdk/scrolling';
import { Component, computed, effect, input, model, viewChild } from '@angular/core';
import { AppComponentBase } from '../../../../share/app-component-base';
import { RowSource } from '../../../../share/calls/paged-list';
import { AwaitedComponent } from '../../../../share/no-data/awaited.component';
import { scrolledList } from '../../../../share/rows/scrolled-list';
import { remToPixels } from '../../../../share/utils/rem';
import { leastWidths } from './column-widths';
import { LoadingLineComponent } from './loading-line.component';
import { TableColumn } from './table-column';

/** The rows of a list in columns, under a header that stays. Only the rows in sight are built. */
@Component({
  selector: 'hv-dashboard-table',
  templateUrl: './hv-dashboard-table.component.html',
  styleUrl: './hv-dashboard-table.component.scss',
  imports: [
    AwaitedComponent,
    CdkFixedSizeVirtualScroll,
    CdkVirtualForOf,
    CdkVirtualScrollableElement,
    CdkVirtualScrollViewport,
    LoadingLineComponent,
  ],
})
export class HvDashboardTableComponent<T> extends AppComponentBase {
  private readonly viewport = viewChild.required(CdkVirtualScrollViewport);

  readonly list = input.required<RowSource<T>>();
  readonly columns = input.required<TableColumn<T>[]>();
  /** Which way the rows run, where a column offers to turn them. */
  readonly sorting = model<'asc' | 'desc'>('desc');

  /** By how much the phone enlarges letters. */
  private readonly scale = computed(() => remToPixels(1) / 16);
  /**
   * The virtual scroll counts on rows of one height. Where a rem is 20 pixels, the scale is 1.25
   * and a row 37.5 pixels high.
   */
  protected readonly rowHeight = computed(() => 30 * this.scale());
  private readonly widths = computed(() => leastWidths(this.columns(), this.scale()));
  protected readonly width = computed(() => `calc(${this.widths().join(' + ')})`);
  /**
   * No column gets narrower than its least width, and the room is shared by `width`: in a table of
   * 600 pixels, columns of 160 and 140 get 320 and 280.
   */
  protected readonly tracks = computed(() =>
    this.columns()
      .map(({ width }, index) => `minmax(calc(${this.widths()[index]}), ${width}fr)`)
      .join(' '),
  );
  /**
   * Gives the list the shape of something awaited, with `refresh` as its `reload`. `failure` and
   * `loading` are handed on without being called, so this changes only with the list itself.
   */
  protected readonly awaited = computed(() => {
    const { failure, loading } = this.list();
    return { failure, loading, reload: () => void this.list().refresh() };
  });
  private readonly isAtEnd = scrolledList(this.viewport, this.list, this.rowHeight);
  /**
   * Tells of a failure only below rows that are already there, once the user has come to their
   * end. With no rows it is empty, and `awaited` carries the failure.
   */
  protected readonly failure = computed(() => (this.isAtEnd() && this.list().rows().length ? this.list().failure() : ''));

  constructor() {
    super();
    // Other columns are read from the first one on.
    effect(() => {
      // Read only so that the effect runs again whenever the columns change.
      this.columns();
      this.viewport().scrollable.scrollTo({ left: 0 });
    });
  }
}
