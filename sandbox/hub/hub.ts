import { randomUUID } from 'node:crypto';
import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { WebSocketServer } from 'ws';
import { Answer, Refusal } from '../answer';
import type { Changes } from '../data/changes';
import type { User } from '../data/users';
import type { World } from '../data/world';
import { HubConnection } from './connection';
import { HubSession } from './session';

export const hubPath = '/signalr-hub';
export const tokenKey = 'enc_auth_token';

export interface HubFault {
  /** Drop every line. */
  cut?: boolean;
  /** Leave every line open and say nothing on it any more. */
  mute?: boolean;
  /** Turn new connections away, until told otherwise. */
  refuse?: boolean;
  /** Milliseconds that everything takes to a client, answers as well as news, until told otherwise. */
  delay?: number;
}

export interface HubCall {
  kind: 'hub';
  method: string;
  arguments: unknown[];
  user: string;
}

/** What the hub knows of the platform that it belongs to. */
interface Platform {
  world: World;
  journal: { add(call: HubCall): void };
  userOf(token: string | null): User | undefined;
}

/** The real-time hub of the platform. */
export class Hub {
  private isRefusing = false;
  private delay = 0;
  private readonly server = new WebSocketServer({ noServer: true });
  private readonly lines = new Map<HubConnection, HubSession>();
  private readonly reports = setInterval(() => this.lines.forEach(session => session.reportAll()), 1000);

  constructor(private readonly platform: Platform) {}

  /** Tells the lines what happens in the world. */
  follow({ feed }: World) {
    const follow = <K extends keyof Changes>(kind: K) =>
      feed.on(kind, change => this.lines.forEach(session => session.hears[kind](change)));
    follow('alarm');
    follow('connection');
    follow('event');
    follow('reach');
    follow('source');
    follow('value');
  }

  /** Tells a client over which transports it may connect. */
  negotiate(token: string | null) {
    if (!this.platform.userOf(token)) throw new Refusal('The encrypted token is not valid.', { status: 401 });
    if (this.isRefusing) throw new Refusal('The hub turns everybody away.', { status: 503 });
    const id = randomUUID();
    return Answer.json({
      negotiateVersion: 1,
      connectionId: id,
      connectionToken: id,
      availableTransports: [{ transport: 'WebSockets', transferFormats: ['Text'] }],
    });
  }

  upgrade(request: IncomingMessage, socket: Duplex, head: Buffer) {
    socket.on('error', () => socket.destroy());
    const { pathname, searchParams } = new URL(request.url ?? '/', 'http://localhost');
    const user = this.platform.userOf(searchParams.get(tokenKey));
    if (pathname !== hubPath || !user || this.isRefusing) {
      socket.end(`HTTP/1.1 ${user ? '503 Service Unavailable' : '401 Unauthorized'}\r\nConnection: close\r\n\r\n`);
      return;
    }
    this.server.handleUpgrade(request, socket, head, client => {
      const answer = (method: string, args: unknown[]) => {
        this.platform.journal.add({ kind: 'hub', method, arguments: args, user: user.userName });
        session.call(method, args);
      };
      const line = new HubConnection(client, answer, () => this.delay);
      const session = new HubSession(user.userName, this.platform.world, (event, ...args) => line.push(event, ...args));
      this.lines.set(line, session);
      client.on('close', () => this.lines.delete(line));
    });
  }

  disturb({ cut, mute, refuse, delay }: HubFault) {
    this.isRefusing = refuse ?? this.isRefusing;
    this.delay = delay ?? this.delay;
    for (const line of this.lines.keys()) {
      if (cut) line.cut();
      if (mute) line.mute();
    }
  }

  stop() {
    clearInterval(this.reports);
    this.disturb({ cut: true });
  }
}
