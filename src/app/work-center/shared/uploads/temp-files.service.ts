import { inject, Injectable } from '@angular/core';
import { catchError, filter, map, Observable, throwError, timeout } from 'rxjs';
import { ajax, AjaxError, AjaxResponse } from 'rxjs/ajax';
import { Credentials } from '../../../../abp/auth/credentials';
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

/** How far an upload has come, from 0 to 1, and what the platform said at its end. */
export interface UploadState<T> {
  progress: number;
  answer?: T;
}

/** Milliseconds without any progress after which the line counts as dead. */
const patience = 60_000;

/** Pictures and videos go to the platform past its clients: as they are, and with nothing but the token. */
@Injectable({ providedIn: 'root' })
export class TempFiles {
  private readonly credentials = inject(Credentials);

  /** Broken off when nobody listens any more. Fails with the server's words, with none, or as a request without a line. */
  send<T>(file: File, { path, part, sentAs }: UploadKind<T>): Observable<UploadState<T>> {
    const body = new FormData();
    const sent = sentAs(file);
    body.append(part, sent, sent.name);
    return ajax<string>({
      url: AppConsts.remoteServiceBaseUrl + path,
      method: 'POST',
      headers: { Authorization: `Bearer ${this.credentials.accessToken}` },
      crossDomain: true,
      responseType: 'text',
      includeUploadProgress: true,
      body,
    }).pipe(
      timeout({ each: patience }),
      filter(({ type }) => type === 'upload_progress' || type === 'download_load'),
      map(state => this.read<T>(state)),
      catchError(failure => throwError(() => (failure instanceof AjaxError ? failureOf(failure) : failure))),
    );
  }

  private read<T>({ type, loaded, total, response }: AjaxResponse<string>): UploadState<T> {
    if (type === 'upload_progress') return { progress: total && loaded / total };
    const { success, result, error } = envelopeIn(response);
    if (!success || !result) throw error;
    return { progress: 1, answer: result as T };
  }
}

function failureOf({ status, response }: AjaxError): unknown {
  return status ? envelopeIn(response).error : new TypeError();
}

/** Not every server in between answers in JSON, nor says what it sends. */
function envelopeIn(answer: unknown): { success?: boolean; result?: unknown; error?: unknown } {
  try {
    return JSON.parse(String(answer)) ?? {};
  } catch {
    return {};
  }
}
