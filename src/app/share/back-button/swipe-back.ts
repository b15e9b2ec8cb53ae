import { filter, fromEvent, merge, Observable, switchMap, takeLast, takeUntil } from 'rxjs';

/** How near to the screen's edge the finger comes down, and how far it then goes, in pixels. */
const edge = 30;
const distance = 80;

/** Where a finger moves the cursor, or marks a text. */
const fields = 'app-field, ion-searchbar, input, textarea';

const touches = (kind: string) => fromEvent<TouchEvent>(document, kind, { passive: true });

/**
 * Tells when a finger has been drawn across the page from its left edge. What uses the movement itself, such as a machine's screen
 * that is zoomed, cancels it or keeps it to itself, and a second finger ends it.
 */
export function swipeBack(isOnPage: (target: Node) => boolean): Observable<unknown> {
  return merge(touches('touchstart'), touches('touchcancel')).pipe(
    switchMap(start => {
      if (start.touches.length !== 1) return [];
      // Safari may go on with the same object.
      const { clientX, clientY } = start.touches[0];
      const target = start.target as Element;
      if (clientX > edge || !isOnPage(target) || isScrolledAway(start) || target.closest(fields)) return [];
      return touches('touchmove').pipe(
        takeUntil(touches('touchend')),
        takeLast(1),
        filter(({ defaultPrevented, touches: [end] }) => {
          const way = end.clientX - clientX;
          return !defaultPrevented && way > distance && Math.abs(end.clientY - clientY) < way / 2;
        }),
      );
    }),
  );
}

/** What has been scrolled sideways is drawn back first. */
function isScrolledAway(start: Event): boolean {
  return start.composedPath().some(part => part instanceof Element && part.scrollLeft > 0);
}
