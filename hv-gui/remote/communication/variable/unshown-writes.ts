import { VariableValue } from '../../../communication/variable/variable-records';
import { holds, Write } from './pending-variable';

/** How long a server may take to notice that a machine has gone, in milliseconds. */
const longestNotice = 60_000;

/** Names the variable, or its one bit. */
export function placeOf({ variableName, index }: Write): string {
  return JSON.stringify([variableName, index]);
}

/** What a machine must get, until it has shown it. A server also takes what is for a machine that is offline, which then never gets it. */
export class UnshownWrites {
  private readonly writes = new Map<string, { write: Write; time: number }>();

  get variableNames(): string[] {
    return [...this.writes.values()].map(({ write }) => write.variableName);
  }

  add(write: Write): void {
    this.writes.set(placeOf(write), { write, time: performance.now() });
  }

  /** For one that another write to its place has made out of date. */
  forget(write: Write): void {
    this.writes.delete(placeOf(write));
  }

  receive({ variableName, value }: VariableValue): void {
    for (const { write } of this.of(variableName)) if (holds(value, write)) this.forget(write);
  }

  /** The variable is offline from now on. What was written long before has arrived, whether it has been shown or not. */
  lose(variableName: string): void {
    for (const { write, time } of this.of(variableName)) if (performance.now() - time > longestNotice) this.forget(write);
  }

  of(variableName: string): { write: Write; time: number }[] {
    return this.writes.size ? [...this.writes.values()].filter(({ write }) => write.variableName === variableName) : [];
  }
}
