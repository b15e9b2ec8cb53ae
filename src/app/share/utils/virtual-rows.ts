import { CdkVirtualScrollViewport } from '@angular/cdk/scrolling';
import { afterNextRender, effect, Injector, Signal } from '@angular/core';
import { debounceTime, first, merge } from 'rxjs';

/** The height of rows that grow with the phone's text size: virtual lists need it in pixels. */
export function remToPixels(rem: number): number {
  return rem * parseFloat(getComputedStyle(document.documentElement).fontSize);
}

/** Calls `more` when the last rows are about to show. For the constructor of the page that shows them. */
export function whenNearEnd(viewport: Signal<CdkVirtualScrollViewport | undefined>, more: () => void): void {
  effect(onCleanup => {
    const area = viewport();
    if (!area) return;
    // What failed is asked for again when the user comes to rest near the end once more.
    const moved = merge(area.renderedRangeStream, area.elementScrolled().pipe(debounceTime(150)));
    const watching = moved.subscribe(() => area.getRenderedRange().end >= area.getDataLength() && more());
    onCleanup(() => watching.unsubscribe());
  });
}

/** Scrolls rows to where they were as soon as a list area that is being built can scroll that far. */
export function restoreScroll(viewport: () => CdkVirtualScrollViewport | undefined, offset: number, injector: Injector): void {
  const whenDrawn = (next: () => void) => afterNextRender(next, { injector });
  whenDrawn(() =>
    viewport()
      ?.renderedRangeStream.pipe(first())
      .subscribe(() => whenDrawn(() => viewport()?.scrollToOffset(offset))),
  );
}
