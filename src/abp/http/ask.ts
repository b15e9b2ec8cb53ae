import { HttpReply } from './http-reply';
import { LostConnection } from './lost-connection';

/** Sends a request and waits for the whole answer, whatever it says. */
export async function ask(url: string, request: RequestInit): Promise<HttpReply> {
  // Only of a request made without any line it is sure that it has gone nowhere.
  const mayArrive = globalThis.navigator?.onLine !== false;
  try {
    // With its cache, the browser holds a question back while another one to the same address waits. Without it, it also forgets
    // that the server lets the app ask, and checks that before each request. What has a body is never held back.
    const cache = request.body ? 'default' : 'no-store';
    const response = await fetch(url, { cache, ...request });
    return new HttpReply(url, response.status, response.headers, await response.text());
  } catch (reason) {
    // What browsers throw here is told from a fault of our own by nothing but the place.
    throw new LostConnection(String(reason), mayArrive);
  }
}
