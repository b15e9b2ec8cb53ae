import { effect, inject } from '@angular/core';
import { LoadingService } from '../../core/loading/loading.service';

/** Milliseconds after which an answer is waited for. Before that, the loading indicator would only flash. */
const patience = 300;

/** Shows the loading indicator while something is under way. */
export function sayWhile(isLoading: () => boolean): void {
  const loading = inject(LoadingService);
  effect(onCleanup => {
    if (!isLoading()) return;
    let end: (() => void) | undefined;
    const waiting = setTimeout(() => (end = loading.showLoading()), patience);
    onCleanup(() => {
      clearTimeout(waiting);
      end?.();
    });
  });
}
