import type { HubCall } from '../hub/hub';

export interface RequestEntry {
  kind: 'request';
  method: string;
  path: string;
  query: Record<string, string | string[]>;
  headers: Record<string, string | string[] | undefined>;
  body: unknown;
  /** Absent while the answer is outstanding and when the connection was dropped. */
  status?: number;
  /** What the sandbox has to say about it, such as an operation that it doesn't know. */
  note?: string;
}

const kept = 5000;

/** What the sandbox was asked, oldest first, for tests and for a look by hand. */
export class Journal {
  readonly entries: ((RequestEntry | HubCall) & { at: string })[] = [];

  add<T extends RequestEntry | HubCall>(entry: T): T {
    const dated = { at: new Date().toISOString(), ...entry };
    this.entries.push(dated);
    if (this.entries.length > kept) this.entries.shift();
    return dated;
  }

  /** Those to an operation, or to any path that ends so. */
  requests(path = '') {
    return this.entries.flatMap(entry => (entry.kind === 'request' && entry.path.endsWith(path) ? [entry] : []));
  }

  hubCalls(method = /^/) {
    return this.entries.flatMap(entry => (entry.kind === 'hub' && method.test(entry.method) ? [entry] : []));
  }

  clear() {
    this.entries.length = 0;
  }
}
