import { Observable, Subscription } from 'rxjs';

/** Writes that a machine must get, kept until the line has taken them. They outlive the screen that owes them. */
export class OwedWrites {
  private readonly owed = new Map<string, () => Observable<boolean>>();
  private waiting?: Subscription;

  constructor(private readonly connected: Observable<unknown>) {}

  /** A newer write to the same place takes the older one's. */
  add(place: string, write: () => Observable<boolean>): void {
    this.owed.set(place, write);
    this.send(place, write);
  }

  private send(place: string, write: () => Observable<boolean>): void {
    write().subscribe(isSent => {
      if (isSent) this.settle(place, write);
      else this.waiting ??= this.connected.subscribe(() => this.owed.forEach((next, nextPlace) => this.send(nextPlace, next)));
    });
  }

  private settle(place: string, write: () => Observable<boolean>): void {
    if (this.owed.get(place) === write) this.owed.delete(place);
    if (this.owed.size) return;
    this.waiting?.unsubscribe();
    this.waiting = undefined;
  }
}
