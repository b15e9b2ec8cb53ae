import { interval, merge, Observable, ReplaySubject, Subscription } from 'rxjs';
import { WriteOutcome } from '../../../communication/variable/write-outcome';

interface OwedWrite {
  write: () => Observable<WriteOutcome>;
  outcome: ReplaySubject<WriteOutcome>;
  isUnderWay?: boolean;
}

/** How long a server that has refused one is left alone, in milliseconds: it may have lost the machine for a moment. */
const pause = 5000;

/** Writes that a machine must get, kept until they are taken. They outlive the screen that owes them. */
export class OwedWrites {
  private readonly owed = new Map<string, OwedWrite>();
  private waiting?: Subscription;

  constructor(private readonly connected: Observable<unknown>) {}

  /** Yields what becomes of each attempt. A newer write to the same place takes the older one's, which then yields nothing more. */
  add(place: string, write: () => Observable<WriteOutcome>): Observable<WriteOutcome> {
    const debt = { write, outcome: new ReplaySubject<WriteOutcome>(1) };
    this.owed.set(place, debt);
    this.send(place, debt);
    return debt.outcome;
  }

  has(place: string): boolean {
    return this.owed.has(place);
  }

  private sendAll(): void {
    this.owed.forEach((debt, place) => debt.isUnderWay || this.send(place, debt));
  }

  private send(place: string, debt: OwedWrite): void {
    debt.isUnderWay = true;
    debt.write().subscribe(outcome => {
      debt.isUnderWay = false;
      debt.outcome.next(outcome);
      if (outcome === 'taken') this.settle(place, debt);
      else this.waiting ??= merge(this.connected, interval(pause)).subscribe(() => this.sendAll());
    });
  }

  private settle(place: string, debt: OwedWrite): void {
    debt.outcome.complete();
    if (this.owed.get(place) === debt) this.owed.delete(place);
    if (this.owed.size) return;
    this.waiting?.unsubscribe();
    this.waiting = undefined;
  }
}
