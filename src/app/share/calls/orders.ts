import { computed, DestroyRef, ElementRef, inject, Injectable, Signal, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { defer, filter, finalize, firstValueFrom, lastValueFrom, Observable, Subject } from 'rxjs';
import { LostConnection } from '../../../abp/http/lost-connection';
import { LocalizationService } from '../../core/localization/localization.service';
import { ToastService } from '../../core/message/toast.service';
import { SwaggerException } from '../../core/service-proxies/kit/swagger-exception';
import { Busy, patience, Press } from './busy';
import { failureText } from './failure-text';
import { sayWhile } from './say-while';
import { coverOf, shown } from './shown';

/** Tells of each order that has reached its server, or may have. One that was refused, too: somebody else may have been quicker. */
@Injectable({ providedIn: 'root' })
export class Orders extends Subject<void> {
  /** What orders are under way for, such as "repair 7". */
  readonly held = signal<readonly string[]>([]);

  /** The same order; until it has ended, whoever comes back to what it is for can't give it once more. */
  holding<T>(thing: string, order: Observable<T>): Observable<T> {
    return defer(() => {
      this.held.update(held => [...held, thing]);
      return order.pipe(finalize(() => this.held.update(held => held.filter(each => each !== thing))));
    });
  }
}

/**
 * Guards a press that makes, moves or changes something at a server: `protected readonly saving = orderGuard();`, then
 * `this.saving(call, saved => …)`. An order outlives its page. It stays under way until it has ended, and wherever the user is by
 * then, he is told. One without an answer may have been carried out: that is no failure.
 *
 * What leads on is returned: `return () => this.header().goBack()`. It waits until its page is on screen, and isn't done without it.
 *
 * A page that goes on to the next thing says by `isPast` whether it shows another than the order was for.
 */
export function orderGuard(isPast = () => false): Busy & { named(words: string): string } {
  const toast = inject(ToastService);
  const orders = inject(Orders);
  const page = inject(DestroyRef);
  const element = inject<ElementRef<Element>>(ElementRef, { optional: true })?.nativeElement;
  const active = signal(false);
  let title: string | undefined;
  sayWhile(active);

  /** Whoever has left the page must know what the words are about. */
  const named = (words: string) => (title && (page.destroyed || coverOf(element) || isPast()) ? `${title}\r\n${words}` : words);
  const press: Press = async (action, done, failed) => {
    if (untracked(active)) return;
    active.set(true);
    title = element?.closest('.ion-page')?.querySelector('ion-title')?.textContent?.trim();
    const tellUnanswered = () => {
      void toast.warn(named(LocalizationService.getString('NotAnswered')));
      orders.next();
    };
    const waiting = setTimeout(tellUnanswered, patience);
    let isAnswered = false;
    try {
      const answer = lastValueFrom(typeof action === 'function' ? defer(action) : action, { defaultValue: undefined as never });
      const result = await answer.finally(() => clearTimeout(waiting));
      isAnswered = true;
      orders.next();
      const lead = await done?.(result);
      // Until the next page has come, a second press would still find this one.
      if (typeof lead === 'function' && (await firstValueFrom(shown(element, page)))) await lead();
      active.set(false);
    } catch (failure) {
      active.set(false);
      if (!isAnswered && isOpen(failure)) return tellUnanswered();
      if (failed) failed(failure);
      else void toast.error(named(failureText(failure)));
      // One that has never left the phone has changed nothing.
      if (!isAnswered && !(failure instanceof LostConnection)) orders.next();
    }
  };
  return Object.assign(press, { active: active.asReadonly(), named });
}

/** Whether an order is under way for what the page shows, also when its own page has been left. Then the page says so. */
export function heldByOrder(thing: () => string): Signal<boolean> {
  const { held } = inject(Orders);
  const isHeld = computed(() => held().includes(thing()));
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
 * another page is asked for when it shows again.
 */
export function afterOrder(renew: () => unknown): void {
  const element = inject<ElementRef<Element>>(ElementRef, { optional: true })?.nativeElement;
  inject(Orders)
    .pipe(
      filter(() => !coverOf(element)),
      takeUntilDestroyed(),
    )
    .subscribe(renew);
}
