import { LostConnection } from './lost-connection';

/** A server's answer. `data` is its JSON, `text` the same as text; of an enveloped answer both are the envelope's result. */
export class HttpReply {
  constructor(
    readonly url: string,
    readonly status: number,
    readonly headers: Headers,
    private readonly body: string,
    private readonly result?: { value: unknown },
  ) {}

  /** The same answer, reduced to what its envelope holds. */
  unwrapped(value: unknown): HttpReply {
    return new HttpReply(this.url, this.status, this.headers, this.body, { value: value ?? null });
  }

  get text(): string {
    if (!this.result) return this.body;
    const { value } = this.result;
    if (typeof value === 'string') return value;
    return value === null ? '' : JSON.stringify(value);
  }

  /** Throws when the body is neither blank nor JSON: not all of it has come. */
  get data(): unknown {
    if (this.result) return this.result.value;
    try {
      return this.body.trim() ? JSON.parse(this.body) : null;
    } catch (reason) {
      throw new LostConnection(String(reason));
    }
  }
}
