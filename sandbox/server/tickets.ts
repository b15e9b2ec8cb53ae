/*
 * Answers the ticket service's requests by method and path. The open routes and those for
 * signed-in users are turned into one table of patterns when the module loads, and each request
 * takes the first entry that fits. Only then are the user checked, the values taken from the path
 * and the route called.
 */
import { Answer, Refusal } from '../answer';
import type { User } from '../data/users';
import { openTicketRoutes, ticketRoutes } from '../routes';
import type { Call } from '../routes/kit/route';
import { callOf, tokenOf } from './call';
import type { Sandbox } from './sandbox';
import type { Request, Service } from './server';

// An address without values goes before one that has them: "ticket/file" is no ticket's id.
const table = [...entriesOf(openTicketRoutes, true), ...entriesOf(ticketRoutes)].sort((one, other) => one.values - other.values);

/**
 * `GET ticket/{id}` becomes the method `GET` and the pattern `^/api/app/ticket/(?<id>[^/]+)$`. Its
 * `values` is 2, one more than the number of places, which is enough for sorting. An address that
 * starts with a slash gets no prefix.
 */
function entriesOf(routes: object, isOpen = false) {
  return Object.entries<(call: Call & { user?: User }) => unknown>({ ...routes }).map(([name, route]) => {
    const [method, address] = name.replace(/^.*: /, '').split(' ');
    const path = address.startsWith('/') ? address : `/api/app/${address}`;
    const pattern = new RegExp(`^${path.replace(/\{(\w+)\}/g, '(?<$1>[^/]+)')}$`);
    return { route, isOpen, method, pattern, values: path.split('{').length };
  });
}

/** The ticket service: plain JSON without an envelope, and values in its paths. */
export class TicketService implements Service {
  constructor(private readonly sandbox: Sandbox) {}

  async answer(request: Request): Promise<Answer> {
    const { method, url } = request;
    const found = table.find(entry => entry.method === method && entry.pattern.test(url.pathname));
    if (!found) {
      const message = `The sandbox has no ${method} ${url.pathname}.`;
      console.warn(message);
      throw new Refusal(message, { details: 'It can be added under sandbox/routes/.', status: 404 });
    }
    const user = this.sandbox.userOf(tokenOf(request));
    if (!user && !found.isOpen) throw new Refusal('Sign in first.', { status: 401 });
    // Decoded after matching, so an encoded slash stays within its value instead of splitting the
    // path.
    const values = Object.entries(found.pattern.exec(url.pathname)?.groups ?? {}).map(([key, value]) => [key, decodeURIComponent(value)]);
    return this.wrap(await found.route({ ...callOf(this.sandbox, request, Object.fromEntries(values)), user }));
  }

  wrap(result: unknown): Answer {
    if (result instanceof Answer) return result;
    // Only undefined means no content. A route that returns null sends JSON null with a body.
    return result === undefined ? new Answer('', undefined, 204) : Answer.json(result);
  }

  refuse({ message, reason: { details, status = 500, code } }: Refusal): Answer {
    return Answer.json({ error: { code: code ?? null, message, details: details ?? null, data: {}, validationErrors: null } }, status);
  }
}
