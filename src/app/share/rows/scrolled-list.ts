import type { CdkVirtualScrollViewport } from '@angular/cdk/scrolling';
import { afterNextRender, DestroyRef, effect, inject, Injector, Signal, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { auditTime, fromEvent, merge } from 'rxjs';
import { RowSource } from '../calls/paged-list';

/**
 * Has a list grow as its area is scrolled, and the area stand where the list says. Tells whether the last row is built: what
 * stands below it must not show between others.
 */
export function scrolledList(viewport: Signal<CdkVirtualScrollViewport>, list: Signal<RowSource>): Signal<boolean> {
  const injector = inject(Injector);
  const page = inject(DestroyRef);
  const isAtEnd = signal(false);

  const follow = (area: CdkVirtualScrollViewport) => {
    const { options, offset } = list();
    isAtEnd.set(area.getRenderedRange().end >= area.getDataLength());
    // Rows that fit on the screen are no reason to go on asking for a list without end: the user has to scroll.
    if (isAtEnd() && (!options.endless || offset)) void list().loadMore();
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
    merge(area.renderedRangeStream, dragged)
      .pipe(takeUntilDestroyed(page))
      .subscribe(() => follow(area));
  });
  effect(() => {
    const { offset } = list().target();
    // Rows that have just come must be there before the area can scroll to them.
    afterNextRender(() => viewport().scrollToOffset(offset), { injector });
  });
  let before: unknown[] = [];
  effect(() => {
    const { rows, offset, options } = list();
    const [old, now] = [before, rows()];
    before = now;
    if (!offset || !old.length) return;
    const area = untracked(viewport);
    const { start, end } = area.getRenderedRange();
    const rowHeight = area.measureRenderedContentSize() / (end - start);
    const first = Math.floor(offset / rowHeight);
    const keyOf = options.key ?? (row => row);
    // What comes in above doesn't push away what is being read.
    const added = first && first < old.length ? now.findIndex(row => keyOf(row) === keyOf(old[first])) - first : 0;
    if (added <= 0) return;
    list().offset += added * rowHeight;
    afterNextRender(() => area.scrollToOffset(list().offset), { injector });
  });
  return isAtEnd;
}
