import { computed, effect, inject, linkedSignal, Signal, signal } from '@angular/core';
import { rxResource, takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Observable } from 'rxjs';
import { ToastService } from '../../core/message/toast.service';
import { freshness, whenLineIsBack } from '../virtual-device/when-line-is-back';
import { failureText } from './failure-text';
import { Orders } from './orders';
import { sayWhile } from './say-while';
import { untilHad } from './until-had';

export interface Loaded<T> {
  /** Undefined until there is an answer, null when the server answered with nothing. */
  value: Signal<T | null | undefined>;
  /** The same, but undefined again once an order may have changed it: for what the page offers to do with it. */
  known: Signal<T | null | undefined>;
  /** Why the newest could not be had, in words. */
  failure: Signal<string>;
  loading: Signal<boolean>;
  /** Asks anew; what is shown stays meanwhile. */
  reload(): void;
}

interface LoadedOptions {
  /** Comes without the loading indicator and is asked for until it is had, such as the choices of a drawer. */
  isAside?: boolean;
  /** The answer to the question before stays until it is known whether there is one to the new. */
  keepsLast?: boolean;
  /** What orders change, and no push tells of: asked for anew after each of the user's, and for those of others once the line is back. */
  followsOrders?: boolean;
}

/** An answer, with what was asked. */
interface Held<P, T> {
  question: { about: P; order: number };
  answer: T | null;
}

/**
 * One thing that a page shows: `loaded(() => this.id(), id => this.repairs.getRepairDetail(id))`. It is asked for whenever what it
 * depends on changes, unless that is undefined, and by itself once the line is back if it could not be had.
 */
export function loaded<P, T>(
  of: () => P | undefined,
  ask: (of: P) => Observable<T | null>,
  { isAside, keepsLast, followsOrders }: LoadedOptions = {},
): Loaded<T> {
  const toast = inject(ToastService);
  const about = computed(of);
  const orders = signal(0);
  if (followsOrders) {
    inject(Orders)
      .pipe(takeUntilDestroyed())
      .subscribe(() => orders.update(count => count + 1));
  }
  // One that is under way while an order is carried out may be answered with what was before.
  const question = computed(() => (about() === undefined ? undefined : { about: about()!, order: orders() }));
  const had = isAside ? untilHad() : <R>(call: Observable<R>) => call;
  let askedAt = 0;
  const resource = rxResource({
    params: question,
    stream: ({ params }) => {
      askedAt = Date.now();
      return had(ask(params.about));
    },
  });
  const held = linkedSignal<Partial<Held<P, T>> & { hasFailed: boolean }, Partial<Held<P, T>> | undefined>({
    source: () => ({
      question: question(),
      answer: resource.hasValue() ? resource.value() : undefined,
      hasFailed: resource.status() === 'error',
    }),
    // Neither a failure nor asking again after one takes away what still answers the question.
    computation: (now, before) => {
      if (now.answer !== undefined) return now;
      const isAnswer = before?.value?.question?.about === now.question?.about;
      return isAnswer || (keepsLast && !now.hasFailed) ? before?.value : undefined;
    },
  });
  const value = computed(() => held()?.answer);
  const known = computed(() => (held()?.question === question() ? held()?.answer : undefined));
  // The toolkit wraps what servers refuse with.
  const failure = computed(() => (resource.error() ? failureText(resource.error()?.cause ?? resource.error()) : ''));
  // What stays on screen would pass for fresh. The words may be those of the failure before.
  effect(() => {
    const isShown = Boolean(value());
    if (isShown && resource.status() === 'error') void toast.aside(failure());
  });
  sayWhile(() => !isAside && resource.isLoading());
  whenLineIsBack(
    () => failure() !== '' || (!!followsOrders && Date.now() - askedAt > freshness),
    () => resource.reload(),
  );
  return { value, known, failure, loading: resource.isLoading, reload: () => void resource.reload() };
}
