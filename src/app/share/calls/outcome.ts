import { DestroyRef, ElementRef, inject, untracked } from '@angular/core';
import { LocalizationService } from '../../core/localization/localization.service';
import { LastingWords, ToastService } from '../../core/message/toast.service';
import { SessionCheck } from '../../core/session/session-check';

type Say = (kind: 'success' | 'warn' | 'error', words: string, look?: 'plain' | 'info') => void;

/**
 * Says how an order went, in a toast of its kind or of another `look`. Whoever has left its page is told what it was for, and what went
 * wrong stays until he has closed it or more is known.
 */
export type Tell = Say & {
  /** Has the next start say it, should the app end before the function that it gives is called. */
  owe(kind: LastingWords['kind'], words: string): () => void;
  /** The order has ended, so that nothing told of it before is so any more. Once it is `done`, earlier tries can't fail. */
  end(isDone: boolean): void;
};

export interface OrderedThing {
  /** What the order is for, such as "repair 7". What one order tells of it holds until another one for the same has ended. */
  thing: () => string | undefined;
  /** What that is called, such as "WO202600005". Whoever has left its page is told by this, or else by the page's title. */
  name?: () => string | null | undefined;
  /** For a page that goes on to the next thing: whether it shows another than the order was for. */
  isPast?: () => boolean;
}

/** When the last order for each thing was given that has been carried out. */
const successes = new Map<string, number>();

/** Gives what tells of the thing that the page shows at that moment. */
export function outcomeTeller({ thing, name, isPast }: OrderedThing): () => Tell {
  const toast = inject(ToastService);
  const session = inject(SessionCheck);
  const page = inject(DestroyRef);
  const element = inject<ElementRef<Element>>(ElementRef, { optional: true })?.nativeElement;
  return () => {
    const view = element?.closest('.ion-page');
    const about = untracked(thing) ?? '';
    const called = untracked(() => name?.()) || view?.querySelector('ion-title')?.textContent?.trim();
    const began = performance.now();
    // What was pressed on a page on top, such as where people are chosen, leads back here.
    let isAway = false;
    view?.addEventListener('ionViewWillLeave', () => (isAway = true));
    view?.addEventListener('ionViewWillEnter', () => (isAway = false));
    const named = (words: string) => (called ? `${called}\r\n${words}` : words);
    const lasting = (kind: LastingWords['kind'], words: string) => {
      // What a server says to somebody whose session is over is of no use to him once he is in again.
      const isRefusal = kind === 'error' && session.isInDoubt;
      return { kind, text: named(isRefusal ? LocalizationService.getString('NotSent') : words), about };
    };
    const say: Say = (kind, words, look) => {
      const isHere = !page.destroyed && !isAway && !isPast?.();
      const pass = () => toast[look ?? kind](isHere ? words : named(words));
      if (kind === 'success') return void pass();
      if ((successes.get(about) ?? 0) > began) return;
      if (isHere) void toast.pass(lasting(kind, words), pass);
      else toast.keep(lasting(kind, words));
    };
    const owe: Tell['owe'] = (kind, words) => toast.owe(lasting(kind, words));
    const end = (isDone: boolean) => {
      toast.settle(about);
      if (isDone) successes.set(about, began);
    };
    return Object.assign(say, { owe, end });
  };
}
