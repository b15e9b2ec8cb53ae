import { linkedSignal, Signal, WritableSignal } from '@angular/core';

/** What the user enters for one thing: `faultType = entryFor<number | null>(this.workOrderId, null)`. The next on the same page begins anew. */
export function entryFor<T>(id: Signal<unknown>, initial: T): WritableSignal<T> {
  return linkedSignal({ source: id, computation: () => initial });
}
