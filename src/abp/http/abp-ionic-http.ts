import { inject, Injectable, InjectionToken } from '@angular/core';
import { Observable, throwError, timeout } from 'rxjs';
import { Credentials } from '../auth/credentials';
import { LocalStorageUtilsService } from '../storage/local-storage-utils.service';
import { StorageKeys } from '../storage/storage-keys';
import { ask } from './ask';
import { openEnvelope } from './envelope';
import { HttpReply } from './http-reply';
import { LostConnection } from './lost-connection';

/** What the app does when a server doesn't accept the token that a request carried. */
export const ON_UNAUTHORIZED = new InjectionToken<(token: string | undefined) => unknown>('ON_UNAUTHORIZED');

export interface HttpRequestOptions {
  method?: string;
  headers?: Record<string, string>;
  body?: string;
  /** For files, which the browser may keep. */
  cache?: RequestCache;
  /** Whether it goes without the phone's token. */
  isAnonymous?: boolean;
}

/** Milliseconds until an answer counts as lost: on a line that has died unnoticed, none would ever come. */
const patience = { question: 60_000, order: 120_000 };

/** The one way of all API calls: stamps each request, opens the platform's envelope, notices an expired session. */
@Injectable({ providedIn: 'root' })
export class AbpIonicHttp {
  private readonly storage = inject(LocalStorageUtilsService);
  private readonly credentials = inject(Credentials);
  private readonly onUnauthorized = inject(ON_UNAUTHORIZED);

  get(url: string, options: HttpRequestOptions = {}): Observable<HttpReply> {
    return this.request(url, { ...options, method: 'GET' });
  }

  /** Gives one answer or fails: with the server's error object, with an `HttpReply` that has none, or with `LostConnection`. */
  request(url: string, options: HttpRequestOptions = {}): Observable<HttpReply> {
    // Only a question may be broken off: an order that has left must arrive, whoever still listens.
    const isQuestion = (options.method ?? 'GET') === 'GET';
    const answer = new Observable<HttpReply>(subscriber => {
      const leaving = new AbortController();
      this.send(url, options, leaving.signal).then(
        reply => {
          subscriber.next(reply);
          subscriber.complete();
        },
        failure => subscriber.error(failure),
      );
      return () => isQuestion && leaving.abort();
    });
    const giveUp = () => throwError(() => new LostConnection('The answer took too long.'));
    return answer.pipe(timeout({ each: isQuestion ? patience.question : patience.order, with: giveUp }));
  }

  private async send(url: string, options: HttpRequestOptions, signal: AbortSignal): Promise<HttpReply> {
    const headers = this.stamped(options);
    const reply = await ask(url, { ...options, headers, signal });
    try {
      return openEnvelope(reply);
    } catch (failure) {
      if (reply.status === 401) this.onUnauthorized(headers.get('Authorization')?.replace('Bearer ', ''));
      throw failure;
    }
  }

  private stamped({ headers: given, isAnonymous }: HttpRequestOptions): Headers {
    const headers = new Headers(given);
    const setDefault = (name: string, value: string | null | undefined) => {
      if (value && !headers.has(name)) headers.set(name, value);
    };
    const culture = this.storage.getCookieValue(StorageKeys.culture);
    const token = isAnonymous ? null : this.credentials.accessToken;
    headers.append('X-Requested-With', 'XMLHttpRequest');
    if (token && !headers.get('Authorization')?.startsWith('Bearer ')) headers.append('Authorization', `Bearer ${token}`);
    setDefault('FixedCulture', culture && `c=${culture}|uic=${culture}`);
    setDefault('Accept-Language', culture);
    setDefault('Abp.TenantId', this.storage.getCookieValue(StorageKeys.tenantId));
    return headers;
  }
}
