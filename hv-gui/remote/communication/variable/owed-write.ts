import { interval, Observable, ReplaySubject, startWith, Subject, Subscription, switchMap, take } from 'rxjs';
import { VariableValue } from '../../../communication/variable/variable-records';
import { WriteOutcome } from '../../../communication/variable/write-outcome';
import { RemoteVariableProtocol } from '../../remote-protocols';
import { contradicts, holds, Write } from './pending-variable';
import type { PendingWrites } from './pending-writes';

/** How long a server and a machine are left alone with a write, in milliseconds. */
const pause = 5000;

/** Later, a stop would only end what somebody else has begun. */
const longestDebt = 300_000;

/** A write that a machine must get, until it has shown it: a server also takes what then never arrives. */
export class OwedWrite {
  /** What becomes of each attempt, up to the first that is taken. */
  readonly outcome = new ReplaySubject<WriteOutcome>(1);
  /** Ends with the debt. */
  readonly watching = new Subscription();
  /** By the phone's clock, which goes on while it sleeps. */
  private readonly since = Date.now();
  private readonly answered = new Subject<void>();
  /** What has become of the last attempt; nothing while it is under way. */
  private last?: WriteOutcome;
  /** Whether a machine that shows something else has missed it. One that may just have got it needs a while. */
  private isMissed = false;
  /** How many newer writes that say something else may still turn out never to have left the phone. */
  private rivals = 0;

  constructor(
    private readonly write: Write,
    private readonly protocol: RemoteVariableProtocol,
    private readonly attempt: () => Observable<WriteOutcome>,
    private readonly memory: Pick<PendingWrites, 'expectsOther' | 'isLost'>,
  ) {
    this.watching.add(protocol.connected.subscribe(() => this.renew()));
    const pauses = this.answered.pipe(
      startWith(undefined),
      switchMap(() => interval(pause)),
    );
    this.watching.add(
      pauses.subscribe(() => {
        this.isMissed = !!this.last;
        this.renew();
      }),
    );
  }

  isTo(variableName: string): boolean {
    return variableName === this.write.variableName;
  }

  send(): void {
    if (this.rivals || this.isTooOld()) return;
    this.last = undefined;
    this.isMissed = false;
    this.attempt().subscribe(outcome => {
      this.last = outcome;
      this.isMissed = outcome === 'unsent' || outcome === 'unanswered';
      this.outcome.next(outcome);
      if (outcome === 'taken') this.outcome.complete();
      this.answered.next();
    });
  }

  /** Has the host tell how the variable stands, and what becomes of it. The end of any screen that follows it also ends that. */
  ask(): void {
    this.protocol.subscribeVariableStates([this.write.variableName]);
    this.protocol.tryOpenVariables([this.write.variableName], '');
  }

  receive({ variableName, value }: VariableValue): void {
    if (!this.isTo(variableName)) return;
    if (!holds(value, this.write)) {
      if (this.isMissed) this.send();
      // A machine that has yet to show the 1 of a short press still shows the 0 from before it.
    } else if (!this.memory.expectsOther(this.write)) this.watching.unsubscribe();
  }

  /** A newer write that says something else takes its place, unless that one never leaves the phone. */
  giveWay(newer: Write, outcome: Observable<WriteOutcome>): void {
    if (!contradicts(newer, this.write)) return;
    this.rivals++;
    outcome.pipe(take(1)).subscribe(outcome => {
      if (outcome === 'unsent') this.rivals--;
      else this.watching.unsubscribe();
    });
  }

  /** What hasn't been taken goes out again, but not to a machine that is offline. Of the rest, the machine's value tells. */
  private renew(): void {
    if (this.isTooOld()) return;
    if (this.last && this.last !== 'taken' && !this.memory.isLost(this.write.variableName)) this.send();
    this.ask();
  }

  /** Asked each time, as timers stand still while a phone sleeps. */
  private isTooOld(): boolean {
    const isTooOld = Date.now() - this.since >= longestDebt;
    if (isTooOld) this.watching.unsubscribe();
    return isTooOld;
  }
}
