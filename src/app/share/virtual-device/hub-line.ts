import { signal } from '@angular/core';
import type { HubConnection } from '@microsoft/signalr';
import { Subject } from 'rxjs';

const defaultPatience = {
  /** From a close or a failed start to the next attempt, in milliseconds. */
  retry: 5000,
  /** A start that hangs on a dead network would otherwise hold up every later one. */
  start: 15000,
  /** The hub speaks at least every 15 seconds; a link that stays silent for longer than this is dead. */
  silence: 30000,
};

/** What has become of an order: the hub has said yes or no, the line was down when it was given, or it went before an answer came. */
export type OrderOutcome = 'taken' | 'unsent' | 'unanswered' | 'refused';

/**
 * The one line to the hub. Once opened it is brought back for as long as the app runs, whatever took it down. Each
 * attempt has a connection of its own, so that nothing of a broken one lives on.
 */
export class HubLine {
  private readonly ups = new Subject<void>();
  private hub?: HubConnection;
  private attempt = 0;
  private timer?: ReturnType<typeof setTimeout>;

  /** Says each time that the line has come up; what was subscribed before is forgotten by then. Has no memory. */
  readonly connected = this.ups.asObservable();
  /** Says each time that the hub has turned the user away. */
  readonly refused = new Subject<void>();
  /** `isConnected`, for templates. */
  readonly isUp = signal(false);

  get isConnected(): boolean {
    return this.hub !== undefined;
  }

  /** `address` is asked at each attempt; `configure` binds the events of each new connection. */
  constructor(
    private readonly address: () => string | Promise<string>,
    private readonly configure: (hub: HubConnection) => void,
    private readonly patience = defaultPatience,
  ) {}

  /** Opens the line, or opens it anew for a user who has just signed in. */
  open(): void {
    // A phone that changes networks keeps the old link half open, which would only be noticed by its silence.
    if (!this.attempt) globalThis.addEventListener?.('online', () => this.restart(0));
    this.restart(0);
  }

  /** Runs a hub method; undefined while the line is down, when nothing is sent. */
  invoke(method: string, ...args: unknown[]): Promise<unknown> | undefined {
    return this.hub?.invoke(method, ...args);
  }

  /** Runs a hub method whose fate matters. */
  async order(method: string, ...args: unknown[]): Promise<OrderOutcome> {
    const { hub } = this;
    if (!hub) return 'unsent';
    try {
      await hub.invoke(method, ...args);
      return 'taken';
    } catch {
      // A line that broke has been given up by now.
      return hub === this.hub ? 'refused' : 'unanswered';
    }
  }

  /** For the hub's own word that it is ready again on a line that held. */
  renewed(): void {
    this.ups.next();
  }

  private restart(delay: number): void {
    const attempt = ++this.attempt;
    const broken = this.hub;
    this.hub = undefined;
    this.isUp.set(false);
    void broken?.stop();
    clearTimeout(this.timer);
    this.timer = setTimeout(() => void this.start(attempt), delay);
  }

  private async start(attempt: number): Promise<void> {
    const retry = () => attempt === this.attempt && this.restart(this.patience.retry);
    const limit = setTimeout(retry, this.patience.start);
    try {
      const { HubConnectionBuilder, LogLevel } = await import('@microsoft/signalr');
      // Below warnings the library logs the address, which holds the token.
      const hub = new HubConnectionBuilder()
        .withUrl(await this.address(), { timeout: this.patience.start })
        .configureLogging(LogLevel.Warning)
        .withServerTimeout(this.patience.silence)
        .build();
      this.configure(hub);
      hub.onclose(retry);
      await hub.start();
      if (attempt !== this.attempt) return void hub.stop();
      this.hub = hub;
      this.isUp.set(true);
      this.ups.next();
    } catch (failure) {
      // The library keeps the status in its words only.
      if (/status code '401'/i.test(String(failure))) this.refused.next();
      retry();
    } finally {
      clearTimeout(limit);
    }
  }
}
