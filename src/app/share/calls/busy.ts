import { Signal, signal } from '@angular/core';
import { defer, EMPTY, finalize, Observable } from 'rxjs';

export interface Busy {
  <T>(action: Observable<T>): Observable<T>;
  /** Whether the action is under way. */
  active: Signal<boolean>;
}

/**
 * Keeps an action from running twice at once: `const saving = busyGuard(); saving(call).subscribe(…)`.
 * A press while it is under way does nothing: its stream completes without a value.
 */
export function busyGuard(): Busy {
  const active = signal(false);
  const guard = <T>(action: Observable<T>) =>
    defer(() => {
      if (active()) return EMPTY;
      active.set(true);
      return action.pipe(finalize(() => active.set(false)));
    });
  return Object.assign(guard, { active: active.asReadonly() });
}
