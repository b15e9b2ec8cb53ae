import { Observable } from 'rxjs';
import { VariableState, VariableValue } from './variable-records';

/** Something that an alarm push tells; hosts send more than the engine reads. */
export interface AlarmPush {
  name: string;
}

/** Live values, states and alarms of one device's variables, and the writes to them. */
export interface VariableCommunicator {
  /** Tells each time that the line is up again, where the host knows. */
  readonly connected?: Observable<unknown>;
  openVariable(variableName: string | undefined, appId?: string): Observable<VariableValue>;
  openVariables(variableNames: string[], appId?: string): Observable<VariableValue[]>;
  subscribeVariableState(variableName: string | undefined): Observable<VariableState>;
  subscribeVariableStates(variableNames: string[]): Observable<VariableState[]>;

  /** Sends the write during the call, listened to or not. Yields whether it was sent: false when the line was down. */
  write(variableName: string | undefined, value: number | string): Observable<boolean>;

  /** Writes one bit of a word, otherwise as `write`. */
  writeWordByBit(variableName: string | undefined, index: number, value: number): Observable<boolean>;

  /**
   * Writes what the machine must get, such as the 0 that ends a press-and-hold: now, or, when the line is down, as soon as it is back,
   * even if the screen and its context are gone by then. With an `index` it writes that bit of a word.
   * Yields once it is sent, heard or not.
   */
  writeSurely(variableName: string | undefined, value: number, index?: number): Observable<true>;

  /** The alarms that have changed; an empty list when the line is back and some may have been missed. */
  subscribeUserDeviceAlarms(appId?: string): Observable<AlarmPush[]>;
  dispose(): void;
}
