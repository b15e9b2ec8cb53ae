import {
  computed,
  DestroyRef,
  effect,
  inject,
  Injectable,
  Injector,
  runInInjectionContext,
  Signal,
  signal,
  untracked,
} from '@angular/core';
import { defer, Observable, Subject, tap } from 'rxjs';
import { LocalizationService } from '../../core/localization/localization.service';
import { ToastService } from '../../core/message/toast.service';
import { LeftBehind } from '../../core/session/left-behind';
import { isOpen } from '../../share/calls/orders';

/** What a form holds. Its files end with it. */
interface Content {
  end(): void;
  /** What it can be begun with again after the app has ended, as JSON takes it. Nothing if nobody has touched it. */
  leftBehind(): unknown;
}

interface Left {
  content: unknown;
  wasSent: boolean;
  mayHaveArrived: boolean;
}

/** What has been filled in for one thing: it outlives its page once it has been sent, until its server has taken it. */
export class Draft<T extends Content = Content> {
  private readonly sending = signal<Signal<boolean> | undefined>(undefined);
  private readonly isTaken = signal(false);

  /** Whether it is on its way to its server, which its files reach first. */
  readonly isUnderWay = computed(() => !!this.sending()?.());
  /** Whether it has been sent, and nobody knows of a yes. Only its user throws it away. */
  readonly isRefused = computed(() => !!this.sending() && !this.isUnderWay());
  /** Whether whoever looks for it finds a new one: its server has taken it, and the page that has sent it has led on. */
  readonly isOver = computed(() => this.isTaken() && !this.isUnderWay());
  /** Whether leaving its page is enough to throw it away. */
  goesWithPage = true;
  /** Takes back what the next start would say of the files that it lacks. */
  private settleFiles: () => void = () => undefined;
  /** Says each time that its user has been told that there is no answer. */
  readonly unanswered = new Subject<void>();

  constructor(
    readonly thing: string,
    readonly content: T,
    private readonly drafts: Drafts,
    /** How many of its orders have gone out without a no. */
    private openOrders = 0,
  ) {}

  /** Whether its server may have it already. */
  get mayHaveArrived(): boolean {
    return this.openOrders > 0;
  }

  /** Its user makes another thing of it: what has gone out stands for itself. */
  beginAnew(): void {
    this.openOrders = 0;
  }

  /** Its user wants it sent, which `isUnderWay` follows until it has ended. */
  send(isUnderWay: Signal<boolean>): void {
    this.goesWithPage = false;
    this.sending.set(isUnderWay);
  }

  /** It waits for its files. Those that haven't arrived end with the app, which is told of until `settle` is called. */
  lacksFiles(settle: () => void): void {
    this.settleFiles();
    this.settleFiles = settle;
  }

  /** Its user leaves it for good. That doesn't stop one that is under way. */
  giveUp(): void {
    if (!this.isUnderWay()) this.goesWithPage = true;
  }

  /** The order that it is sent by, at once if `isUnderWay` is given. The server's yes ends it, wherever the user is by then. */
  endedBy<R>(order: Observable<R>, isUnderWay?: Signal<boolean>): Observable<R> {
    return defer(() => {
      if (isUnderWay) this.send(isUnderWay);
      this.openOrders++;
      this.settleFiles();
      this.drafts.changed();
      return order.pipe(
        tap({
          complete: () => {
            this.end();
            this.isTaken.set(true);
            this.drafts.changed();
          },
          error: failure => {
            if (!isOpen(failure)) this.openOrders--;
            this.drafts.changed();
          },
        }),
      );
    });
  }

  /** Nobody finds it any more. A page that still shows it goes on doing so. */
  end(): void {
    this.drafts.forget(this);
    this.settleFiles();
    this.content.end();
  }

  leftBehind(): Left | undefined {
    const content = this.content.leftBehind();
    const { mayHaveArrived } = this;
    return content === undefined ? undefined : { content, wasSent: !!this.sending(), mayHaveArrived };
  }
}

/** All that has been filled in, by form and thing. */
@Injectable({ providedIn: 'root' })
export class Drafts {
  private readonly injector = inject(Injector);
  private readonly leftBehind = inject(LeftBehind);
  private readonly held = new Map<string, Draft>();
  /** From before the app started, for whoever opens these forms again. */
  private readonly left: Partial<Record<string, Left>>;

  constructor() {
    this.left = { ...this.leftBehind.gather() } as typeof this.left;
    this.leftBehind.gather = () => {
      const held = [...this.held].map(([thing, draft]) => [thing, draft.leftBehind()]);
      return { ...this.left, ...Object.fromEntries(held.filter(([, left]) => left)) };
    };
  }

  of<T extends Content, L>(thing: string, begin: (left?: L) => T): Draft<T> {
    const held = this.held.get(thing) as Draft<T> | undefined;
    if (held) return held;
    const left = this.left[thing];
    delete this.left[thing];
    const draft = new Draft(thing, this.begin(begin, left?.content as L), this, Number(left?.mayHaveArrived ?? false));
    if (left?.wasSent) untracked(() => draft.send(signal(false)));
    this.held.set(thing, draft);
    return draft;
  }

  forget(draft: Draft): void {
    if (this.held.get(draft.thing) === draft) this.held.delete(draft.thing);
  }

  /** One may have arrived by now, or hasn't after all. */
  changed(): void {
    this.leftBehind.renew();
  }

  /** What belongs to it, such as its files, must not end with the page. */
  private begin<T, L>(begin: (left?: L) => T, left?: L): T {
    return untracked(() =>
      runInInjectionContext(this.injector, () => {
        try {
          return begin(left);
        } catch (failure) {
          // An older version of the app may have left it.
          if (!left) throw failure;
          console.warn(failure);
          return begin();
        }
      }),
    );
  }
}

/**
 * What has been filled in for the thing that a page shows, named by form and id, such as "repair 7": what was sent and not taken, or
 * a new one. One that has never been sent goes with the page.
 */
export function draftFor<T extends Content, L>(thing: () => string | undefined, begin: (left?: L) => T): Signal<Draft<T> | undefined> {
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

/** For a form that makes something new: nothing else tells whoever comes back to it that a second try may make it twice. */
export function tellUnanswered(draft: Signal<Draft | undefined>): void {
  const toast = inject(ToastService);
  const tell = ({ thing, mayHaveArrived, isUnderWay }: Draft) => {
    const words = LocalizationService.getString('NotAnswered');
    const isTold = toast.lasting().some(({ about, text }) => about === thing && text.includes(words));
    if (mayHaveArrived && !isUnderWay() && !isTold) void toast.warn(words);
  };
  effect(() => {
    const shown = draft();
    if (shown) untracked(() => tell(shown));
  });
}
