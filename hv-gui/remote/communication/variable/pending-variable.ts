import { Observable, ReplaySubject } from 'rxjs';
import { VariableValue } from '../../../communication/variable/variable-records';
import { WriteOutcome } from '../../../communication/variable/write-outcome';
import { writeBit } from '../../../elements/shared/read-bit';
import { isSameValue } from '../../../utils/same-value';

type Value = VariableValue['value'];

/** What becomes of a write; `missed` by a machine that was offline when the server took it. */
export type Fate = WriteOutcome | 'missed';

export interface Write {
  variableName: string;
  value: number | string;
  /** The one bit that is written; absent for the whole variable. */
  index?: number;
}

/** How long a machine may take to show what it has been given, in milliseconds. */
const longestWay = 5000;

/** How long a machine that is heard again may take to show what it was given when the line went. */
const longestDoubt = 30_000;

/** What becomes of a variable's value when a write arrives. */
function changed(value: Value, { index, value: written }: Write): Value {
  return index === undefined ? written : writeBit(value, index, Number(written));
}

/** Whether a variable with that value has what is written, or has had it already. */
export function holds(value: Value, write: Write): boolean {
  return isSameValue(changed(value, write), value);
}

/** Whether something of the older write is undone by the newer one. */
export function contradicts(newer: Write, older: Write): boolean {
  return newer.variableName === older.variableName && !holds(changed(changed(0, older), newer), older);
}

class PendingWrite {
  readonly outcome = new ReplaySubject<Fate>(1);
  /** The machine has shown its value. */
  isShown = false;
  /** When the write is given up, by a clock that can't be set. */
  private end = Infinity;

  constructor(private readonly write: Write) {}

  get isBit(): boolean {
    return this.write.index !== undefined;
  }

  /** Whether nothing of the other write is left once this one has arrived. */
  covers({ write }: PendingWrite): boolean {
    return !this.isBit || this.write.index === write.index;
  }

  get isAwaited(): boolean {
    return performance.now() < this.end;
  }

  /** Leaves the machine so many milliseconds from the first call on. */
  giveTime(duration: number): void {
    this.end = Math.min(this.end, performance.now() + duration);
  }

  change(value: Value): Value {
    return changed(value, this.write);
  }

  isIn(value: Value): boolean {
    return holds(value, this.write);
  }
}

/** What is on its way to one variable of a machine. */
export class PendingVariable {
  private received: Value;
  /** Those on their way, in the order in which they went out. */
  private writes: PendingWrite[] = [];
  /** The writes whose answers were lost with the line: only the machine can still tell what became of them. */
  private doubtful: PendingWrite[] = [];

  /** What it will hold once all has arrived; nothing when nothing is on its way. */
  getExpected(): Value {
    this.writes = this.writes.filter(({ isAwaited }) => isAwaited);
    return this.writes.length ? this.values.at(-1) : undefined;
  }

  /** Whether the variable may still come to show something that the write contradicts. */
  expectsOther(write: Write): boolean {
    return this.getExpected() !== undefined && this.values.some(value => !holds(value, write));
  }

  send(write: Write, received: Value, send: () => Observable<Fate>): Observable<Fate> {
    // Of a variable that no screen follows any more, only this memory knows.
    if (this.getExpected() === undefined) this.received = received ?? this.received;
    const pending = new PendingWrite(write);
    this.writes.push(pending);
    send().subscribe(outcome => this.settle(pending, outcome));
    return pending.outcome;
  }

  receive(value: Value): void {
    this.resolveDoubts(value);
    const shown = this.takeArrived(value);
    shown.forEach(write => (write.isShown = true));
    this.received = value;
  }

  /** What it holds now, then after each of the writes. */
  private get values(): Value[] {
    const values = [this.received];
    for (const write of this.writes) values.push(write.change(values.at(-1)));
    return values;
  }

  private settle(write: PendingWrite, outcome: Fate): void {
    if (outcome === 'taken') {
      write.giveTime(longestWay);
      this.endDoubts(write);
    } else this.writes = this.writes.filter(each => each !== write);

    const isLost = outcome === 'unanswered' && !write.isShown;
    if (isLost) this.doubtful.push(write);
    write.outcome.next(outcome === 'unanswered' && !isLost ? 'taken' : outcome);
  }

  /** From now on the value tells of this write, and no longer of those before it. */
  private endDoubts(write: PendingWrite): void {
    const isOver = (each: PendingWrite) => write.covers(each);
    this.doubtful.filter(isOver).forEach(({ outcome }) => outcome.complete());
    this.doubtful = this.doubtful.filter(each => !isOver(each));
  }

  /** Values come one after the other, so one that is expected shows all the writes up to it. */
  private takeArrived(value: Value): PendingWrite[] {
    const { values } = this;
    const same = values.findIndex(expected => isSameValue(expected, value));
    const arrived = same < 0 ? findNearest(values.map(Number), Number(value)) : same;
    if (arrived >= 0) return this.writes.splice(0, arrived);

    // Somebody else has written the variable, or other bits of it have changed: only single bits may still be on their way.
    this.writes = this.writes.filter(({ isBit }) => isBit);
    const missing = this.writes.findIndex(write => !write.isIn(value));
    return this.writes.splice(0, missing < 0 ? this.writes.length : missing);
  }

  private resolveDoubts(value: Value): void {
    const writes = this.doubtful.filter(({ isAwaited }) => isAwaited);
    // A write that shows has had those before it arrive, too. Only a value that hasn't changed doesn't tell of them.
    const last = isSameValue(this.received, value) ? -1 : writes.findLastIndex(write => write.isIn(value));
    const isProven = (write: PendingWrite, index: number) => index <= last || write.isIn(value);
    this.doubtful = writes.filter((write, index) => !isProven(write, index));
    this.doubtful.forEach(write => write.giveTime(longestDoubt));
    writes.filter(isProven).forEach(({ outcome }) => outcome.next('taken'));
  }
}

/** Which of the expected numbers a machine means that rounds them, or whose value moves a little by itself. None for somebody else's. */
function findNearest(expected: number[], received: number): number {
  const distances = expected.map(number => Math.abs(number - received));
  const nearest = distances.indexOf(Math.min(...distances));
  const steps = [nearest - 1, nearest + 1].flatMap(next => (next in expected ? Math.abs(expected[next] - expected[nearest]) : []));
  const little = Math.max(...expected.map(Math.abs)) / 20;
  return distances[nearest] < Math.min(little, ...steps.map(step => step / 2)) ? nearest : -1;
}
