import { HttpReply } from './http-reply';

export const unexpectedErrorMessage = 'An unexpected server error occurred.';

interface Envelope {
  success?: unknown;
  result?: unknown;
  error?: unknown;
}

/**
 * The platform's envelope around an answer, or null for an answer without one.
 * A failed answer that can't be parsed has none either: its status says enough. A successful one must not pass for empty.
 */
function envelopeOf(reply: HttpReply): Envelope | null {
  const type = reply.headers.get('Content-Type');
  if (!type?.includes('application/json')) {
    console.warn(type ? `Content-Type is not application/json: ${type}` : 'Content-Type is not sent!');
    return null;
  }
  try {
    const data = reply.data as (Envelope & { __abp?: unknown }) | null;
    return data && typeof data === 'object' && data.__abp ? data : null;
  } catch (failure) {
    if (reply.status >= 300) return null;
    throw failure;
  }
}

/** What callers get of an answer: its result, or a failure that always has words to show. */
export function openEnvelope(reply: HttpReply): HttpReply {
  const envelope = envelopeOf(reply);
  if (envelope?.success) return reply.unwrapped(envelope.result);
  if (envelope) throw envelope.error ?? { message: unexpectedErrorMessage };
  if (reply.status >= 300) throw reply;
  return reply;
}
