import { DestroyRef, ElementRef, inject, Injectable, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { defer, filter, firstValueFrom, lastValueFrom, Subject } from 'rxjs';
import { LostConnection } from '../../../abp/http/lost-connection';
import { LocalizationService } from '../../core/localization/localization.service';
import { ToastService } from '../../core/message/toast.service';
import { SwaggerException } from '../../core/service-proxies/kit/swagger-exception';
import { Busy, patience, Press } from './busy';
import { failureText } from './failure-text';
import { sayWhile } from './say-while';
import { coverOf, shown } from './shown';

/** Tells of each order that its server has carried out, or may have. */
@Injectable({ providedIn: 'root' })
export class Orders extends Subject<void> {}

/**
 * Guards a press that makes, moves or changes something at a server: `protected readonly saving = orderGuard();`, then
 * `this.saving(call, saved => …)`. An order outlives its page. It stays under way until it has ended, and wherever the user is by
 * then, he is told. One without an answer may have been carried out: that is no failure.
 *
 * What leads on is returned: `return () => this.header().goBack()`. It waits until its page is on screen, and isn't done without it.
 */
export function orderGuard(): Busy {
  const toast = inject(ToastService);
  const orders = inject(Orders);
  const page = inject(DestroyRef);
  const element = inject<ElementRef<Element>>(ElementRef, { optional: true })?.nativeElement;
  const active = signal(false);
  sayWhile(active);

  const press: Press = async (action, done, failed) => {
    if (untracked(active)) return;
    active.set(true);
    const title = element?.closest('.ion-page')?.querySelector('ion-title')?.textContent?.trim();
    // Whoever has left the page must know what the words are about.
    const named = (words: string) => (title && (page.destroyed || coverOf(element)) ? `${title}\r\n${words}` : words);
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
      if (!isAnswered && isOpen(failure)) tellUnanswered();
      else if (failed) failed(failure);
      else void toast.error(named(failureText(failure)));
    }
  };
  return Object.assign(press, { active: active.asReadonly() });
}

/** Whether an order that ended so may have been carried out. */
export function isOpen(failure: unknown): boolean {
  // A gateway that has given up waiting knows no more than the phone.
  if (SwaggerException.isSwaggerException(failure)) return failure.status === 504;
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
