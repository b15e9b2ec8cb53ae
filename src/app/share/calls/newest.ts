import { defer, Observable, Subject, takeUntil } from 'rxjs';

/**
 * Lets only the newest of several calls answer: `const newest = newestOnly(); newest(call).subscribe(…)`.
 * An overtaken call completes without a value, whatever its server says later.
 */
export function newestOnly(): <T>(call: Observable<T>) => Observable<T> {
  const overtaken = new Subject<void>();
  return call =>
    defer(() => {
      overtaken.next();
      return call.pipe(takeUntil(overtaken));
    });
}
