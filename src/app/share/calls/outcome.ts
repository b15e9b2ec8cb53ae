import { DestroyRef, ElementRef, inject, untracked } from '@angular/core';
import { ToastService } from '../../core/message/toast.service';

type Say = (kind: 'success' | 'warn' | 'error', words: string, look?: 'plain' | 'info') => void;

/**
 * Says how an order went, in a toast of its kind or of another `look`. Whoever has left its page is told what it was for, and what went
 * wrong stays until he has closed it or more is known.
 */
export type Tell = Say & {
  /** The order has ended, so that nothing told of it before is so any more. Once it is `done`, earlier tries can't fail. */
  end(isDone: boolean): void;
};

export interface OrderedThing {
  /** What the order is for, such as "repair 7": all that is told of this by one order is so until another one has ended. */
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
    const say: Say = (kind, words, look) => {
      if (kind !== 'success' && (successes.get(about) ?? 0) > began) return;
      if (!page.destroyed && !isAway && !isPast?.()) return void toast[look ?? kind](words);
      const text = called ? `${called}\r\n${words}` : words;
      if (kind === 'success') void toast[look ?? kind](text);
      else toast.keep({ kind, text, about });
    };
    const end = (isDone: boolean) => {
      toast.settle(about);
      if (isDone) successes.set(about, began);
    };
    return Object.assign(say, { end });
  };
}
