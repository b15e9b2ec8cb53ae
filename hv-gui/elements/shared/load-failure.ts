import {
  catchError,
  ignoreElements,
  MonoTypeOperatorFunction,
  Observable,
  of,
  OperatorFunction,
  race,
  retry,
  switchMap,
  take,
  tap,
  throwError,
  timer,
} from 'rxjs';

/** Hosts also answer with what went wrong, or with nothing: both are failures. */
export function orFail<T extends { error?: unknown }>(): OperatorFunction<T | null, T> {
  return switchMap(answer => (answer && !answer.error ? of(answer) : throwError(() => answer?.error)));
}

/** Tells of a failure, and loads again once the line is back: the next refresh may be far away, or never come. */
export function againWithLine<T>(
  connected: Observable<unknown>,
  fail: (error: unknown) => void,
  load: () => void,
): MonoTypeOperatorFunction<T> {
  return catchError(error => {
    fail(error);
    return connected.pipe(take(1), tap(load), ignoreElements());
  });
}

/** Tells of each failure, and asks again until there is an answer or the screen closes. */
export function untilHad<T>(connected: Observable<unknown>, fail: (error: unknown) => void): MonoTypeOperatorFunction<T> {
  return retry({
    delay: (error, failures) => {
      fail(error);
      return nextTry(connected, failures);
    },
  });
}

/** When to ask again for what has failed: once the line is back, or after a pause that grows. Never, once the screen has closed. */
export function nextTry(connected: Observable<unknown>, failures: number): Observable<unknown> {
  return race(connected, timer(Math.min(2500 * 2 ** failures, 300_000))).pipe(take(1));
}
