import { AsyncSubject, Observable, Subscription } from 'rxjs';

interface OwedWrite {
  write: () => Observable<boolean>;
  sent: AsyncSubject<true>;
}

/** Writes that a machine must get, kept until the line has taken them. They outlive the screen that owes them. */
export class OwedWrites {
  private readonly owed = new Map<string, OwedWrite>();
  private waiting?: Subscription;

  constructor(private readonly connected: Observable<unknown>) {}

  /** Yields once the write is sent. A newer write to the same place takes the older one's, which then yields nothing. */
  add(place: string, write: () => Observable<boolean>): Observable<true> {
    const debt = { write, sent: new AsyncSubject<true>() };
    this.owed.set(place, debt);
    this.send(place, debt);
    return debt.sent;
  }

  private send(place: string, debt: OwedWrite): void {
    debt.write().subscribe(isSent => {
      if (isSent) this.settle(place, debt);
      else this.waiting ??= this.connected.subscribe(() => this.owed.forEach((next, nextPlace) => this.send(nextPlace, next)));
    });
  }

  private settle(place: string, debt: OwedWrite): void {
    debt.sent.next(true);
    debt.sent.complete();
    if (this.owed.get(place) === debt) this.owed.delete(place);
    if (this.owed.size) return;
    this.waiting?.unsubscribe();
    this.waiting = undefined;
  }
}
