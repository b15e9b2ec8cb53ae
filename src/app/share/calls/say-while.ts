import { effect, ElementRef, inject } from '@angular/core';
import { filter, fromEvent, Subscription } from 'rxjs';
import { LoadingService } from '../../core/loading/loading.service';

/** Milliseconds after which an answer is waited for. Before that, the loading indicator would only flash. */
const patience = 300;

/**
 * Shows that something is under way until it has ended: by the loading indicator, which soon goes, and by a line that moves
 * below the page's bar.
 */
export function sayWhile(isUnderWay: () => boolean): void {
  const loading = inject(LoadingService);
  const element = inject<ElementRef<Element>>(ElementRef, { optional: true })?.nativeElement ?? null;
  effect(onCleanup => {
    if (!isUnderWay()) return;
    const line = document.createElement('div');
    line.className = 'under-way';
    const indicator = new Subscription();
    const waiting = setTimeout(() => {
      const page = element?.closest('.ion-page');
      // Several things may be under way on a page, and a button that turns by itself says enough.
      const isSaid = page?.querySelector('.under-way, [aria-busy=true]');
      const bar = page?.querySelector('ion-toolbar');
      if (bar) bar.after(line);
      else page?.prepend(line);
      if (!isSaid && !indicator.closed) indicator.add(loading.showLoading());
    }, patience);
    // The toolkit halts a page that is left, and this effect with it.
    const left = fromEvent(document, 'ionViewWillLeave', { capture: true }).pipe(
      filter(({ target }) => (target as Node).contains(element)),
    );
    indicator.add(left.subscribe(() => indicator.unsubscribe()));
    onCleanup(() => {
      clearTimeout(waiting);
      indicator.unsubscribe();
      line.remove();
    });
  });
}
