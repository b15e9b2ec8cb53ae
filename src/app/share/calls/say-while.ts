import { effect, ElementRef, inject } from '@angular/core';
import { filter, fromEvent, Subscription } from 'rxjs';
import { LoadingService } from '../../core/loading/loading.service';

/** Milliseconds after which an answer is waited for. Before that, the loading indicator would only flash. */
const patience = 300;

/** Shows the loading indicator while something is under way and its page is on screen. */
export function sayWhile(isLoading: () => boolean): void {
  const loading = inject(LoadingService);
  const element = inject<ElementRef<Node>>(ElementRef, { optional: true })?.nativeElement ?? null;
  effect(onCleanup => {
    if (!isLoading()) return;
    const waiting = setTimeout(() => said.add(loading.showLoading()), patience);
    const said = new Subscription(() => clearTimeout(waiting));
    // The toolkit halts a page that is left, and this effect with it.
    const left = fromEvent(document, 'ionViewWillLeave', { capture: true }).pipe(
      filter(({ target }) => (target as Node).contains(element)),
    );
    said.add(left.subscribe(() => said.unsubscribe()));
    onCleanup(() => said.unsubscribe());
  });
}
