import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import type { ToastOptions } from '@ionic/angular';
import { defer, delayWhen, firstValueFrom, fromEvent, map, of, race } from 'rxjs';
import { createToast } from '../../share/overlays/overlays';

const colors = { warn: 'warning', error: 'danger' } as const;

/** Milliseconds that words need to be seen. For so long, no hint takes their place. */
const glance = 1000;

/** Words that stay until the user has closed them. */
export interface LastingWords {
  kind: keyof typeof colors;
  text: string;
  /** What they tell of. */
  about: string;
}

/** Short words on how an action went. The latest take the place of those before, which would show beneath. */
@Injectable({ providedIn: 'root' })
export class ToastService {
  private newest?: Promise<HTMLIonToastElement>;
  private shown?: HTMLIonToastElement;
  private toldAt = -glance;
  private readonly held = signal<readonly LastingWords[]>([]);
  /** What stands in toasts, or has just done so, and is to be read for sure. */
  private readonly passing = signal<readonly LastingWords[]>([]);
  private readonly owed = signal<readonly LastingWords[]>([]);
  private readonly fullPages = signal(0);

  /** Those that nobody has closed yet, oldest first. */
  readonly kept = this.held.asReadonly();
  /** What the next start has to say, should the app end now. Of several about one thing, the last one counts. */
  readonly atNextStart = computed(() => [...this.held(), ...this.passing(), ...this.owed()]);
  /** Of that, what concerns orders that are under way, or lack a file. */
  readonly unsettled = this.owed.asReadonly();
  /** Those that stand above the page: the same list for as long as nothing moves. */
  readonly lasting = computed(() => (this.fullPages() ? [] : this.kept()), {
    equal: (one, other) => one.length === other.length && one.every((words, place) => words === other[place]),
  });

  info = (message: string) => this.presentToast(message, 'primary');
  success = (message: string) => this.presentToast(message, 'success');
  warn = (message: string) => this.presentToast(message, colors.warn);
  error = (message: string) => this.presentToast(message, colors.error);
  /** In the middle of the screen, without a colour of a kind. */
  plain = (message: string) => this.presentToast(message, undefined, 'middle');

  /**
   * For what concerns another page than the one that the user is looking at: it stays until he has closed it, or until something newer
   * is known of the same. Where nothing may take room from the page, it is told in passing and stays once that has been left.
   */
  keep(words: LastingWords): void {
    this.settle(words.about);
    this.held.update(kept => [...kept, words]);
    if (this.fullPages()) return void this[words.kind](words.text);
    void this.shown?.dismiss();
    this.shown = undefined;
  }

  /** Has the next start say it, should the app end before the function that it gives is called. */
  owe(words: LastingWords): () => void {
    this.owed.update(owed => [...owed, words]);
    return () => this.owed.update(owed => owed.filter(each => each !== words));
  }

  /** Tells it in passing, by a toast of this service, to who has before his eyes what it is about. If he can't have read it, it stays. */
  async pass(words: LastingWords, tell: () => Promise<boolean>): Promise<void> {
    if (document.hidden) return this.keep(words);
    const others = () => this.passing().filter(({ about }) => about !== words.about);
    this.passing.set([...others(), words]);
    // What has taken its place is told to its end first.
    const read = defer(tell).pipe(delayWhen(isRead => (isRead ? of(isRead) : this.silence())));
    const turnedAway = fromEvent(document, 'visibilitychange').pipe(map(() => false));
    const isRead = await firstValueFrom(race(read, turnedAway));
    // More may be known by now.
    if (!this.passing().includes(words)) return;
    this.passing.set(others());
    if (!isRead) this.keep(words);
  }

  /** What was told of it is no longer so. */
  settle(about: string): void {
    for (const list of [this.held, this.passing]) list.update(all => all.filter(words => words.about !== about));
  }

  close(closed: LastingWords): void {
    this.held.update(kept => kept.filter(words => words !== closed));
  }

  /** For a page that needs the whole screen, and whose parts mustn't move under the finger, as long as it is there. */
  leaveRoom(): void {
    this.fullPages.update(count => count + 1);
    inject(DestroyRef).onDestroy(() => this.fullPages.update(count => count - 1));
  }

  /** Says that what was pressed is still under way, unless that has just ended: then the words about it matter more. */
  hint(message: string): void {
    if (performance.now() - this.toldAt > glance) void this.warn(message);
  }

  /** For a failure of what nobody has pressed for: it waits until what he is being told about his own doing has gone. */
  async aside(message: string): Promise<void> {
    await this.silence();
    await this.error(message);
  }

  /** Done when the last toast has gone. */
  private async silence(): Promise<void> {
    // More may be told meanwhile.
    for (let before; before !== this.newest;) {
      before = this.newest;
      const toast = await before;
      if (toast?.isConnected) await toast.onDidDismiss();
    }
  }

  /** Gives whether it could be read, once it has gone: another may have taken its place at once. */
  private async presentToast(message: string, color?: string, position: ToastOptions['position'] = 'top'): Promise<boolean> {
    this.toldAt = performance.now();
    const building = (this.newest = createToast({ message, color, position, mode: 'md' }));
    const toast = await building;
    // Of two at once, the first may be built last.
    if (building !== this.newest) {
      toast.remove();
      return false;
    }
    void this.shown?.dismiss();
    this.shown = toast;
    const gone = toast.onDidDismiss();
    await toast.present();
    const shownAt = performance.now();
    await gone;
    return toast === this.shown || performance.now() - shownAt > glance;
  }
}
