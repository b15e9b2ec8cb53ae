import { Observable, Subscriber } from 'rxjs';

/** The calls of one turn, gathered into one that goes out in the next. */
class Batch {
  private names?: string[];

  constructor(private readonly send: (names: string[], appId: string) => void) {}

  add(names: string[], appId: string): void {
    if (!names.length) return;
    if (!this.names) {
      this.names = [];
      setTimeout(() => {
        const batch = this.names ?? [];
        this.names = undefined;
        this.send(batch, appId);
      });
    }
    this.names.push(...names);
  }

  has(name: string): boolean {
    return !!this.names?.includes(name);
  }
}

/** Turns the many observers of a variable into one subscription at the host, and keeps the last report for those who come later. */
export class VariableTopic<T extends { variableName: string }> {
  /** Who observes each name, and under which app id. */
  private readonly observers = new Map<string, Map<Subscriber<T[]>, string>>();
  private readonly cache = new Map<string, T>();
  /** What it held when the line was last back. */
  private oldReports = new Map<string, T>();
  private readonly toOpen: Batch;
  private readonly toClose: Batch;

  constructor(
    private readonly open: (names: string[], appId: string) => void,
    close: (names: string[], appId: string) => void,
  ) {
    this.toOpen = new Batch(open);
    this.toClose = new Batch((names, appId) => {
      close(names, appId);
      // Whoever has come back to a name in the same turn may have opened it just before this, in a batch that was begun earlier.
      this.toOpen.add(
        names.filter(name => this.observers.has(name) && !this.toOpen.has(name)),
        appId,
      );
    });
  }

  get names(): string[] {
    return [...this.observers.keys()];
  }

  /** The last report of a name since somebody observes it. An older one would say nothing about the machine. */
  getLast(name: string): T | undefined {
    return this.cache.get(name);
  }

  /** Whether a name has been reported since the line is back. */
  isRenewed(name: string): boolean {
    return this.cache.get(name) !== this.oldReports.get(name);
  }

  watch(variableNames: string[], appId = ''): Observable<T[]> {
    return new Observable(observer => {
      const names = [...new Set(variableNames.filter(Boolean))];
      this.toOpen.add(
        names.filter(name => this.add(name, appId, observer)),
        appId,
      );
      return () =>
        this.toClose.add(
          names.filter(name => this.remove(name, observer)),
          appId,
        );
    });
  }

  push(reports: T[]): void {
    for (const report of reports) {
      const observers = this.observers.get(report.variableName);
      if (!observers) continue;
      this.cache.set(report.variableName, report);
      // A copy: who comes during the delivery waits for the next report, who leaves gets nothing more.
      for (const observer of [...observers.keys()]) if (observers.has(observer)) observer.next([report]);
    }
  }

  /** The host has forgotten its subscribers: asks again for all that is observed, once for each app id. */
  renew(): void {
    this.oldReports = new Map(this.cache);
    const namesByAppId = new Map<string, Set<string>>();
    this.observers.forEach((observers, name) =>
      observers.forEach(appId => namesByAppId.set(appId, (namesByAppId.get(appId) ?? new Set()).add(name))),
    );
    namesByAppId.forEach((names, appId) => this.open([...names], appId));
  }

  /** Whether the name is new to the host. */
  private add(name: string, appId: string, observer: Subscriber<T[]>): boolean {
    const observers = this.observers.get(name);
    const last = this.getLast(name);
    if (last) observer.next([last]);
    if (observers) observers.set(observer, appId);
    else this.observers.set(name, new Map([[observer, appId]]));
    return !observers;
  }

  /** Whether nobody observes the name any more. */
  private remove(name: string, observer: Subscriber<T[]>): boolean {
    const observers = this.observers.get(name);
    if (!observers?.delete(observer) || observers.size) return false;
    this.cache.delete(name);
    return this.observers.delete(name);
  }
}
