import { inject, Injectable } from '@angular/core';
import { catchError, filter, map, Observable, throwError, timeout } from 'rxjs';
import { ajax, AjaxError } from 'rxjs/ajax';
import { Credentials } from '../../../abp/auth/credentials';
import { LostConnection } from '../../../abp/http/lost-connection';
import { SessionCheck } from '../session/session-check';

/** How far an upload has come, from 0 to 1. Its last state has an answer, even if the server had none to give. */
export interface UploadState<T> {
  progress: number;
  answer?: T;
}

/** Milliseconds without any progress after which the line counts as dead. */
const patience = 60_000;

/** Files go to the servers past the API clients: as they are, and with nothing but the token. */
@Injectable({ providedIn: 'root' })
export class FileSender {
  private readonly credentials = inject(Credentials);
  private readonly session = inject(SessionCheck);

  /** Broken off when nobody listens any more. Fails with what the server said, or with `LostConnection`. */
  send(url: string, body: FormData): Observable<UploadState<unknown>> {
    const token = this.credentials.accessToken;
    return ajax<string>({
      url,
      method: 'POST',
      headers: { Authorization: `Bearer ${token}` },
      crossDomain: true,
      responseType: 'text',
      includeUploadProgress: true,
      body,
    }).pipe(
      timeout({ each: patience, with: () => throwError(() => new LostConnection('The upload came to a halt.', true, true)) }),
      filter(({ type }) => type === 'upload_progress' || type === 'download_load'),
      map(({ type, loaded, total, response }) =>
        type === 'upload_progress' ? { progress: total && loaded / total } : { progress: 1, answer: contentOf(response) },
      ),
      catchError(failure => {
        if (!(failure instanceof AjaxError)) throw failure;
        if (failure.status === 401) void this.session.refused(token);
        throw reasonOf(failure);
      }),
    );
  }
}

function reasonOf({ status, response, message }: AjaxError): unknown {
  return status ? contentOf(response) : new LostConnection(message);
}

/** Not every server in between answers in JSON, nor says what it sends. */
function contentOf(answer: unknown): unknown {
  try {
    return JSON.parse(String(answer));
  } catch {
    return undefined;
  }
}
