import { catchError, defaultIfEmpty, EMPTY, map, Observable, of, Subscriber, Subscription } from 'rxjs';
import { AlarmPush, ValueDoubt, VariableCommunicator } from '../../../communication/variable/variable-communicator';
import { VariableState, VariableStateEnum, VariableValue } from '../../../communication/variable/variable-records';
import { WriteOutcome } from '../../../communication/variable/write-outcome';
import { LoggerService } from '../../../logger';
import { RemoteVariableProtocol } from '../../remote-protocols';
import { OwedWrites } from './owed-writes';
import { Write } from './pending-variable';
import { PendingWrites } from './pending-writes';
import { placeOf, UnshownWrites } from './unshown-writes';
import { VariableTopic } from './variable-topic';

/** The variables of one device for all screens of a context. */
export class RemoteVariableCommunicator implements VariableCommunicator {
  readonly connected: Observable<unknown>;
  private readonly values: VariableTopic<VariableValue>;
  private readonly states: VariableTopic<VariableState>;
  /** The last values of variables that were then told to be offline or not bound. Noted here, they cost nothing at each new value. */
  private readonly lostValues = new Map<string, VariableValue | undefined>();
  private readonly unshownWrites = new UnshownWrites();
  private readonly alarmObservers = new Map<Subscriber<AlarmPush[]>, string>();
  private readonly subscription = new Subscription();
  private isDisposed = false;
  private readonly owedWrites: OwedWrites;
  private readonly pendingWrites: PendingWrites;

  constructor(
    private readonly protocol: RemoteVariableProtocol,
    private readonly logger?: Pick<LoggerService, 'isDebugEnabled' | 'debug'>,
  ) {
    this.connected = protocol.connected;
    this.owedWrites = new OwedWrites(protocol.connected);
    this.pendingWrites = PendingWrites.to(protocol.machineId);
    this.values = new VariableTopic(
      (names, appId) => protocol.tryOpenVariables(names, appId),
      (names, appId) => protocol.tryStopVariables(names, appId),
    );
    this.states = new VariableTopic(
      names => protocol.subscribeVariableStates(names),
      names => protocol.unsubscribeVariableStates(names),
    );
    this.subscription.add(protocol.connected.subscribe(() => this.renew()));
    this.subscription.add(protocol.variableStatesChanged.subscribe(states => this.pushStates(states)));
    this.subscription.add(protocol.variableValuesChanged.subscribe(values => this.pushValues(values)));
    this.subscription.add(protocol.virtualDeviceAlarmsChanged.subscribe(alarms => this.pushAlarms(alarms)));
  }

  openVariable(variableName: string | undefined, appId = ''): Observable<VariableValue> {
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
    return variableName ? this.sendSurely({ variableName, value, index }) : EMPTY;
  }

  getExpectedValue(variableName: string): VariableValue['value'] {
    return this.pendingWrites.getExpectedValue(variableName);
  }

  getDoubt(variableName: string): ValueDoubt | undefined {
    const isLost = this.lostValues.has(variableName) && this.lostValues.get(variableName) === this.values.getLast(variableName);
    if (isLost) return 'offline';
    return this.values.isRenewed(variableName) ? undefined : 'unheard';
  }

  subscribeUserDeviceAlarms(appId = ''): Observable<AlarmPush[]> {
    return new Observable(observer => {
      this.alarmObservers.set(observer, appId);
      this.protocol.subscribeVirtualDeviceAlarms(appId);
      return () => {
        this.alarmObservers.delete(observer);
        this.protocol.unsubscribeVirtualDeviceAlarms(appId);
      };
    });
  }

  /** What the closing screens have asked for in this turn, and what a machine is owed, still goes out. One that is offline is waited for. */
  dispose(): void {
    this.isDisposed = true;
    const lost = this.unshownWrites.variableNames.filter(name => this.lostValues.has(name));
    // Nobody ends this at the host, where the machine's next screen may follow the same.
    if (lost.length) this.subscribeVariableStates(lost).subscribe();
    else this.subscription.unsubscribe();
    if (this.logger?.isDebugEnabled()) this.logger.debug('[VariableCommunicator] RemoteVariableCommunicator disposed.');
  }

  private sendSurely(write: Write): Observable<WriteOutcome> {
    return this.owedWrites.add(placeOf(write), () => {
      const outcome = this.send(write);
      this.unshownWrites.add(write);
      return outcome;
    });
  }

  private send(write: Write): Observable<WriteOutcome> {
    const { variableName, value, index } = write;
    this.unshownWrites.forget(write);
    return this.pendingWrites.send(write, this.values.getLast(variableName)?.value, () =>
      tellOutcome(
        index === undefined
          ? this.protocol.writeVariable(variableName, value)
          : this.protocol.writeVariableWordByBit(variableName, index, Number(value)),
      ),
    );
  }

  private pushStates(states: VariableState[]): void {
    for (const { variableName, state } of states) {
      const isLost = state === VariableStateEnum.Offline || state === VariableStateEnum.Unbind;
      if (isLost) {
        if (!this.lostValues.has(variableName)) this.unshownWrites.lose(variableName);
        this.lostValues.set(variableName, this.values.getLast(variableName));
      } else if (this.lostValues.delete(variableName)) this.repeatUnshown(variableName);
    }
    this.states.push(states);
    if (this.isDisposed) this.dispose();
  }

  /** What is still owed goes out by itself. */
  private repeatUnshown(variableName: string): void {
    for (const { write } of this.unshownWrites.of(variableName)) if (!this.owedWrites.has(placeOf(write))) this.sendSurely(write);
  }

  private pushValues(values: VariableValue[]): void {
    // What the machine can't vouch for says nothing about what has arrived.
    for (const value of values.filter(({ state }) => state !== VariableStateEnum.Abnormal)) {
      this.pendingWrites.receive(value);
      this.unshownWrites.receive(value);
    }
    this.values.push(values);
  }

  private renew(): void {
    this.protocol.subscribeVariableStates(this.states.names);
    this.values.renew();
    new Set(this.alarmObservers.values()).forEach(appId => this.protocol.subscribeVirtualDeviceAlarms(appId));
    this.pushAlarms([]);
  }

  private pushAlarms(alarms: AlarmPush[]): void {
    [...this.alarmObservers.keys()].forEach(observer => observer.next(alarms));
  }
}

function tellOutcome(write: Observable<boolean | WriteOutcome> | void): Observable<WriteOutcome> {
  return (write ?? EMPTY).pipe(
    defaultIfEmpty(true),
    catchError(() => of<WriteOutcome>('refused')),
    // A plain `false` doesn't say that nothing can have left the phone.
    map(outcome => (typeof outcome === 'boolean' ? (outcome ? 'taken' : 'refused') : outcome)),
  );
}
