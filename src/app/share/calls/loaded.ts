import { computed, effect, inject, linkedSignal, Signal } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { Observable } from 'rxjs';
import { ToastService } from '../../core/message/toast.service';
import { whenLineIsBack } from '../virtual-device/when-line-is-back';
import { failureText } from './failure-text';
import { sayWhile } from './say-while';

export interface Loaded<T> {
  /** Undefined until there is an answer, null when the server answered with nothing. */
  value: Signal<T | null | undefined>;
  /** Why the newest could not be had, in words. */
  failure: Signal<string>;
  loading: Signal<boolean>;
  /** Asks anew; what is shown stays meanwhile. */
  reload(): void;
}

interface LoadedOptions {
  /** Comes without the loading indicator, such as the choices of a drawer. */
  isAside?: boolean;
  /** The answer to the question before stays until there is one to the new. */
  keepsLast?: boolean;
}

/**
 * One thing that a page shows: `loaded(() => this.id(), id => this.repairs.getRepairDetail(id))`. It is asked for whenever what it
 * depends on changes, unless that is undefined, and by itself once the line is back if it could not be had.
 */
export function loaded<P, T>(
  of: () => P | undefined,
  ask: (of: P) => Observable<T | null>,
  { isAside, keepsLast }: LoadedOptions = {},
): Loaded<T> {
  const toast = inject(ToastService);
  const about = computed(of);
  const resource = rxResource({ params: about, stream: ({ params }) => ask(params as P) });
  const value = linkedSignal<{ about?: P; answer?: T | null }, T | null | undefined>({
    source: () => ({ about: about(), answer: resource.hasValue() ? resource.value() : undefined }),
    // Neither a failure nor asking again after one takes away what still answers the question.
    computation: (now, before) =>
      now.answer === undefined && (keepsLast || before?.source.about === now.about) ? before?.value : now.answer,
  });
  // The toolkit wraps what servers refuse with.
  const failure = computed(() => (resource.error() ? failureText(resource.error()?.cause ?? resource.error()) : ''));
  // What stays on screen would pass for fresh. The words may be those of the failure before.
  effect(() => resource.status() === 'error' && value() && void toast.error(failure()));
  sayWhile(() => !isAside && resource.isLoading());
  whenLineIsBack(
    () => failure() !== '',
    () => resource.reload(),
  );
  return { value: value.asReadonly(), failure, loading: resource.isLoading, reload: () => void resource.reload() };
}
