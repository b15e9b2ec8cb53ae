import type { CdkVirtualScrollViewport } from '@angular/cdk/scrolling';
import { afterNextRender, afterRenderEffect, DestroyRef, effect, inject, Injector, Signal, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { auditTime, fromEvent, map, merge } from 'rxjs';
import { RowSource } from '../calls/paged-list';
import { shown } from '../calls/shown';

/**
 * Has a list grow as its area is scrolled, and the area stand where the list says. Tells whether the last row is built: what
 * stands below it must not show between others.
 */
export function scrolledList(
  viewport: Signal<CdkVirtualScrollViewport>,
  list: Signal<RowSource>,
  rowHeight: Signal<number>,
): Signal<boolean> {
  const injector = inject(Injector);
  const page = inject(DestroyRef);
  const isAtEnd = signal(false);

  const look = () => isAtEnd.set(viewport().getRenderedRange().end >= viewport().getDataLength());
  const follow = (isByHand = false) => {
    const { options, offset } = list();
    look();
    // Rows that fit on the screen are no reason to go on asking for a list without end: the user has to try to scroll.
    if (isAtEnd() && (isByHand || !options.endless || offset)) void list().loadMore();
  };
  afterNextRender(() => {
    const area = viewport();
    const element = area.scrollable.getElementRef().nativeElement;
    // Pages are built before they have their size, and lose it while another covers them.
    const sizes = new ResizeObserver(([{ contentRect }]) => contentRect.height && area.checkViewportSize());
    sizes.observe(element);
    page.onDestroy(() => sizes.disconnect());
    const scrolled = area.scrollable.elementScrolled();
    scrolled.pipe(takeUntilDestroyed(page)).subscribe(() => (list().offset = element.scrollTop));
    // Scrolling on near the end asks once more for what failed, though not in every frame. At the very end nothing scrolls any more.
    const dragged = merge(scrolled, fromEvent(element, 'touchend')).pipe(auditTime(500));
    merge(area.renderedRangeStream.pipe(map(() => false)), dragged.pipe(map(() => true)))
      .pipe(takeUntilDestroyed(page))
      .subscribe(follow);
  });
  effect(() => {
    const { loading, failure, options } = list();
    if (loading()) return;
    // Rows that are there at once, or as they were, move nothing. By itself, the list asks neither again for what failed nor without end.
    afterNextRender(failure() || options.endless ? look : () => follow(), { injector });
  });
  effect(() => {
    const { offset } = list().target();
    // Rows that have just come must be there before the area can scroll to them.
    afterNextRender(() => viewport().scrollToOffset(offset), { injector });
  });
  let height = Infinity;
  afterRenderEffect(() => {
    const growth = rowHeight() / height;
    height = rowHeight();
    if (!growth) return;
    // Whoever changes the phone's text size reads on where he was, also when he comes back from another page.
    const [area, rows] = untracked(() => [viewport(), list()]);
    rows.offset *= growth;
    shown(area.elementRef.nativeElement, page).subscribe(isShown => isShown && area.scrollToOffset(rows.offset));
  });
  let before: unknown[] = [];
  effect(() => {
    const { rows, offset, options } = list();
    const [old, now] = [before, rows()];
    before = now;
    if (!offset || !old.length) return;
    const area = untracked(viewport);
    const { start } = area.getRenderedRange();
    const rowHeight = area.measureRangeSize({ start, end: start + 1 });
    const first = Math.floor(offset / rowHeight);
    const keyOf = options.key ?? (row => row);
    // What comes in or goes above doesn't move what is being read. One of two rows may have gone itself, or come up again at the top.
    const shifts = old.slice(first, first + 2).map((row, index) => {
      const place = now.findIndex(each => keyOf(each) === keyOf(row));
      return place < 0 ? -Infinity : place - first - index;
    });
    const shift = first ? Math.max(...shifts) : 0;
    if (!shift || !isFinite(shift)) return;
    list().offset += shift * rowHeight;
    afterNextRender(() => area.scrollToOffset(list().offset), { injector });
  });
  return isAtEnd;
}
