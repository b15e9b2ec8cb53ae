import { computed, DestroyRef, inject, Injectable, Injector, runInInjectionContext, Signal, signal, untracked } from '@angular/core';
import { Observable, tap } from 'rxjs';

/** What a form holds. Its files end with it. */
interface Content {
  end?(): void;
}

/** What has been filled in for one thing: it outlives its page once it has been sent, until its server has taken it. */
export class Draft<T extends Content = Content> {
  private readonly sending = signal<Signal<boolean> | undefined>(undefined);
  private readonly isTaken = signal(false);

  /** Whether it is on its way to its server, which its files reach first. */
  readonly isUnderWay = computed(() => !!this.sending()?.());
  /** Whether it has been sent, and nobody knows of a yes. Only its user throws it away. */
  readonly isRefused = computed(() => !!this.sending() && !this.isUnderWay());
  /** Whoever sees it begins anew: the page that has sent it only once it has led on. */
  readonly isOver = computed(() => this.isTaken() && !this.isUnderWay());
  /** Whether leaving its page is enough to throw it away. */
  goesWithPage = true;

  constructor(
    readonly content: T,
    private readonly forget: (draft: Draft) => void,
  ) {}

  /** Its user wants it sent, which `isUnderWay` follows until it has ended. */
  send(isUnderWay: Signal<boolean>): void {
    this.goesWithPage = false;
    this.sending.set(isUnderWay);
  }

  /** Its user leaves it for good. That doesn't stop one that is under way. */
  giveUp(): void {
    if (!this.isUnderWay()) this.goesWithPage = true;
  }

  /** The order that it is sent by. The server's yes ends it, wherever the user is by then. */
  endedBy<R>(order: Observable<R>): Observable<R> {
    return order.pipe(
      tap({
        complete: () => {
          this.end();
          this.isTaken.set(true);
        },
      }),
    );
  }

  /** Nobody finds it any more. A page that still shows it goes on doing so. */
  end(): void {
    this.forget(this);
    this.content.end?.();
  }
}

/** All that has been filled in, by form and thing. */
@Injectable({ providedIn: 'root' })
export class Drafts {
  private readonly injector = inject(Injector);
  private readonly held = new Map<string, Draft>();

  of<T extends Content>(thing: string, begin: () => T): Draft<T> {
    const held = this.held.get(thing) as Draft<T> | undefined;
    if (held) return held;
    // What belongs to it, such as its files, must not end with the page.
    const content = untracked(() => runInInjectionContext(this.injector, begin));
    const draft = new Draft(content, ended => this.held.get(thing) === ended && this.held.delete(thing));
    this.held.set(thing, draft);
    return draft;
  }
}

/**
 * What has been filled in for the thing that a page shows, named by form and id, such as "repair 7": what was sent and not taken, or
 * a new one. One that has never been sent goes with the page.
 */
export function draftFor<T extends Content>(thing: () => string | undefined, begin: () => T): Signal<Draft<T> | undefined> {
  const drafts = inject(Drafts);
  const shown = new Set<Draft>();
  inject(DestroyRef).onDestroy(() => shown.forEach(draft => draft.goesWithPage && draft.end()));
  return computed(() => {
    const name = thing();
    if (name === undefined) return undefined;
    const draft = drafts.of(name, begin);
    shown.add(draft);
    // Once it is, the next look begins a new one.
    draft.isOver();
    return draft;
  });
}
