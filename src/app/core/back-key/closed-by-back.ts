import { DestroyRef, ElementRef, inject } from '@angular/core';

const closers = new Set<(within?: Element) => boolean>();

/**
 * For what a page or a dialog opens over itself: the back key closes it before it leaves the page or the dialog, but after all dialogs
 * on top of these. `close` says whether anything was open. It isn't asked while another page covers its own.
 */
export function closedByBack(close: () => boolean): void {
  const element = inject<ElementRef<Element>>(ElementRef).nativeElement;
  const closer = (within?: Element) => (!within || within.contains(element)) && !element.closest('.ion-page-hidden') && close();
  closers.add(closer);
  inject(DestroyRef).onDestroy(() => closers.delete(closer));
}

/** Closes the newest, in a dialog or anywhere; false when nothing is open. */
export function closeNewest(within?: Element): boolean {
  return [...closers].reverse().some(close => close(within));
}
