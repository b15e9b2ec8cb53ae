import { CdkFixedSizeVirtualScroll, CdkVirtualForOf, CdkVirtualScrollViewport } from '@angular/cdk/scrolling';
import { afterNextRender, Component, computed, contentChild, input, output, signal, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { take } from 'rxjs';
import { AppComponentBase } from '../app-component-base';
import { renewOld, RowSource } from '../calls/paged-list';
import { sayWhile } from '../calls/say-while';
import { AwaitedComponent } from '../no-data/awaited.component';
import { NoDataComponent } from '../no-data/no-data.component';
import { remToPixels } from '../utils/rem';
import { PullDownComponent } from './pull-down.component';
import { RowDirective } from './row.directive';
import { scrolledList } from './scrolled-list';

/**
 * A list that fills its page: only the rows in sight are built. It asks for the next ones when the user gets there and for
 * fresh ones when he pulls it down; the page asks for the first.
 */
@Component({
  selector: 'app-rows',
  templateUrl: './rows.component.html',
  styleUrl: './rows.component.scss',
  imports: [
    AwaitedComponent,
    CdkFixedSizeVirtualScroll,
    CdkVirtualForOf,
    CdkVirtualScrollViewport,
    IonContent,
    NoDataComponent,
    PullDownComponent,
  ],
})
export class RowsComponent<T> extends AppComponentBase {
  private readonly viewport = viewChild.required(CdkVirtualScrollViewport);

  readonly list = input.required<RowSource>();
  /** In rem, so that rows grow with the phone's text size. */
  readonly rowHeight = input.required<number>();
  /** The key of what an empty list says. */
  readonly emptyText = input('NoData');
  /** The name of the picture above it. */
  readonly emptyPicture = input('empty-notification');
  /** Besides the rows, what else the page shows is to be had anew. */
  readonly pulled = output();

  protected readonly row = contentChild.required<RowDirective<T>>(RowDirective);
  /** Rows that are still there after a renewal keep their place in the page, under the finger too. */
  protected readonly key = computed(() => {
    const key = this.row().appRowKey() ?? this.list().options.key;
    return key && ((_: number, row: T) => key(row));
  });
  protected readonly height = computed(() => remToPixels(this.rowHeight()));
  /** Until then, rows out of sight would only hold up the first ones. After it, few large steps cost less than many small ones. */
  protected readonly isScrolled = signal(false);
  /** Whether the last row is built: what stands below it must not show between others. */
  private readonly isAtEnd = scrolledList(this.viewport, this.list, this.height);
  /** What stands below the last row. */
  protected readonly note = computed(() => {
    const { loading, failure, ended, rows, options } = this.list();
    if (!this.isAtEnd() || !rows().length || options.whole) return '';
    return loading() ? 'LoadingMore' : failure() || (ended() ? 'LoadingFinished' : '');
  });

  constructor() {
    super();
    sayWhile(() => this.list().coming());
    renewOld(this.list);
    afterNextRender(() => {
      const scrolled = this.viewport().scrollable.elementScrolled();
      scrolled.pipe(take(1)).subscribe(() => this.isScrolled.set(true));
    });
  }
}
