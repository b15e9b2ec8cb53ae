import { Observable } from 'rxjs';
import { VariableValue } from '../../../communication/variable/variable-records';
import { WriteOutcome } from '../../../communication/variable/write-outcome';
import { PendingVariable, Write } from './pending-variable';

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
  getExpectedValue(variableName: string): VariableValue['value'] {
    return this.variables.get(variableName)?.getExpected();
  }

  /** Sends a write and yields what becomes of it. One without an answer turns out as taken when the machine shows its value. */
  send(write: Write, received: VariableValue['value'], send: () => Observable<WriteOutcome>): Observable<WriteOutcome> {
    const variable = this.variables.get(write.variableName) ?? new PendingVariable();
    this.variables.set(write.variableName, variable);
    return variable.send(write, received, send);
  }

  receive({ variableName, value }: VariableValue): void {
    this.variables.get(variableName)?.receive(value);
  }
}
