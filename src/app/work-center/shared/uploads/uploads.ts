import { computed, inject, Signal, signal } from '@angular/core';
import {
  concatMap,
  defer,
  finalize,
  lastValueFrom,
  Observable,
  retry,
  Subject,
  Subscription,
  takeUntil,
  tap,
  throwError,
  timer,
} from 'rxjs';
import { LostConnection } from '../../../../abp/http/lost-connection';
import { pickedFile } from '../../../core/file/picked-file';
import type { UploadState } from '../../../core/file/file-sender';
import { LocalizationService } from '../../../core/localization/localization.service';
import { ToastService } from '../../../core/message/toast.service';
import { patience } from '../../../share/calls/busy';
import { failureText } from '../../../share/calls/failure-text';
import { whenLineIsBack } from '../../../share/virtual-device/when-line-is-back';

/** How often a file is sent that breaks off on its way, and how long the line is left alone in between, in milliseconds. */
const tries = 3;
const pause = 2000;

/** A file that can't be sent however often one tries, and why, in words. */
export class UnfitFile {
  constructor(readonly message: string) {}
}

/** Where a form's files go, and how. */
export interface Destination<T> {
  /** Fails with the server's words, with none, as a request without a line, or with an `UnfitFile`. */
  send(file: File): Observable<UploadState<T>>;
  /** What shows a file that has arrived and that the phone has no more. */
  shownAt?(answer: T): string;
  /** The key of why a file can't go there. */
  faultOf?(file: File): string;
  /** One has arrived, or one that had has been taken out. */
  changed?(): void;
}

/** A file that the server has, in words that outlast the app's run. */
export interface Arrived<T, A> extends Pick<File, 'name' | 'type'> {
  about: A;
  answer: T;
}

/** A file of a form, from its choice on. */
export class Upload<T, A = unknown> {
  readonly progress = signal(0);
  readonly failure = signal('');
  /** Whether it failed without a line. */
  isLost = false;
  /** Whether no try will send it. */
  isUnfit = false;
  /** What the server says of it, once it has arrived. */
  readonly answer = signal<T | undefined>(undefined);
  readonly isRunning = computed(() => !this.answer() && !this.failure());
  readonly isVideo: boolean;
  readonly address: Signal<string>;
  /** Resolves when the last try has come to an end, whichever. */
  ended = Promise.resolve();
  private readonly preview: string;
  private running = Subscription.EMPTY;

  constructor(
    readonly file: File,
    readonly about: A,
    private readonly to: Destination<T>,
  ) {
    this.isVideo = file.type.startsWith('video/');
    const preview = (this.preview = URL.createObjectURL(file));
    this.address = computed(() => {
      const answer = this.answer();
      return answer && !file.size && to.shownAt ? to.shownAt(answer) : preview;
    });
  }

  start(arrived: () => void, failed: (text: string) => void): void {
    this.isLost = false;
    this.failure.set('');
    this.progress.set(0);
    this.ended = new Promise(resolve => {
      this.running = defer(() => this.to.send(this.file))
        .pipe(
          retry({ count: tries - 1, delay: failure => (isBroken(failure) ? timer(pause) : throwError(() => failure)) }),
          finalize(resolve),
        )
        .subscribe({
          next: ({ progress, answer }) => {
            this.progress.set(progress);
            if (!answer) return;
            this.answer.set(answer);
            arrived();
          },
          error: failure => {
            this.isLost = failure instanceof LostConnection;
            this.isUnfit = failure instanceof UnfitFile;
            this.failure.set(failure ? failureText(failure) : LocalizationService.getString('UploadFailed'));
            failed(this.failure());
          },
        });
    });
  }

  end(): void {
    this.running.unsubscribe();
    URL.revokeObjectURL(this.preview);
  }
}

/** A file that the camera or the album has been asked for. */
class Taking {
  isHandedOver = false;
  /** None if the user has backed out. */
  readonly file: Promise<File | undefined>;

  constructor(address: Observable<string>, dropped: Observable<void>) {
    const handedOver = address.pipe(tap(() => (this.isHandedOver = true)));
    this.file = lastValueFrom(handedOver.pipe(concatMap(pickedFile), takeUntil(dropped)), { defaultValue: undefined });
  }
}

/** Whether it may get through the next time. One that came to a halt has taken long enough. */
function isBroken(failure: unknown): boolean {
  return failure instanceof LostConnection && !failure.isLate;
}

/**
 * The files of a form. Each is sent as soon as it has been chosen; one that failed waits to be tried again or taken out, and one that had
 * no line is tried again once it is back. Whoever made them has to end them. `about` tells what one belongs to, if there are several.
 */
export class Uploads<T, A = undefined> {
  private readonly toast = inject(ToastService);
  private readonly held = signal<readonly Upload<T, A>[]>([]);
  /** Those that are still to be handed over or read: phones take their time for both. */
  private readonly taken = signal<readonly Taking[]>([]);
  private readonly isAwaited = signal(false);
  /** What is handed over after that belongs to nothing. */
  private readonly dropped = new Subject<void>();
  private readonly waiting: Subscription;

  /** Those that have arrived come first, in the order in which they did. */
  readonly all = this.held.asReadonly();
  /** How many there will be besides, unless the user changes his mind. */
  readonly coming = computed(() => this.taken().length);
  readonly haveArrived = computed(() => !this.coming() && this.held().every(upload => upload.answer()));
  /** Whether a form waits for them. */
  readonly awaited = this.isAwaited.asReadonly();

  constructor(private readonly to: Destination<T>) {
    const lost = () => this.held().filter(({ isLost }) => isLost);
    this.waiting = whenLineIsBack(
      () => lost().length > 0,
      // Nobody has pressed for it: should it fail once more, that shows on the file.
      () => lost().forEach(upload => this.start(upload, () => undefined)),
    );
  }

  /** What the camera or the album gives the address of, if anything. */
  async take(address: Observable<string>, about: A): Promise<void> {
    const taking = new Taking(address, this.dropped);
    // A phone has one camera open at a time: whoever asks for another photo has come back without the one before.
    this.taken.update(taken => [...taken.filter(({ isHandedOver }) => isHandedOver), taking]);
    try {
      const file = await taking.file;
      if (file) this.add(file, about);
    } catch (failure) {
      console.warn('The picture is gone.', failure);
      void this.toast.error(LocalizationService.getString('UploadFailed'));
    }
    this.taken.update(taken => taken.filter(each => each !== taking));
  }

  add(file: File, about: A): void {
    const fault = this.to.faultOf?.(file);
    if (fault) return void this.toast.error(LocalizationService.getString(fault));
    const upload = new Upload(file, about, this.to);
    this.held.update(uploads => [...uploads, upload]);
    this.start(upload);
  }

  /** A form that waits for it tells by itself why it fails. */
  start(upload: Upload<T, A>, failed = (text: string) => void (this.isAwaited() || this.toast.error(text))): void {
    upload.start(
      () => {
        const others = this.held().filter(each => each !== upload);
        this.held.set([...others.filter(each => each.answer()), upload, ...others.filter(each => !each.answer())]);
        this.to.changed?.();
      },
      text => {
        failed(text);
        if (upload.isUnfit) this.remove(upload);
      },
    );
  }

  remove(...removed: readonly Upload<T, A>[]): void {
    for (const upload of removed) upload.end();
    this.held.update(uploads => uploads.filter(upload => !removed.includes(upload)));
    if (removed.some(({ answer }) => answer())) this.to.changed?.();
  }

  clear(): void {
    this.remove(...this.held());
    this.dropped.next();
  }

  /** For a form that nobody comes back to. On a page that is still leaving, they stay in sight. */
  end(): void {
    for (const upload of this.held()) upload.end();
    this.waiting.unsubscribe();
    this.dropped.next();
  }

  /** What is known of those that have arrived, as `restore` takes it up. The files themselves are left out. */
  leftBehind(): Arrived<T, A>[] {
    return this.held().flatMap(({ file: { name, type }, about, answer }) => (answer() ? { name, type, about, answer: answer()! } : []));
  }

  restore(arrived: readonly Arrived<T, A>[]): void {
    const uploads = arrived.map(({ name, type, about, answer }) => {
      const upload = new Upload(new File([], name, { type }), about, this.to);
      upload.answer.set(answer);
      return upload;
    });
    this.held.set(uploads);
    if (uploads.length) this.to.changed?.();
  }

  /**
   * Waits for all that are still on their way, and tries once more what had failed. Resolves with why one can't be sent, in words: then
   * the form must not go out. It can leave some out of account.
   */
  async settled(isNeeded: (upload: Upload<T, A>) => boolean = () => true): Promise<string> {
    const needed = () => this.held().filter(isNeeded);
    const running = () => needed().filter(upload => upload.isRunning());
    for (const upload of needed()) if (upload.failure()) this.start(upload);
    this.isAwaited.set(true);
    const tried = running();
    const reading = Promise.allSettled(this.taken().map(({ file }) => file));
    await Promise.race([reading, new Promise(resolve => setTimeout(resolve, patience))]);
    const silent = this.taken().filter(({ isHandedOver }) => !isHandedOver);
    // Some cameras never answer. The next try doesn't wait for them; what they hand over after all joins the form.
    if (silent.length) {
      this.taken.update(taken => taken.filter(each => !silent.includes(each)));
      this.isAwaited.set(false);
      return LocalizationService.getString('UploadFailed');
    }
    const read = await reading;
    while (running().length) {
      tried.push(...running());
      await Promise.all(running().map(upload => upload.ended));
    }
    this.isAwaited.set(false);
    const failed = tried.find(({ isUnfit }) => isUnfit) ?? needed().find(upload => !upload.answer());
    const isWhole = !failed && read.every(({ status }) => status === 'fulfilled');
    return isWhole ? '' : failed?.failure() || LocalizationService.getString('UploadFailed');
  }
}
