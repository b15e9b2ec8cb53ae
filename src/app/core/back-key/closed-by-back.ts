import { DestroyRef, ElementRef, inject } from '@angular/core';

const closers = new Set<() => boolean>();

/**
 * For what a page opens over itself: the back key closes it before it leaves the page, but after all dialogs. `close` says whether
 * anything was open. It isn't asked while another page covers its own.
 */
export function closedByBack(close: () => boolean): void {
  const element = inject<ElementRef<Element>>(ElementRef).nativeElement;
  const closer = () => !element.closest('.ion-page-hidden') && close();
  closers.add(closer);
  inject(DestroyRef).onDestroy(() => closers.delete(closer));
}

/** Closes the newest; false when nothing is open. */
export function closeNewest(): boolean {
  return [...closers].reverse().some(close => close());
}
