import { computed, DestroyRef, inject, Signal, signal } from '@angular/core';
import { finalize, Observable, Subscription } from 'rxjs';
import { pickedFile } from '../../../core/file/picked-file';
import type { UploadState } from '../../../core/file/file-sender';
import { LocalizationService } from '../../../core/localization/localization.service';
import { ToastService } from '../../../core/message/toast.service';
import { AppConsts } from '../../../share/app-consts';
import { failureText } from '../../../share/calls/failure-text';
import { sayWhile } from '../../../share/calls/say-while';
import { TempFiles, UploadKind } from './temp-files.service';

/** A file of a form, from its choice on. */
export class Upload<T, A = unknown> {
  readonly progress = signal(0);
  readonly failure = signal('');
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
    private readonly send: (file: File) => Observable<UploadState<T>>,
    shownAt?: (answer: T) => string,
  ) {
    this.isVideo = file.type.startsWith('video/');
    const preview = (this.preview = URL.createObjectURL(file));
    this.address = computed(() => {
      const answer = this.answer();
      return answer && shownAt ? shownAt(answer) : preview;
    });
  }

  start(arrived: () => void, failed: (text: string) => void): void {
    this.failure.set('');
    this.progress.set(0);
    this.ended = new Promise(resolve => {
      this.running = this.send(this.file)
        .pipe(finalize(resolve))
        .subscribe({
          next: ({ progress, answer }) => {
            this.progress.set(progress);
            if (!answer) return;
            this.answer.set(answer);
            arrived();
          },
          error: failure => {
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

/** Puts what has just arrived behind what came before it, and ahead of all that is missing still. */
export function withArrived<U extends Pick<Upload<unknown>, 'answer'>>(uploads: readonly U[], arrived: U): U[] {
  const others = uploads.filter(each => each !== arrived);
  return [...others.filter(each => each.answer()), arrived, ...others.filter(each => !each.answer())];
}

/**
 * The pictures and videos of a form. Each goes to the platform as soon as it has been chosen; one that failed waits to be tried
 * again or taken out. They end with the page or service that made them, unless a form waits for them. `about` tells what one belongs to, if there are several.
 */
export class Uploads<T, A = undefined> {
  private readonly files = inject(TempFiles);
  private readonly toast = inject(ToastService);
  private readonly owner = inject(DestroyRef);
  private readonly held = signal<readonly Upload<T, A>[]>([]);

  /** Those that have arrived come first, in the order in which they did. */
  readonly all = this.held.asReadonly();
  readonly answers = computed(() => this.held().flatMap(upload => upload.answer() ?? []));
  private readonly isAwaited = signal(false);
  /** Whether a form waits for them. */
  readonly awaited = this.isAwaited.asReadonly();
  /** Whether each that is still being read can be: a long video takes its time. */
  private reading = new Set<Promise<boolean>>();
  private readonly running = computed(() => this.held().filter(upload => upload.isRunning()));

  constructor(readonly kind: UploadKind<T>) {
    sayWhile(() => this.running().length > 0);
    // A form that has been sent goes out without its page, too.
    this.owner.onDestroy(() => this.isAwaited() || this.clear());
  }

  /** By the address that the camera or the album gave. `refusal` is the key of why there can't be any more. */
  take(address: string, about: A, refusal: () => string): void {
    const { reading } = this;
    const isRead = pickedFile(address).then(
      file => {
        const isNeeded = reading === this.reading;
        // Of several taken at once, the last may no longer fit.
        if (isNeeded && refusal()) void this.toast.warn(LocalizationService.getString(refusal()));
        else if (isNeeded) this.add(file, about);
        return true;
      },
      failure => {
        console.warn('The picture is gone.', failure);
        void this.toast.error(LocalizationService.getString('UploadFailed'));
        return false;
      },
    );
    reading.add(isRead);
    void isRead.then(() => reading.delete(isRead));
  }

  private add(file: File, about: A): void {
    const send = (given: File) => this.files.send(given, this.kind);
    const upload = new Upload(file, about, send, answer => AppConsts.remoteServiceBaseUrl + this.kind.shownAt(answer));
    this.held.update(uploads => [...uploads, upload]);
    this.start(upload);
  }

  start(upload: Upload<T, A>): void {
    upload.start(
      () => {
        this.held.update(uploads => withArrived(uploads, upload));
        void this.toast.success(LocalizationService.getString('Repair.UploadSuccessfully'));
      },
      text => void this.toast.error(text),
    );
  }

  remove(...removed: readonly Upload<T, A>[]): void {
    for (const upload of removed) upload.end();
    this.held.update(uploads => uploads.filter(upload => !removed.includes(upload)));
  }

  clear(): void {
    this.remove(...this.held());
    this.reading = new Set();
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
    const areRead = (await Promise.all(this.reading)).every(Boolean);
    while (running().length) await Promise.all(running().map(upload => upload.ended));
    this.isAwaited.set(false);
    // Whoever waits reads their answers first.
    if (this.owner.destroyed) setTimeout(() => this.clear());
    const failed = needed().find(upload => !upload.answer());
    return areRead && !failed ? '' : failed?.failure() || LocalizationService.getString('UploadFailed');
  }
}
