import { inject, Injectable } from '@angular/core';
import { map, Observable } from 'rxjs';
import { FileSender, UploadState } from '../../../core/file/file-sender';
import { AppConsts } from '../../../share/app-consts';

/** Where files of one kind go until the form that they belong to has been sent, and how. */
export interface UploadKind<T> {
  /** Below the platform's address. */
  path: string;
  /** What the server calls the part that holds the file. */
  part: string;
  /** The file under the name and type that the server expects. */
  sentAs(file: File): File;
  /** What shows a file that has arrived, below the platform's address. */
  shownAt(answer: T): string;
  /** Whether videos can be chosen, too. */
  takesVideos?: boolean;
}

interface Envelope<T> {
  success?: boolean;
  result?: T;
  error?: unknown;
}

/** Pictures and videos of forms on the platform. */
@Injectable({ providedIn: 'root' })
export class TempFiles {
  private readonly files = inject(FileSender);

  /** Fails with the server's words, with none, or as a request without a line. */
  send<T>(file: File, { path, part, sentAs }: UploadKind<T>): Observable<UploadState<T>> {
    const body = new FormData();
    const sent = sentAs(file);
    body.append(part, sent, sent.name);
    return this.files.send(AppConsts.remoteServiceBaseUrl + path, body).pipe(
      map(({ progress, ...end }) => {
        if (!('answer' in end)) return { progress };
        const { success, result, error } = (end.answer ?? {}) as Envelope<T>;
        if (!success || !result) throw error;
        return { progress, answer: result };
      }),
    );
  }
}
