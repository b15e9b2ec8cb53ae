import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { EventBus } from '../../../abp/event-bus/event-bus';
import type { Id } from '../../core/service-proxies/kit/field';
import { PagedList } from '../../share/calls/paged-list';

/** Told when an order of the user's has brought one of these into another state. */
export const stateChanges = { repair: 'repair.stateChanged', workOrder: 'workOrder.stateChanged' } as const;

interface StateChange {
  id: Id | undefined;
  state: number;
}

/** Tells it to the lists beneath: `private readonly tellState = stateTeller('repair');`. */
export function stateTeller(kind: keyof typeof stateChanges): (change: StateChange) => void {
  const events = inject(EventBus);
  return change => events.trigger(stateChanges[kind], change);
}

/** Has the rows of a list follow at once, whenever it is loaded again. */
export function followStates<T extends { id: Id; state: number }>(
  kind: keyof typeof stateChanges,
  list: Pick<PagedList<T>, 'update'>,
): void {
  inject(EventBus)
    .on<StateChange>(stateChanges[kind])
    .pipe(takeUntilDestroyed())
    .subscribe(({ id, state }) => list.update(rows => rows.map(row => (String(row.id) === String(id) ? changed(row, state) : row))));
}

function changed<T extends object>(row: T, state: number): T {
  return Object.assign(Object.create(Object.getPrototypeOf(row)), row, { state });
}
