import { ask } from './ask';
import { openEnvelope } from './envelope';
import { HttpReply } from './http-reply';

/** The headers of direct requests that must reach the server itself. */
export const uncached = {
  'X-Requested-With': 'XMLHttpRequest',
  'Content-Type': 'application/json',
  Pragma: 'no-cache',
  'Cache-Control': 'no-cache',
  Expires: 'Sat, 01 Jan 2000 00:00:00 GMT',
};

/** Milliseconds until an answer counts as lost, unless the request sets a limit of its own. */
const patience = 15_000;

/** A request with no headers but its own, for what is asked before anybody has signed in or beyond the tenant in force. */
export function directReply(url: string, request: RequestInit = {}): Promise<HttpReply> {
  return ask(url, { signal: AbortSignal.timeout(patience), ...request });
}

/** The same for who only wants the result that the platform's envelope holds, else the answer's JSON. A 401 is a failure like any other. */
export async function directRequest(url: string, request?: RequestInit): Promise<unknown> {
  return openEnvelope(await directReply(url, request)).data;
}
