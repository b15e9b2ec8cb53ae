import {
  catchError,
  ignoreElements,
  MonoTypeOperatorFunction,
  Observable,
  of,
  OperatorFunction,
  switchMap,
  take,
  tap,
  throwError,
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
