import { DestroyRef, inject } from '@angular/core';

const closers = new Set<() => boolean>();

/**
 * For what a page opens over itself: the back key closes it before it leaves the page, but after all dialogs. `close` says whether
 * anything was open. The page closes it, too, when it is left, since it may live on.
 */
export function closedByBack(close: () => boolean): void {
  closers.add(close);
  inject(DestroyRef).onDestroy(() => closers.delete(close));
}

/** Closes the newest; false when nothing is open. */
export function closeNewest(): boolean {
  return [...closers].reverse().some(close => close());
}
