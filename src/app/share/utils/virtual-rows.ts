import { CdkVirtualScrollViewport } from '@angular/cdk/scrolling';
import { afterNextRender, effect, Injector, Signal } from '@angular/core';
import { auditTime, first, fromEvent, merge } from 'rxjs';

/** The height of rows that grow with the phone's text size: virtual lists need it in pixels. */
export function remToPixels(rem: number): number {
  return rem * parseFloat(getComputedStyle(document.documentElement).fontSize);
}

/** Calls `more` when the last rows are about to show. For the constructor of the page that shows them. */
export function whenNearEnd(viewport: Signal<CdkVirtualScrollViewport>, more: () => void): void {
  effect(onCleanup => {
    const area = viewport();
    // Scrolling on near the end asks once more for what failed, though not in every frame. At the very end nothing scrolls any more.
    const dragged = merge(area.elementScrolled(), fromEvent(area.elementRef.nativeElement, 'touchend'));
    const moved = merge(area.renderedRangeStream, dragged.pipe(auditTime(500)));
    const watching = moved.subscribe(() => area.getRenderedRange().end >= area.getDataLength() && more());
    onCleanup(() => watching.unsubscribe());
  });
}

/** Scrolls to where the rows were, once those that have just come let the list area scroll that far. */
export function restoreScroll(viewport: CdkVirtualScrollViewport, offset: number, injector: Injector): void {
  viewport.renderedRangeStream.pipe(first()).subscribe(() => afterNextRender(() => viewport.scrollToOffset(offset), { injector }));
}
