import { Observable } from 'rxjs';
import { VariableValue } from '../../../communication/variable/variable-records';
import { WriteOutcome } from '../../../communication/variable/write-outcome';
import { isSameValue, PendingWrite, Write } from './pending-write';

type Value = VariableValue['value'];

/** What is on its way to one variable, in the order in which it went out. */
class PendingVariable {
  private writes: PendingWrite[] = [];

  constructor(private received: Value) {}

  /** What the variable holds now, then after each of the writes. */
  get values(): Value[] {
    const values = [this.received];
    for (const write of this.writes) values.push(write.change(values.at(-1)));
    return values;
  }

  /** Whether anything still is. */
  check(): boolean {
    this.writes = this.writes.filter(({ isDue }) => isDue);
    return this.writes.length > 0;
  }

  add(write: PendingWrite): void {
    // The value will no longer tell what became of one whose answer was lost.
    const isOver = ({ isUnanswered, index }: PendingWrite) => isUnanswered && (write.index === undefined || write.index === index);
    this.writes = this.writes.filter(each => !isOver(each));
    this.writes.push(write);
  }

  receive(value: Value): void {
    const isReceived = (expected: Value) => isSameValue(expected, value);
    // Values come one after the other, but for those that were missed with the line.
    const hasGap = this.writes.some(({ isUnanswered }) => isUnanswered);
    let arrived = hasGap ? this.values.findLastIndex(isReceived) : this.values.findIndex(isReceived);
    this.received = value;
    if (arrived < 0) {
      // Somebody else has written the variable, or other bits of it have changed: only single bits may still be on their way.
      this.writes = this.writes.filter(({ index }) => index !== undefined);
      const missing = this.writes.findIndex(write => write.change(value) !== Number(value));
      arrived = missing < 0 ? this.writes.length : missing;
    }
    this.writes.splice(0, arrived).forEach(write => write.show());
    this.writes.filter(({ isUnanswered }) => isUnanswered).forEach(write => write.giveTime());
  }
}

/**
 * The one memory of what is on its way to a machine, for all of its screens and whatever writes on them. A write stays in it until the
 * machine shows its value or another one, until it fails, or until the machine has had a few seconds for it.
 */
export class PendingWrites {
  private static readonly ofMachines = new Map<number | string, PendingWrites>();
  private readonly variables = new Map<string, PendingVariable>();

  /** The memory outlives the machine's screens, where the host names the machine. */
  static to(machineId: number | string | undefined): PendingWrites {
    const writes = (machineId !== undefined && this.ofMachines.get(machineId)) || new PendingWrites();
    if (machineId !== undefined) this.ofMachines.set(machineId, writes);
    return writes;
  }

  /** What the variable will hold once all that is on its way has arrived; nothing when nothing is. */
  getExpectedValue(variableName: string): Value {
    return this.find(variableName)?.values.at(-1);
  }

  /** Sends a write and yields what becomes of it. One without an answer turns out as taken when the machine shows its value. */
  send(write: Write, received: Value, send: () => Observable<WriteOutcome>): Observable<WriteOutcome> {
    const pending = new PendingWrite(write);
    const variable = this.find(write.variableName) ?? new PendingVariable(received);
    this.variables.set(write.variableName, variable);
    variable.add(pending);
    send().subscribe(outcome => pending.settle(outcome));
    return pending.outcome;
  }

  receive({ variableName, value }: VariableValue): void {
    this.find(variableName)?.receive(value);
  }

  private find(variableName: string): PendingVariable | undefined {
    const variable = this.variables.get(variableName);
    if (variable?.check()) return variable;
    this.variables.delete(variableName);
    return undefined;
  }
}
