/*
 * Stands in for the connection to a machine in tests. Calls from the code under test end up in one
 * list, in the order they were made, and the test plays the machine by pushing states and values
 * through the subjects. Nothing is answered by itself except a write, which gets the current
 * `outcome`.
 */
import { Observable, of, Subject } from 'rxjs';
import { AlarmPush } from '../communication/variable/variable-communicator';
import { VariableState, VariableStateEnum, VariableValue } from '../communication/variable/variable-records';
import { WriteOutcome } from '../communication/variable/write-outcome';
import { RemoteVariableProtocol } from '../remote/remote-protocols';

/** A line to a machine that a test holds in its hands. Every call on it is noted in `calls`. */
export class FakeLine implements RemoteVariableProtocol {
  /**
   * Each entry is the short name of the call followed by its arguments, such as ['write', 'N1',
   * 5].
   */
  readonly calls: unknown[][] = [];
  readonly connected = new Subject<void>();
  readonly variableValuesChanged = new Subject<VariableValue[]>();
  readonly variableStatesChanged = new Subject<VariableState[]>();
  readonly virtualDeviceAlarmsChanged = new Subject<AlarmPush[]>();
  isUp = true;
  /** What becomes of the writes that are sent. */
  outcome: Observable<WriteOutcome> = of('taken');

  /**
   * These calls are noted even while the line is down, unlike writes.
   */
  readonly tryOpenVariables = this.note('open');
  readonly tryStopVariables = this.note('stop');
  readonly subscribeVariableStates = this.note('follow');
  readonly unsubscribeVariableStates = this.note('unfollow');
  readonly subscribeVirtualDeviceAlarms = this.note('alarms');
  readonly unsubscribeVirtualDeviceAlarms = this.note('no alarms');

  writeVariable(name: string, value: number | string) {
    return this.send(['write', name, value]);
  }

  writeVariableWordByBit(name: string, index: number, value: number) {
    return this.send(['write bit', name, index, value]);
  }

  /**
   * Goes out whether or not anybody subscribed to the name, and whatever `isUp` says.
   */
  pushState(name: string, state = VariableStateEnum.Normal) {
    this.variableStatesChanged.next([new VariableState(name, state)]);
  }

  pushValue(name: string, value: number | string, state = VariableStateEnum.DataNormal) {
    this.variableValuesChanged.next([new VariableValue(name, state, value)]);
  }

  reconnect() {
    // Must come before the event: a listener that writes at once would otherwise get 'unsent'.
    this.isUp = true;
    this.connected.next();
  }

  private send(call: unknown[]): Observable<WriteOutcome> {
    if (this.isUp) this.calls.push(call);
    // `outcome` is read at each write, so a test can swap it between two writes, or put a Subject
    // there to hold the answer back.
    return this.isUp ? this.outcome : of('unsent');
  }

  private note(name: string) {
    return (...args: unknown[]) => void this.calls.push([name, ...args]);
  }
}
