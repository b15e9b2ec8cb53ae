import { CdkFixedSizeVirtualScroll, CdkVirtualForOf, CdkVirtualScrollViewport } from '@angular/cdk/scrolling';
import {
  afterNextRender,
  Component,
  computed,
  contentChild,
  DestroyRef,
  effect,
  inject,
  Injector,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { RefresherCustomEvent } from '@ionic/angular';
import { IonContent } from '@ionic/angular/ion-content';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { auditTime, fromEvent, merge } from 'rxjs';
import { AppComponentBase } from '../app-component-base';
import { RowSource } from '../calls/paged-list';
import { sayWhile } from '../calls/say-while';
import { NoDataComponent } from '../no-data/no-data.component';
import { remToPixels } from '../utils/rem';
import { RowDirective } from './row.directive';

/**
 * A list that fills its page: only the rows in sight are built. It asks for the next ones when the user gets there and for
 * fresh ones when he pulls it down; the page asks for the first.
 */
@Component({
  selector: 'app-rows',
  templateUrl: './rows.component.html',
  styleUrl: './rows.component.scss',
  imports: [
    CdkFixedSizeVirtualScroll,
    CdkVirtualForOf,
    CdkVirtualScrollViewport,
    IonContent,
    IonRefresher,
    IonRefresherContent,
    NoDataComponent,
  ],
})
export class RowsComponent<T> extends AppComponentBase {
  private readonly injector = inject(Injector);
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
    const { key } = this.list().options;
    return key && ((_: number, row: unknown) => key(row));
  });
  protected readonly height = computed(() => remToPixels(this.rowHeight()));
  /** Whether the last row is built: what stands below it must not show between others. */
  private readonly isAtEnd = signal(false);
  /** What stands below the last row. */
  protected readonly note = computed(() => {
    const { loading, failure, ended, rows, options } = this.list();
    if (!this.isAtEnd() || !rows().length || options.whole) return '';
    return loading() ? 'LoadingMore' : failure() || (ended() ? 'LoadingFinished' : '');
  });

  constructor() {
    super();
    const page = inject(DestroyRef);
    sayWhile(() => this.list().coming());
    afterNextRender(() => {
      const area = this.viewport();
      // Pages are built before they have their size, and lose it while another covers them.
      const sizes = new ResizeObserver(([{ contentRect }]) => contentRect.height && area.checkViewportSize());
      sizes.observe(area.elementRef.nativeElement);
      page.onDestroy(() => sizes.disconnect());
      const scrolled = area.elementScrolled();
      scrolled.pipe(takeUntilDestroyed(page)).subscribe(() => (this.list().offset = area.elementRef.nativeElement.scrollTop));
      // Scrolling on near the end asks once more for what failed, though not in every frame. At the very end nothing scrolls any more.
      const dragged = merge(scrolled, fromEvent(area.elementRef.nativeElement, 'touchend')).pipe(auditTime(500));
      merge(area.renderedRangeStream, dragged)
        .pipe(takeUntilDestroyed(page))
        .subscribe(() => this.follow(area));
    });
    effect(() => {
      const { offset } = this.list().target();
      // Rows that have just come must be there before the area can scroll to them.
      afterNextRender(() => this.viewport().scrollToOffset(offset), { injector: this.injector });
    });
  }

  protected async pull({ detail }: RefresherCustomEvent): Promise<void> {
    this.pulled.emit();
    const settled = this.list().refresh();
    // Without rows, the list itself says that they are on their way.
    if (!this.list().coming()) await settled;
    detail.complete();
  }

  private follow(area: CdkVirtualScrollViewport): void {
    this.isAtEnd.set(area.getRenderedRange().end >= area.getDataLength());
    // Rows that fit on the screen are no reason to go on asking for a list without end: the user has to scroll.
    if (this.isAtEnd() && (!this.list().options.endless || this.list().offset)) void this.list().loadMore();
  }
}
