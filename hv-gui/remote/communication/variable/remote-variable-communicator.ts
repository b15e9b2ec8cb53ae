/*
 * Spreads the pushes of one protocol to many observers and sends their writes. Values and states
 * each run through a VariableTopic, which asks the protocol for names and stops them again. Writes
 * run through a PendingWrites, which notes them before they go out and compares them with the
 * values that come back. A new connection makes the communicator ask again for what is still
 * watched, and disposing it ends its own listening but not the writes that are owed.
 */
import { catchError, defaultIfEmpty, EMPTY, map, Observable, of, Subscriber, Subscription } from 'rxjs';
import { AlarmPush, ValueDoubt, VariableCommunicator } from '../../../communication/variable/variable-communicator';
import { VariableState, VariableValue } from '../../../communication/variable/variable-records';
import { WriteOutcome } from '../../../communication/variable/write-outcome';
import { LoggerService } from '../../../logger';
import { RemoteVariableProtocol } from '../../remote-protocols';
import { Write } from './pending-variable';
import { PendingWrites } from './pending-writes';
import { VariableTopic } from './variable-topic';

/** The variables of one device for all screens of a context. */
export class RemoteVariableCommunicator implements VariableCommunicator {
  readonly connected: Observable<unknown>;
  private readonly values: VariableTopic<VariableValue>;
  private readonly states: VariableTopic<VariableState>;
  /**
   * A push doesn't say which app it belongs to, so it goes to all observers. The app id is kept
   * only to ask again after a reconnection.
   */
  private readonly alarmObservers = new Map<Subscriber<AlarmPush[]>, string>();
  private readonly subscription = new Subscription();
  private readonly pendingWrites: PendingWrites;

  constructor(
    private readonly protocol: RemoteVariableProtocol,
    private readonly logger?: Pick<LoggerService, 'isDebugEnabled' | 'debug'>,
  ) {
    this.connected = protocol.connected;
    // Communicators of the same named machine get the same memory here, so one sees what another
    // has sent.
    this.pendingWrites = PendingWrites.to(protocol.machineId);
    this.values = new VariableTopic(
      (names, appId) => protocol.tryOpenVariables(names, appId),
      (names, appId) => {
        // The stop has to come first: it may end a variable that an owed write still needs to hear
        // of, and the debts then ask for it anew.
        protocol.tryStopVariables(names, appId);
        this.pendingWrites.askForOwed();
      },
    );
    this.states = new VariableTopic(
      names => protocol.subscribeVariableStates(names),
      names => {
        protocol.unsubscribeVariableStates(names);
        this.pendingWrites.askForOwed();
      },
    );
    this.subscription.add(protocol.connected.subscribe(() => this.renew()));
    // Before the screens, which ask it what is still on its way.
    this.subscription.add(this.pendingWrites.listen(protocol));
    this.subscription.add(protocol.variableStatesChanged.subscribe(states => this.states.push(states)));
    this.subscription.add(protocol.variableValuesChanged.subscribe(values => this.values.push(values)));
    this.subscription.add(protocol.virtualDeviceAlarmsChanged.subscribe(alarms => this.pushAlarms(alarms)));
  }

  openVariable(variableName: string | undefined, appId = ''): Observable<VariableValue> {
    // A missing name is watched as an empty one, so the caller gets a stream in any case.
    return this.openVariables([variableName ?? ''], appId).pipe(map(([value]) => value));
  }

  openVariables(variableNames: string[], appId = ''): Observable<VariableValue[]> {
    return this.values.watch(variableNames, appId);
  }

  subscribeVariableState(variableName: string | undefined): Observable<VariableState> {
    return this.subscribeVariableStates([variableName ?? '']).pipe(map(([state]) => state));
  }

  subscribeVariableStates(variableNames: string[]): Observable<VariableState[]> {
    return this.states.watch(variableNames);
  }

  write(variableName: string | undefined, value: number | string): Observable<WriteOutcome> {
    return variableName ? this.send({ variableName, value }) : of('unsent');
  }

  writeWordByBit(variableName: string | undefined, index: number, value: number): Observable<WriteOutcome> {
    return variableName ? this.send({ variableName, value, index }) : of('unsent');
  }

  writeSurely(variableName: string | undefined, value: number, index?: number): Observable<WriteOutcome> {
    // Ends without an outcome, whereas `write` answers `unsent` for a missing name.
    if (!variableName) return EMPTY;
    const write = { variableName, value, index };
    // The callback may run many times, even after `dispose`. Each run goes through `send`, so a
    // repeated try is noted as on its way like a first one.
    return this.pendingWrites.owe(write, this.protocol, () => this.send(write));
  }

  getExpectedValue(variableName: string): VariableValue['value'] {
    return this.pendingWrites.getExpectedValue(variableName);
  }

  getDoubt(variableName: string): ValueDoubt | undefined {
    // Offline comes first, because a variable can be lost whether or not its value has been
    // renewed.
    if (this.pendingWrites.isLost(variableName)) return 'offline';
    return this.values.isRenewed(variableName) ? undefined : 'unheard';
  }

  subscribeUserDeviceAlarms(appId = ''): Observable<AlarmPush[]> {
    return new Observable(observer => {
      // The observer is entered before the request, so that alarms pushed during the call reach
      // it.
      this.alarmObservers.set(observer, appId);
      this.protocol.subscribeVirtualDeviceAlarms(appId);
      return () => {
        this.alarmObservers.delete(observer);
        this.protocol.unsubscribeVirtualDeviceAlarms(appId);
      };
    });
  }

  /** What the closing screens have asked for in this turn, and what a machine is owed, still goes out. */
  dispose(): void {
    // This also takes the communicator off the listeners of the shared memory. If it was the last,
    // the names asked for on account of debts are given back. A debt listens for itself and so
    // keeps the memory awake.
    this.subscription.unsubscribe();
    if (this.logger?.isDebugEnabled()) this.logger.debug('[VariableCommunicator] RemoteVariableCommunicator disposed.');
  }

  private send(write: Write): Observable<WriteOutcome> {
    const { variableName, value, index } = write;
    // The last known value is the start from which the expected ones are worked out: with 5 known,
    // setting bit 1 makes 7 expected. The protocol is called only after the write is noted, so
    // even an immediate answer finds it. Bit 0 is a valid index, hence the comparison with
    // undefined.
    return this.pendingWrites.send(write, this.values.getLast(variableName)?.value, () =>
      tellOutcome(
        index === undefined
          ? this.protocol.writeVariable(variableName, value)
          : this.protocol.writeVariableWordByBit(variableName, index, Number(value)),
      ),
    );
  }

  private renew(): void {
    this.protocol.subscribeVariableStates(this.states.names);
    this.values.renew();
    // The set makes one request per app, however many observers it has.
    new Set(this.alarmObservers.values()).forEach(appId => this.protocol.subscribeVirtualDeviceAlarms(appId));
    // Alarms of the former connection may be over, so observers start again from an empty list.
    this.pushAlarms([]);
  }

  private pushAlarms(alarms: AlarmPush[]): void {
    // The copy keeps the round steady when an observer leaves or joins during it. One that has
    // left ignores the call, and one that joins waits for the next push.
    [...this.alarmObservers.keys()].forEach(observer => observer.next(alarms));
  }
}

function tellOutcome(write: Observable<boolean | WriteOutcome> | void): Observable<WriteOutcome> {
  // Silence is turned into `true` before the mapping, so a host that returns nothing or an empty
  // stream ends up as `taken`. An error becomes an ordinary `refused`, which keeps the stream from
  // failing in the memory that subscribes to it.
  return (write ?? EMPTY).pipe(
    defaultIfEmpty(true),
    catchError(() => of<WriteOutcome>('refused')),
    // A plain `false` doesn't say that nothing can have left the phone.
    map(outcome => (typeof outcome === 'boolean' ? (outcome ? 'taken' : 'refused') : outcome)),
  );
}
