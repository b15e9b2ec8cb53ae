import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Observable, tap } from 'rxjs';
import { EventBus } from '../../../abp/event-bus/event-bus';
import type { Id } from '../../core/service-proxies/kit/field';
import { afterOrder, Orders } from '../../share/calls/orders';
import { PagedList } from '../../share/calls/paged-list';

/** Told when an order of the user's has brought one of these into another state. */
export const stateChanges = { repair: 'repair.stateChanged', workOrder: 'workOrder.stateChanged' } as const;

interface StateChange {
  id: Id | undefined;
  state: number;
}

/**
 * For orders that bring a repair or a work order into another state: `private readonly changing = stateChanger('repair');`, then
 * `this.changing(id, RepairState.Completed, order)`. It is held until the order has ended, and the lists beneath follow at once.
 */
export function stateChanger(kind: keyof typeof stateChanges) {
  const events = inject(EventBus);
  const orders = inject(Orders);
  return <T>(id: Id | undefined, state: number, order: Observable<T>): Observable<T> =>
    orders.holding(`${kind} ${id}`, order.pipe(tap(() => events.trigger(stateChanges[kind], { id, state }))), { isRepeatable: true });
}

/** Has the rows of a list follow at once, whenever it is loaded again. After an order that was refused or not answered, it is. */
export function followStates<T extends { id: Id; state: number }>(
  kind: keyof typeof stateChanges,
  list: Pick<PagedList<T>, 'update' | 'renew'>,
): void {
  afterOrder(() => void list.renew());
  inject(EventBus)
    .on<StateChange>(stateChanges[kind])
    .pipe(takeUntilDestroyed())
    .subscribe(({ id, state }) => list.update(rows => rows.map(row => (String(row.id) === String(id) ? changed(row, state) : row))));
}

function changed<T extends object>(row: T, state: number): T {
  return Object.assign(Object.create(Object.getPrototypeOf(row)), row, { state });
}
