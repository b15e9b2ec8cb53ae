/*
 * Passes a screen's calls on to one shared communicator and ties what the screen follows to the
 * screen's life. Reads, states and alarms go through `keep`, which files each source subscription
 * in one of three groups. Writes and look-ups go straight through and are not tracked. `dispose`
 * closes the groups and then ends `connected`; it is final, since a closed group takes no new
 * subscriptions.
 */
import { NEVER, Observable, ReplaySubject, Subscription, takeUntil } from 'rxjs';
import { AlarmPush, ValueDoubt, VariableCommunicator } from '../communication/variable/variable-communicator';
import { VariableState, VariableValue } from '../communication/variable/variable-records';
import { WriteOutcome } from '../communication/variable/write-outcome';

/** One screen's way to the shared communicator: closing the screen ends all that it follows, while other screens keep theirs. */
export class PerViewVariableCommunicator implements VariableCommunicator {
  readonly connected: Observable<unknown>;
  private readonly valueSubscriptions = new Subscription();
  private readonly stateSubscriptions = new Subscription();
  private readonly alarmSubscriptions = new Subscription();
  /** Also for whoever asks later: a request may still fail after the screen has closed. */
  private readonly ended = new ReplaySubject<void>();

  constructor(private readonly shared: VariableCommunicator) {
    // A shared communicator without `connected` gives a stream that never emits but still
    // completes on `dispose`. Asked for after that, it completes at once, because `ended` replays
    // its signal.
    this.connected = (shared.connected ?? NEVER).pipe(takeUntil(this.ended));
  }

  openVariable(variableName: string | undefined, appId = ''): Observable<VariableValue> {
    return keep(this.shared.openVariable(variableName, appId), this.valueSubscriptions);
  }

  openVariables(variableNames: string[], appId = ''): Observable<VariableValue[]> {
    return keep(this.shared.openVariables(variableNames, appId), this.valueSubscriptions);
  }

  subscribeVariableState(variableName: string | undefined): Observable<VariableState> {
    return keep(this.shared.subscribeVariableState(variableName), this.stateSubscriptions);
  }

  subscribeVariableStates(variableNames: string[]): Observable<VariableState[]> {
    return keep(this.shared.subscribeVariableStates(variableNames), this.stateSubscriptions);
  }

  subscribeUserDeviceAlarms(appId = ''): Observable<AlarmPush[]> {
    return keep(this.shared.subscribeUserDeviceAlarms(appId), this.alarmSubscriptions);
  }

  write(variableName: string | undefined, value: number | string): Observable<WriteOutcome> {
    // Outside the groups, so closing the screen doesn't cancel a write that is under way.
    return this.shared.write(variableName, value);
  }

  writeWordByBit(variableName: string | undefined, index: number, value: number): Observable<WriteOutcome> {
    return this.shared.writeWordByBit(variableName, index, value);
  }

  writeSurely(variableName: string | undefined, value: number, index?: number): Observable<WriteOutcome> {
    return this.shared.writeSurely(variableName, value, index);
  }

  getExpectedValue(variableName: string): VariableValue['value'] {
    return this.shared.getExpectedValue(variableName);
  }

  getDoubt(variableName: string): ValueDoubt | undefined {
    return this.shared.getDoubt(variableName);
  }

  dispose(): void {
    // Listeners of these streams just hear nothing more: unsubscribing from the source sends them
    // no completion, unlike `connected`.
    this.valueSubscriptions.unsubscribe();
    this.stateSubscriptions.unsubscribe();
    this.alarmSubscriptions.unsubscribe();
    this.ended.next();
  }
}

/** Whoever stops listening leaves the variable open until the screen closes, so that it needn't be opened anew for the next one. */
function keep<T>(source: Observable<T>, subscriptions: Subscription): Observable<T> {
  // No teardown is returned, which is why an observer that leaves doesn't close the source. Each
  // new subscriber opens a source subscription of its own.
  return new Observable(observer => {
    // Once the group is closed, `add` unsubscribes at once what it is given, so a late subscriber
    // gets at most what the source emits synchronously.
    subscriptions.add(
      source.subscribe({
        next: reports => observer.next(reports),
        error: error => observer.error(error),
        complete: () => observer.complete(),
      }),
    );
  });
}
