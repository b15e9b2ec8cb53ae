import { Answer } from '../answer';
import { Hub } from '../hub/hub';
import { SignIns } from '../data/users';
import { World, type WorldOptions } from '../data/world';
import { controls } from './controls';
import { Faults } from './faults';
import { Journal } from './journal';
import { PlatformService } from './platform';
import { listen, portOf, type Request } from './server';
import { TicketService } from './tickets';

export interface SandboxOptions extends Partial<WorldOptions> {
  /** A port that is left out is any free one. */
  platformPort?: number;
  ticketPort?: number;
  /** Where to listen. Other machines, such as a phone, only get through when this names an address that they reach. */
  host?: string;
}

/** What both servers share: the world, who is signed in, and what tests asked for. */
export class Sandbox {
  readonly journal = new Journal();
  readonly faults = new Faults();
  readonly signIns = new SignIns();
  readonly hub = new Hub(this);
  world: World;

  constructor(private readonly worldOptions: WorldOptions) {
    this.world = new World(worldOptions);
    this.hub.follow(this.world);
  }

  /** Makes everything as it was at the start, but for who is signed in. */
  reset(options: Partial<WorldOptions> = {}) {
    this.world.end();
    this.world = new World({ ...this.worldOptions, ...options });
    this.hub.follow(this.world);
    this.hub.disturb({ cut: true, refuse: false, delay: 0 });
    this.faults.clear();
    this.journal.clear();
  }

  userOf(token: string | null | undefined) {
    return this.world.users.byName(this.signIns.userName(token));
  }

  control({ method, url, content }: Request): Answer | undefined {
    if (!url.pathname.startsWith('/sandbox/')) return undefined;
    const control = controls[`${method} ${url.pathname.slice('/sandbox/'.length)}`];
    if (!control) return Answer.json({ error: `There is no control ${method} ${url.pathname}.`, controls: Object.keys(controls) }, 404);
    try {
      const input = content.length ? JSON.parse(content.toString()) : {};
      const results = [input].flat().map(each => control(this, each as never) ?? {});
      return Answer.json(Array.isArray(input) ? results : results[0]);
    } catch (error) {
      return Answer.json({ error: String(error) }, 400);
    }
  }
}

/** Starts the platform and the ticket service in this process. */
export async function startSandbox({ platformPort = 0, ticketPort = 0, host = 'localhost', ...options }: SandboxOptions = {}) {
  const sandbox = new Sandbox({ devices: 240, drift: false, ...options });
  const platform = await listen(sandbox, new PlatformService(sandbox), platformPort, host);
  platform.on('upgrade', (request, socket, head) => sandbox.hub.upgrade(request, socket, head));
  const tickets = await listen(sandbox, new TicketService(sandbox), ticketPort, host);
  const ports = { platformPort: portOf(platform), ticketPort: portOf(tickets) };
  return {
    ...ports,
    /** The tenant domain to type. */
    domain: `localhost:${ports.platformPort}`,
    platformUrl: `http://localhost:${ports.platformPort}`,
    ticketUrl: `http://localhost:${ports.ticketPort}`,
    sandbox,
    async stop() {
      sandbox.world.end();
      sandbox.hub.stop();
      for (const server of [platform, tickets]) {
        server.closeAllConnections();
        await new Promise(resolve => server.close(resolve));
      }
    },
  };
}
