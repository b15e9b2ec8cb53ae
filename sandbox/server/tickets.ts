import { ticketRoutes } from '../routes';
import { Answer, Refusal } from './answer';
import { callOf, tokenOf } from './call';
import type { Sandbox } from './sandbox';
import type { Request, Service } from './server';

/** The ticket service: plain JSON without an envelope, and values in its paths. */
export class TicketService implements Service {
  private readonly patterns = Object.keys(ticketRoutes).map(name => {
    const [method, path] = name.split(' ');
    return { name, method, path: new RegExp(`^/${path.replace(/\{(\w+)\}/g, '(?<$1>[^/]+)')}$`) };
  });

  constructor(private readonly sandbox: Sandbox) {}

  async answer(request: Request): Promise<Answer> {
    const { method, url } = request;
    const found = this.patterns.find(pattern => pattern.method === method && pattern.path.test(url.pathname));
    if (!found) {
      console.warn(`The sandbox has no ${method} ${url.pathname}.`);
      throw new Refusal(`The sandbox has no ${method} ${url.pathname}.`, 'It can be added under sandbox/routes/.', 404);
    }
    const user = this.sandbox.userOf(tokenOf(request));
    if (!user) throw new Refusal('Sign in first.', undefined, 401);
    const places = Object.entries(found.path.exec(url.pathname)?.groups ?? {}).map(([key, value]) => [key, decodeURIComponent(value)]);
    return this.wrap(await ticketRoutes[found.name]({ ...callOf(this.sandbox, request, Object.fromEntries(places)), user }));
  }

  wrap(result: unknown): Answer {
    if (result instanceof Answer) return result;
    return result === undefined ? new Answer('', undefined, 204) : Answer.json(result);
  }

  refuse({ message, details, status }: Refusal): Answer {
    return Answer.json({ error: { code: null, message, details: details ?? null, data: {}, validationErrors: null } }, status);
  }
}
