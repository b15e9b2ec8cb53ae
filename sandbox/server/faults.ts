/** What the next answers to a path shall be like. */
export interface Fault {
  /** The end of the request's path, such as "Device/GetDevices". */
  path: string;
  /** For how many requests; 1 when left out. */
  times?: number;
  /** Milliseconds to hold the answer back. The request is carried out at once. */
  delay?: number;
  /** Holds the answer back until this is settled. */
  until?: Promise<void>;
  status?: number;
  /** The server's words for a failing `status`. */
  message?: string;
  /** Sent as it stands: a text as that text, anything else as JSON. */
  body?: unknown;
  /** In place of the operation's own result, in the envelope that belongs around it. */
  result?: unknown;
  /** Drop the connection instead of answering. The request is carried out all the same. */
  cut?: boolean;
}

export class Faults {
  private pending: (Fault & { times: number })[] = [];
  private held: (() => void)[] = [];

  add(fault: Fault) {
    this.pending.push({ ...fault, times: fault.times ?? 1 });
  }

  /** Holds answers back until the function that it gives is called: how fast a machine is then makes no difference. */
  hold(fault: Fault): () => void {
    let release!: () => void;
    this.add({ ...fault, until: new Promise(resolve => (release = resolve)) });
    this.held.push(release);
    return release;
  }

  take(path: string): Fault | undefined {
    const fault = this.pending.find(({ path: end }) => path === end || path.endsWith('/' + end.replace(/^\//, '')));
    if (fault && --fault.times <= 0) this.pending.splice(this.pending.indexOf(fault), 1);
    return fault;
  }

  clear() {
    this.pending = [];
    for (const release of this.held.splice(0)) release();
  }
}
