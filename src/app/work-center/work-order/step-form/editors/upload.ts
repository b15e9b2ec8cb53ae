/*
 * Sends one picture or file to the service and tells through signals how far it has come. `start`
 * clears an earlier failure and may thus be called again after one; it ends in either `entry` or
 * `failure`. `end` must be called when the upload is given up, as it stops the transfer and frees
 * the preview.
 */
import { signal } from '@angular/core';
import { finalize, from, Subscription, switchMap } from 'rxjs';
import { failureText } from '../../../../share/calls/failure-text';
import { AttachedTo, TicketFiles } from '../../service/ticket-files.service';
import { extensionOf, FileEntry, fileEntry, fileIcon, PictureEntry, pictureEntry } from '../attachments';
import { shrunk } from '../pictures';

/** A picture or file of a field, from its choice on. */
export class Upload {
  readonly progress = signal(0);
  readonly failure = signal('');
  readonly entry = signal<PictureEntry | FileEntry | undefined>(undefined);
  readonly picture: string | undefined;
  readonly icon: string | undefined;
  private running?: Subscription;

  constructor(
    readonly file: File,
    private readonly isPicture: boolean,
    private readonly to: AttachedTo,
    private readonly files: TicketFiles,
  ) {
    // The address keeps the picture in memory until `end` revokes it.
    this.picture = isPicture ? URL.createObjectURL(file) : undefined;
    this.icon = fileIcon(extensionOf(file.name));
  }

  /**
   * Also true before `start`, when there is neither an entry nor a failure.
   */
  get isRunning(): boolean {
    return !this.entry() && !this.failure();
  }

  /** Calls back when it has come to an end, whichever. */
  start(ended: () => void): void {
    this.failure.set('');
    this.progress.set(0);
    // `finalize` also runs on unsubscribing, so `ended` is called when `end` cuts a transfer
    // short. After an error it runs once `failure` is set.
    this.running = from(this.isPicture ? shrunk(this.file) : [this.file])
      .pipe(
        switchMap(file => this.files.upload(file, this.to)),
        finalize(ended),
      )
      .subscribe({
        next: ({ progress, answer }) => {
          this.progress.set(progress);
          // Steps that only report progress have no answer. The entry keeps the name of the chosen
          // file, even if a shrunk picture was sent.
          if (answer) this.entry.set(this.isPicture ? pictureEntry(answer, this.file.name) : fileEntry(answer, this.file.name));
        },
        error: failure => this.failure.set(failureText(failure)),
      });
  }

  end(): void {
    this.running?.unsubscribe();
    if (this.picture) URL.revokeObjectURL(this.picture);
  }
}
