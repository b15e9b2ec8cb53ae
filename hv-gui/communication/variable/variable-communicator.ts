import { Observable } from 'rxjs';
import { VariableState, VariableValue } from './variable-records';
import { WriteOutcome } from './write-outcome';

/** Something that an alarm push tells; hosts send more than the engine reads. */
export interface AlarmPush {
  name: string;
}

/** The machine was last told to be offline or not bound; or the line has been cut since, and nothing has come over the new one yet. */
export type ValueDoubt = 'offline' | 'unheard';

/** Live values, states and alarms of one device's variables, and the writes to them. */
export interface VariableCommunicator {
  /** Tells each time that the line is up again, where the host knows. */
  readonly connected?: Observable<unknown>;
  openVariable(variableName: string | undefined, appId?: string): Observable<VariableValue>;
  openVariables(variableNames: string[], appId?: string): Observable<VariableValue[]>;
  subscribeVariableState(variableName: string | undefined): Observable<VariableState>;
  subscribeVariableStates(variableNames: string[]): Observable<VariableState[]>;

  /**
   * Sends the write during the call, listened to or not, and yields what becomes of it. An `unanswered` one is `taken` after all when the
   * machine shows its value; it completes when a later write makes that impossible to tell.
   */
  write(variableName: string | undefined, value: number | string): Observable<WriteOutcome>;

  /** Writes one bit of a word, otherwise as `write`. */
  writeWordByBit(variableName: string | undefined, index: number, value: number): Observable<WriteOutcome>;

  /**
   * Writes what the machine must get, such as the 0 that ends a press-and-hold: now, and again for five minutes until the machine has shown it
   * or something else is written, even if the screen and its context are gone by then. With an `index` it writes that bit of a word.
   */
  writeSurely(variableName: string | undefined, value: number, index?: number): Observable<WriteOutcome>;

  /** What the variable will hold once all that is on its way to the machine has arrived, whoever has written it; nothing when nothing is. */
  getExpectedValue(variableName: string): VariableValue['value'];

  /** Why the variable's last value may no longer be the machine's, if it may not. Offline machines are known where its state is followed. */
  getDoubt(variableName: string): ValueDoubt | undefined;

  /** The alarms that have changed; an empty list when the line is back and some may have been missed. */
  subscribeUserDeviceAlarms(appId?: string): Observable<AlarmPush[]>;
  dispose(): void;
}
