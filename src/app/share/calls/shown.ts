import { DestroyRef } from '@angular/core';
import { fromEvent, map, Observable, of, race, take } from 'rxjs';

/** The page that holds the element, while another one covers it. */
export function coverOf(element: Element | undefined): Element | null | undefined {
  return element?.closest('.ion-page-hidden');
}

/** Says true when the page that holds the element is the one on screen, since another may cover it, and false when it has gone. */
export function shown(element: Element | undefined, page: DestroyRef): Observable<boolean> {
  if (page.destroyed) return of(false);
  const covered = coverOf(element);
  if (!covered) return of(true);
  const gone = new Observable<boolean>(listener => page.onDestroy(() => listener.next(false)));
  return race(fromEvent(covered, 'ionViewDidEnter').pipe(map(() => true)), gone).pipe(take(1));
}
