import { ask } from './ask';
import { openEnvelope } from './envelope';
import { HttpReply } from './http-reply';
import { LostConnection } from './lost-connection';

/** The headers of direct requests that must reach the server itself. */
export const uncached = {
  'X-Requested-With': 'XMLHttpRequest',
  'Content-Type': 'application/json',
  Pragma: 'no-cache',
  'Cache-Control': 'no-cache',
  Expires: 'Sat, 01 Jan 2000 00:00:00 GMT',
};

/**
 * A request with no headers but its own, for what is asked before anybody has signed in or beyond the tenant in force. After
 * `patience`, in milliseconds, its answer counts as lost.
 */
export async function directReply(url: string, request: RequestInit = {}, patience = 15_000): Promise<HttpReply> {
  const limit = new AbortController();
  const timer = setTimeout(() => limit.abort(), patience);
  try {
    return await ask(url, { ...request, signal: limit.signal });
  } catch (failure) {
    throw limit.signal.aborted ? new LostConnection('The answer took too long.', true, true) : failure;
  } finally {
    clearTimeout(timer);
  }
}

/** The same for who only wants the result that the platform's envelope holds, else the answer's JSON. A 401 is a failure like any other. */
export async function directRequest(url: string, request?: RequestInit): Promise<unknown> {
  return openEnvelope(await directReply(url, request)).data;
}
