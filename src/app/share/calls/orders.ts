import { computed, DestroyRef, ElementRef, inject, Injectable, Signal, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { defer, filter, finalize, firstValueFrom, lastValueFrom, Observable, Subject, switchMap } from 'rxjs';
import { LostConnection } from '../../../abp/http/lost-connection';
import { LocalizationService } from '../../core/localization/localization.service';
import { ToastService } from '../../core/message/toast.service';
import { SwaggerException } from '../../core/service-proxies/kit/swagger-exception';
import { Busy, patience } from './busy';
import { failureText } from './failure-text';
import { OrderedThing, outcomeTeller, Tell } from './outcome';
import { sayWhile } from './say-while';
import { coverOf, shown } from './shown';

/** Tells of each order that has reached its server, or may have. One that was refused, too: somebody else may have been quicker. */
@Injectable({ providedIn: 'root' })
export class Orders extends Subject<void> {
  private readonly holds = signal<readonly { thing: string }[]>([]);

  /** Whether an order is under way for it. */
  isHeld(thing: string): boolean {
    return this.holds().some(hold => hold.thing === thing);
  }

  /**
   * The same order; until it has ended, whoever comes back to what it is for, such as "repair 7", can't give it once more. For
   * `isRepeatable` see `orderGuard`.
   */
  holding<T>(thing: string, order: Observable<T>, { isRepeatable = false } = {}): Observable<T> {
    return defer(() => {
      const hold = { thing };
      const release = () => this.holds.update(holds => holds.filter(each => each !== hold));
      this.holds.update(holds => [...holds, hold]);
      const waiting = isRepeatable ? setTimeout(release, patience) : undefined;
      return order.pipe(
        finalize(() => {
          clearTimeout(waiting);
          release();
        }),
      );
    });
  }
}

interface OrderOptions extends OrderedThing {
  /**
   * Whether it can be given once more when there has been no answer for long: its page follows orders, so that it offers only what is
   * still to be done, or a second one does no harm.
   */
  isRepeatable?: () => boolean;
  /** Called each time that the user has been told that there is no answer. */
  unanswered?: () => void;
}

/** Does it, unless the last one is still under way: `this.saving(order, (saved, tell) => …)`. */
type OrderPress = <T>(
  action: Observable<T> | (() => Promise<T>),
  done?: (result: T, tell: Tell) => unknown,
  failed?: (failure: unknown, tell: Tell) => unknown,
) => void;

/**
 * Guards a press that makes, moves or changes something at a server: `saving = orderGuard({ thing: () => 'new account' })`, then
 * `this.saving(call, saved => …)`. An order outlives its page. It stays under way until it has ended, and wherever the user is by
 * then, he is told. One without an answer may have been carried out: that is no failure.
 *
 * What leads on is returned: `return () => this.header().goBack()`. It waits until its page is on screen, and isn't done without it.
 *
 * What has to be done before the order, such as sending its files, may fail as well: `teller` gives what tells of that, and then of the
 * order itself, as being for what the page shows at this moment.
 */
export function orderGuard({ isRepeatable, unanswered, ...thing }: OrderOptions): OrderPress & Pick<Busy, 'active'> & { teller(): Tell } {
  const toast = inject(ToastService);
  const orders = inject(Orders);
  const page = inject(DestroyRef);
  const element = inject<ElementRef<Element>>(ElementRef, { optional: true })?.nativeElement;
  const newTeller = outcomeTeller(thing);
  let prepared: Tell | undefined;
  const active = signal(false);
  let newest = {};
  sayWhile(active);

  const press: OrderPress = async (action, done, failed) => {
    if (untracked(active)) return toast.hint(LocalizationService.getString('Submitting'));
    const order = (newest = {});
    active.set(true);
    // The next one may be under way already.
    const free = () => order === newest && active.set(false);
    const tell = prepared ?? newTeller();
    prepared = undefined;
    const settle = tell.owe('warn', LocalizationService.getString('NotAnswered'));
    const tellUnanswered = () => {
      tell('warn', LocalizationService.getString('NotAnswered'));
      orders.next();
      unanswered?.();
    };
    let isLate = false;
    const waiting = setTimeout(() => {
      isLate = true;
      tellUnanswered();
      if (isRepeatable?.()) free();
    }, patience);
    let isAnswered = false;
    try {
      const answer = lastValueFrom(typeof action === 'function' ? defer(action) : action, { defaultValue: undefined as never });
      const result = await answer.finally(() => {
        clearTimeout(waiting);
        settle();
      });
      isAnswered = true;
      tell.end(true);
      orders.next();
      const lead = await done?.(result, tell);
      // Until the next page has come, a second press would still find this one.
      if (typeof lead === 'function' && (await firstValueFrom(shown(element, page)))) await lead();
      free();
    } catch (failure) {
      free();
      if (!isAnswered && isOpen(failure)) return isLate && isRepeatable?.() ? orders.next() : tellUnanswered();
      tell.end(false);
      if (failed) failed(failure, tell);
      else tell('error', failureText(failure));
      // One that has never left the phone has changed nothing.
      if (!isAnswered && !(failure instanceof LostConnection)) orders.next();
    }
  };
  return Object.assign(press, { active: active.asReadonly(), teller: () => (prepared = newTeller()) });
}

/** Whether an order is under way for what the page shows, also when its own page has been left. Then the page says so. */
export function heldByOrder(thing: () => string): Signal<boolean> {
  const orders = inject(Orders);
  const isHeld = computed(() => orders.isHeld(thing()));
  sayWhile(isHeld);
  return isHeld;
}

/** Whether an order that ended so may have been carried out. */
export function isOpen(failure: unknown): boolean {
  // A gateway that has lost its server, or given up waiting, knows no more than the phone.
  if (SwaggerException.isSwaggerException(failure)) return [502, 504].includes(failure.status);
  return failure instanceof LostConnection && failure.mayHaveArrived;
}

/**
 * Has what is on screen loaded anew once an order has been carried out: `afterOrder(() => this.list.renew());`. What lies beneath
 * another page is asked for when it shows again: by itself, or here if it `isLoadedOnce`.
 */
export function afterOrder(renew: () => unknown, { isLoadedOnce = false } = {}): void {
  const element = inject<ElementRef<Element>>(ElementRef, { optional: true })?.nativeElement;
  const page = inject(DestroyRef);
  inject(Orders)
    .pipe(
      filter(() => isLoadedOnce || !coverOf(element)),
      switchMap(() => shown(element, page)),
      takeUntilDestroyed(),
    )
    .subscribe(renew);
}
