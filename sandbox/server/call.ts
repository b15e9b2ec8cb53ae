/*
 * Turns a received request into the `Call` that route handlers work with, and reads the token from
 * its header. Body and form are functions, so the content is parsed only when a handler asks for
 * it.
 */
import { Refusal } from '../answer';
import { Query } from '../routes/kit/query';
import type { Call } from '../routes/kit/route';
import type { Sandbox } from './sandbox';
import type { Request } from './server';

export function callOf(sandbox: Sandbox, request: Request, path: Record<string, string> = {}): Call {
  const { url, headers, content } = request;
  return {
    world: sandbox.world,
    signIns: sandbox.signIns,
    query: new Query(url.searchParams),
    host: url.host,
    path,
    body<T>() {
      try {
        // An empty body counts as an empty object, so handlers can destructure it at once.
        return (content.length ? JSON.parse(content.toString()) : {}) as T;
      } catch {
        throw new Refusal('The body is no JSON.', { status: 400 });
      }
    },
    // `Response` does the multipart parsing; it needs the original content type because the
    // boundary between parts is named there.
    form: () => new Response(new Uint8Array(content), { headers: { 'Content-Type': headers['content-type'] ?? '' } }).formData(),
  };
}

export function tokenOf({ headers }: Request) {
  // A missing header gives undefined, and one without the "Bearer " prefix comes back unchanged.
  return headers.authorization?.replace(/^Bearer /, '');
}
