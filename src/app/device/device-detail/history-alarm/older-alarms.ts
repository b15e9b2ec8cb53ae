import { DateTime } from 'luxon';
import { map, Observable, of, switchMap } from 'rxjs';

interface Timed {
  timestamp?: DateTime;
}

/**
 * The alarms that follow those held, newest first, where the server is asked by time: `upTo` gives as many as told, back from a time.
 * A power cut raises more at one instant than a page holds. As two of them may read alike, those held of the last instant are left out
 * by their count.
 */
export function olderAlarms<T extends Timed>(
  held: T[],
  size: number,
  upTo: (end: DateTime, limit: number) => Observable<T[]>,
): Observable<T[]> {
  const end = held.at(-1)?.timestamp;
  // After an alarm without a time there is nowhere to go on from.
  if (!end) return of([]);
  const isLast = ({ timestamp }: T) => timestamp?.toMillis() === end.toMillis();
  const known = held.filter(isLast).length;
  return upTo(end, size + known).pipe(
    map(alarms => [...alarms.filter(isLast).slice(known), ...alarms.filter(alarm => !isLast(alarm))]),
    // The server may give fewer than it is asked for, and never get past that instant.
    switchMap(fresh => (fresh.length ? of(fresh) : upTo(end.minus({ milliseconds: 1 }), size))),
  );
}
