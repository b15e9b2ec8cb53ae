import { HttpReply } from './http-reply';
import { LostConnection } from './lost-connection';

/**
 * Sends a request and waits for the whole answer, whatever it says. The browser's cache is left out unless asked for: it would
 * hold a question back for as long as another one to the same address waits. Not for what has a body, which no cache answers:
 * without one the browser also forgets each time that the server lets the app ask, and asks it that first.
 */
export async function ask(url: string, request: RequestInit): Promise<HttpReply> {
  try {
    const response = await fetch(url, { cache: request.body ? 'default' : 'no-store', ...request });
    return new HttpReply(url, response.status, response.headers, await response.text());
  } catch (reason) {
    // What browsers throw here is told from a fault of our own by nothing but the place.
    throw new LostConnection(String(reason));
  }
}
