/*
 * Finds the answer to one platform request by trying the places in a fixed order: the hub's
 * negotiation, the operations open to strangers, those that need a user, and last the asset files.
 * What an operation returns goes through `wrap`. A Refusal thrown on the way is turned into the
 * same envelope by `refuse`, which the server calls.
 */
import { Answer, Refusal } from '../answer';
import type { User } from '../data/users';
import { hubPath, tokenKey } from '../hub/hub';
import { openRoutes, routes } from '../routes';
import type { Call } from '../routes/kit/route';
import { callOf, tokenOf } from './call';
import type { Sandbox } from './sandbox';
import { asset, type Request, type Service } from './server';

const openTable = new Map(Object.entries<(call: Call & { user?: User }) => unknown>({ ...openRoutes }));
const table = new Map(Object.entries<(call: Call & { user: User }) => unknown>({ ...routes }));

/** The platform: its operations, which travel in an envelope, and its web assets, which don't. */
export class PlatformService implements Service {
  constructor(private readonly sandbox: Sandbox) {}

  async answer(request: Request): Promise<Answer> {
    if (request.url.pathname === `${hubPath}/negotiate`) return this.sandbox.hub.negotiate(request.url.searchParams.get(tokenKey));
    // What lies below the common prefix goes by service and operation, all else by its whole path.
    const name = request.url.pathname.replace(/^\/api\/services\/(mobile\/)?/, '');
    const user = this.sandbox.userOf(tokenOf(request));
    const call = callOf(this.sandbox, request);
    // `/api/services/mobile/Device/GetDevices` is looked up as `Device/GetDevices`, while
    // `/gallery/2/1.svg` keeps its leading slash. The open table comes first, so a name found
    // there never asks for a user.
    const open = openTable.get(name);
    if (open) return this.wrap(await open({ ...call, user }));
    const route = table.get(name);
    if (route) {
      // Checked only once the route is known, so an unknown name gives a 404 even without a token.
      if (!user) throw new Refusal('Current user did not login to the application!', { status: 401 });
      return this.wrap(await route({ ...call, user }));
    }
    const file = await asset(request.url.pathname);
    if (file) return file;
    console.warn(`The sandbox has no ${name}.`);
    throw new Refusal(`The sandbox has no ${name}.`, { details: 'It can be added under sandbox/routes/.', status: 404 });
  }

  wrap(result: unknown): Answer {
    if (result instanceof Answer) return result;
    // JSON drops undefined fields, so a route without a result sends null to keep `result` in the
    // envelope.
    return Answer.json({ result: result ?? null, targetUrl: null, success: true, error: null, unAuthorizedRequest: false, __abp: true });
  }

  refuse({ message, reason: { details, status = 500, code = 0 } }: Refusal): Answer {
    const error = { code, message, details: details ?? null, validationErrors: null };
    return Answer.json({ result: null, targetUrl: null, success: false, error, unAuthorizedRequest: status === 401, __abp: true }, status);
  }
}
