import { DestroyRef, ElementRef, inject, Signal, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { concatMap, defer, delayWhen, finalize, Observable, timeout } from 'rxjs';
import { ToastService } from '../../core/message/toast.service';
import { failureText } from './failure-text';
import { shown } from './shown';

/**
 * Does it, unless the last one is still under way: `this.checking(call, checked => …)`. A failure is told in a toast, or as `failed`
 * tells it.
 */
export type Press = <T>(
  action: Observable<T> | (() => Promise<T>),
  done?: (result: T) => unknown,
  failed?: (failure: unknown) => unknown,
) => void;

export type Busy = Press & {
  /** Whether it is under way. */
  active: Signal<boolean>;
};

/** Milliseconds after which nobody waits for an answer any more. */
export const patience = 30_000;

/**
 * Guards a press that asks for something or leads somewhere: `protected readonly checking = busyGuard();`. It ends with its page:
 * what comes back finds that on screen, or does nothing. What changes something at a server is an `orderGuard`.
 */
export function busyGuard(): Busy {
  const toast = inject(ToastService);
  const page = inject(DestroyRef);
  const element = inject<ElementRef<Element>>(ElementRef, { optional: true })?.nativeElement;
  const active = signal(false);

  const press: Press = (action, done, failed = failure => toast.error(failureText(failure))) => {
    // A dialog may still be there when its page has gone. An effect that asks for something isn't to ask again once it has ended.
    if (untracked(active) || page.destroyed) return;
    active.set(true);
    const free = () => active.set(false);
    (typeof action === 'function' ? defer(action) : action)
      .pipe(
        timeout({ first: patience }),
        delayWhen(() => shown(element, page)),
        // Until the next page has come, a second press would still find this one.
        concatMap(async result => void (await done?.(result))),
        takeUntilDestroyed(page),
        finalize(free),
      )
      .subscribe({
        error: failure => {
          free();
          failed(failure);
        },
      });
  };
  return Object.assign(press, { active: active.asReadonly() });
}

interface Overlay {
  readonly tagName: string;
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
  let last: Overlay | undefined;
  const open = (build: () => Promise<Overlay>) =>
    opening(async () => {
      const overlay = await build();
      // What comes by itself, such as a failure each time that the line is back, would pile up. Of another kind, the last one may be in use.
      if (last?.tagName === overlay.tagName) await last.dismiss();
      last = overlay;
      if (page.destroyed) return overlay.remove();
      // One that has just come up would stay above the next page.
      void overlay.onDidDismiss().then(page.onDestroy(() => void overlay.dismiss()));
      await overlay.present();
    });
  return Object.assign(open, { active: opening.active });
}
