import { CdkVirtualScrollViewport } from '@angular/cdk/scrolling';
import { afterNextRender, Injector } from '@angular/core';
import { first } from 'rxjs';

/** The height of rows that grow with the phone's text size: virtual lists need it in pixels. */
export function remToPixels(rem: number): number {
  return rem * parseFloat(getComputedStyle(document.documentElement).fontSize);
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
