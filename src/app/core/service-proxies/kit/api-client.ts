import { inject } from '@angular/core';
import { catchError, map, Observable, throwError } from 'rxjs';
import { AbpIonicHttp } from '../../../../abp/http/abp-ionic-http';
import { unexpectedErrorMessage } from '../../../../abp/http/envelope';
import { HttpReply } from '../../../../abp/http/http-reply';
import { LostConnection } from '../../../../abp/http/lost-connection';
import { Field, RecordType } from './field';
import { Query, queryOf, queryText } from './request';
import { SwaggerException } from './swagger-exception';

/** What an operation gives: a record, one of the field kinds (`number`, `list(() => DeviceDto)`, …), or nothing when left out. */
export type Reply<T> = RecordType<T> | Field<T>;

/**
 * The frame of every API operation. Address and body are fixed when the operation is called; it is sent when someone
 * listens, once for each listener. It gives one value, null where the server answered with none.
 */
export abstract class ApiClient {
  protected readonly http = inject(AbpIonicHttp);
  private readonly isAnonymous: boolean = false;

  protected constructor(
    private readonly baseUrl: string | null | undefined,
    private readonly prefix: string,
  ) {}

  /** For what is asked before sign-in, when the phone may still hold the token of somebody else: `this.anonymous.post(…)`. */
  protected get anonymous(): this {
    return Object.create(this, { isAnonymous: { value: true } });
  }

  protected get<T = null>(path: string, query?: Query, reply?: Reply<T>) {
    return this.call('GET', path, query, undefined, reply);
  }

  /** A whole operation that takes many values: its caller names them in an object. */
  protected getBy<V extends Query, T = null>(path: string, fields: { [K in keyof V]: Field<V[K]> }, reply?: Reply<T>) {
    return (values: Partial<V> = {}) => this.get(path, queryOf(fields, values), reply);
  }

  protected post<T = null>(path: string, body?: unknown, reply?: Reply<T>, query?: Query) {
    return this.call('POST', path, query, body, reply);
  }

  protected put<T = null>(path: string, body?: unknown, reply?: Reply<T>, query?: Query) {
    return this.call('PUT', path, query, body, reply);
  }

  protected patch<T = null>(path: string, body?: unknown, reply?: Reply<T>, query?: Query) {
    return this.call('PATCH', path, query, body, reply);
  }

  protected delete<T = null>(path: string, query?: Query, reply?: Reply<T>, body?: unknown) {
    return this.call('DELETE', path, query, body, reply);
  }

  private call<T>(method: string, path: string, query: Query = {}, body: unknown, reply?: Reply<T>): Observable<T | null> {
    const headers: Record<string, string> = { 'Content-Type': 'application/json' };
    if (reply) headers['Accept'] = 'application/json';
    // A path that begins with a slash lies outside the family's own prefix.
    const url = (this.baseUrl ?? '') + (path.startsWith('/') ? path : this.prefix + path) + queryText(query);
    const read = (answer: HttpReply) => this.read(answer, reply);
    return this.http.request(url, { method, headers, body: JSON.stringify(body), isAnonymous: this.isAnonymous }).pipe(
      map(read),
      catchError(failure => throwError(() => (failure instanceof HttpReply ? this.failure(failure) : failure))),
    );
  }

  private read<T>(answer: HttpReply, reply?: Reply<T>): T | null {
    if (answer.status === 204) return null;
    if (answer.status !== 200) throw this.failure(answer);
    if (!reply) {
      // A network that wants people to sign in answers in the server's place, and the order has gone no further.
      const isPage = answer.text.trim() && answer.headers.get('Content-Type')?.includes('text/html');
      if (isPage) throw new LostConnection('A page came in place of an answer.', false);
      return null;
    }
    const data = this.content(answer);
    return 'fromJS' in reply ? reply.fromJS(data) : (reply.read(data) ?? null);
  }

  /** What a good answer holds: JSON, unless the client's operations say otherwise. */
  protected content(answer: HttpReply): unknown {
    return answer.data;
  }

  /** What a call fails with when the server's answer is neither a value nor the platform's own error. */
  protected failure(answer: HttpReply): unknown {
    return new SwaggerException(unexpectedErrorMessage, answer.status, answer.text, answer.headers);
  }
}
