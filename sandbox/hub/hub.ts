import { randomUUID } from 'node:crypto';
import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { WebSocketServer } from 'ws';
import type { Changes } from '../data/changes';
import type { World } from '../data/world';
import { Answer, Refusal } from '../server/answer';
import type { Sandbox } from '../server/sandbox';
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

/** The real-time hub of the platform. */
export class Hub {
  private isRefusing = false;
  private delay = 0;
  private readonly server = new WebSocketServer({ noServer: true });
  private readonly lines = new Map<HubConnection, HubSession>();
  private readonly reports = setInterval(() => this.lines.forEach(session => session.reportAll()), 1000);

  constructor(private readonly sandbox: Sandbox) {}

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
    if (!this.sandbox.userOf(token)) throw new Refusal('The encrypted token is not valid.', { status: 401 });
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
    const user = this.sandbox.userOf(searchParams.get(tokenKey));
    if (pathname !== hubPath || !user || this.isRefusing) {
      socket.end(`HTTP/1.1 ${user ? '503 Service Unavailable' : '401 Unauthorized'}\r\nConnection: close\r\n\r\n`);
      return;
    }
    this.server.handleUpgrade(request, socket, head, client => {
      const answer = (method: string, args: unknown[]) => {
        this.sandbox.journal.add({ kind: 'hub', method, arguments: args, user: user.userName });
        session.call(method, args);
      };
      const line = new HubConnection(client, answer, () => this.delay);
      const session = new HubSession(user.userName, this.sandbox.world, (event, ...args) => line.push(event, ...args));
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
