import { catchError, filter, map, Observable, throwError, timeout } from 'rxjs';
import { ajax, AjaxError } from 'rxjs/ajax';
import { LostConnection } from '../../../abp/http/lost-connection';

/** How far an upload has come, from 0 to 1. Its last state has an answer, even if the server had none to give. */
export interface UploadState<T> {
  progress: number;
  answer?: T;
}

/** Milliseconds without any progress after which the line counts as dead. */
const patience = 60_000;

/**
 * Files go to the servers past the API clients: as they are, and with nothing but the token. Broken off when nobody listens any
 * more. Fails with what the server said, or with `LostConnection`.
 */
export function sendFiles(url: string, token: string | null, body: FormData): Observable<UploadState<unknown>> {
  return ajax<string>({
    url,
    method: 'POST',
    headers: { Authorization: `Bearer ${token}` },
    crossDomain: true,
    responseType: 'text',
    includeUploadProgress: true,
    body,
  }).pipe(
    timeout({ each: patience, with: () => throwError(() => new LostConnection('The upload came to a halt.')) }),
    filter(({ type }) => type === 'upload_progress' || type === 'download_load'),
    map(({ type, loaded, total, response }) =>
      type === 'upload_progress' ? { progress: total && loaded / total } : { progress: 1, answer: contentOf(response) },
    ),
    catchError(failure => throwError(() => (failure instanceof AjaxError ? reasonOf(failure) : failure))),
  );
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
