import { DestroyRef, ElementRef, inject, Signal, signal, untracked } from '@angular/core';
import { concatMap, defer, delayWhen, fromEvent, Observable, of, race, Subscription, take, tap, TimeoutError } from 'rxjs';
import { LocalizationService } from '../../core/localization/localization.service';
import { ToastService } from '../../core/message/toast.service';
import { failureText } from './failure-text';
import { LateOrders } from './late-orders';

export interface Busy {
  /**
   * Does it, unless the last one is still under way: `this.saving(call, saved => …)`. A failure is told in a toast, or as `failed`
   * tells it. What comes back finds its page on screen, or does nothing.
   */
  <T>(action: Observable<T> | (() => Promise<T>), done?: (result: T) => unknown, failed?: (failure: unknown) => unknown): void;
  /** Whether it is under way. */
  active: Signal<boolean>;
}

interface BusyOptions {
  /**
   * For an order that makes or moves something. When its answer takes too long it may have been carried out all the same: the
   * button stays held until the order has ended, and a late success counts.
   */
  isOrder?: boolean;
  /** For what must be finished here once the server has done it, or told when it hasn't, even when the page has gone meanwhile. */
  outlivesPage?: boolean;
}

/** Milliseconds after which nobody waits for an answer any more. */
export const patience = 30_000;

/** Guards a press of its page: `protected readonly saving = busyGuard();`. */
export function busyGuard({ isOrder, outlivesPage }: BusyOptions = {}): Busy {
  const toast = inject(ToastService);
  const late = inject(LateOrders);
  const page = inject(DestroyRef);
  const element = inject<ElementRef<Element>>(ElementRef, { optional: true })?.nativeElement;
  const active = signal(false);

  const guard = <T>(
    action: Observable<T> | (() => Promise<T>),
    done: (result: T) => unknown = () => undefined,
    failed: (failure: unknown) => unknown = failure => toast.error(failureText(failure)),
  ) => {
    // A dialog may still be there when its page has gone. An effect that asks for something isn't to ask again once it has ended.
    if (untracked(active) || (page.destroyed && !outlivesPage)) return;
    active.set(true);
    const held = new Subscription(() => active.set(false));
    const running = new Subscription(() => held.unsubscribe());
    const waiting = setTimeout(() => {
      if (isOrder) return void toast.warn(LocalizationService.getString('NotAnswered'));
      (outlivesPage ? held : running).unsubscribe();
      if (page.destroyed) return;
      failed(new TimeoutError());
      // Should it fail after all, that is no news.
      failed = () => undefined;
    }, patience);
    running.add(() => clearTimeout(waiting));
    if (!outlivesPage) running.add(page.onDestroy(() => running.unsubscribe()));
    const answer = typeof action === 'function' ? defer(action) : action;
    running.add(
      answer
        .pipe(
          tap(() => clearTimeout(waiting)),
          delayWhen(() => (outlivesPage && !isOrder ? of(true) : shown(element, page))),
          tap(() => isOrder && page.destroyed && late.next()),
          // Until the next page has come, a second press would still find this one.
          concatMap(async result => void (await done(result))),
        )
        .subscribe({
          error: failure => {
            running.unsubscribe();
            if (outlivesPage || !page.destroyed) failed(failure);
          },
          complete: () => running.unsubscribe(),
        }),
    );
  };
  return Object.assign(guard, { active: active.asReadonly() });
}

/** Comes when the page that holds the element is the one on screen, since another may cover it, or when it has gone. */
function shown(element: Element | undefined, page: DestroyRef): Observable<unknown> {
  const covered = page.destroyed ? undefined : element?.closest('.ion-page-hidden');
  if (!covered) return of(true);
  const gone = new Observable<void>(listener => page.onDestroy(() => listener.next()));
  return race(fromEvent(covered, 'ionViewDidEnter'), gone).pipe(take(1));
}

interface Overlay {
  present(): Promise<void>;
  dismiss(): Promise<boolean>;
  onDidDismiss(): Promise<unknown>;
  remove(): void;
}

/**
 * Opens one pop-over, sheet or alert at a time, which goes with its page: `this.open(() => createAlert({ … }))`. It is `active`
 * until the overlay is there.
 */
export function opener(): ((build: () => Promise<Overlay>) => void) & Pick<Busy, 'active'> {
  const opening = busyGuard();
  const page = inject(DestroyRef);
  const open = (build: () => Promise<Overlay>) =>
    opening(async () => {
      const overlay = await build();
      if (page.destroyed) return overlay.remove();
      // One that has just come up would stay above the next page.
      void overlay.onDidDismiss().then(page.onDestroy(() => void overlay.dismiss()));
      await overlay.present();
    });
  return Object.assign(open, { active: opening.active });
}
