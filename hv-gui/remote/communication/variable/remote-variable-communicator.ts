import { catchError, defaultIfEmpty, EMPTY, map, Observable, of, ReplaySubject, Subscriber, Subscription } from 'rxjs';
import { AlarmPush, VariableCommunicator } from '../../../communication/variable/variable-communicator';
import { VariableState, VariableValue } from '../../../communication/variable/variable-records';
import { LoggerService } from '../../../logger';
import { RemoteVariableProtocol } from '../../remote-protocols';
import { OwedWrites } from './owed-writes';
import { VariableTopic } from './variable-topic';

/** The variables of one device for all screens of a context. */
export class RemoteVariableCommunicator implements VariableCommunicator {
  readonly connected: Observable<unknown>;
  private readonly values: VariableTopic<VariableValue>;
  private readonly states: VariableTopic<VariableState>;
  private readonly alarmObservers = new Map<Subscriber<AlarmPush[]>, string>();
  private readonly subscription = new Subscription();
  private readonly owedWrites: OwedWrites;

  constructor(
    private readonly protocol: RemoteVariableProtocol,
    private readonly logger?: Pick<LoggerService, 'isDebugEnabled' | 'debug'>,
  ) {
    this.connected = protocol.connected;
    this.owedWrites = new OwedWrites(protocol.connected);
    this.values = new VariableTopic(
      (names, appId) => protocol.tryOpenVariables(names, appId),
      (names, appId) => protocol.tryStopVariables(names, appId),
    );
    this.states = new VariableTopic(
      names => protocol.subscribeVariableStates(names),
      names => protocol.unsubscribeVariableStates(names),
    );
    this.subscription.add(protocol.connected.subscribe(() => this.renew()));
    this.subscription.add(protocol.variableStatesChanged.subscribe(states => this.states.push(states)));
    this.subscription.add(protocol.variableValuesChanged.subscribe(values => this.values.push(values)));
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

  write(variableName: string | undefined, value: number | string): Observable<boolean> {
    return variableName ? tellSent(this.protocol.writeVariable(variableName, value)) : of(false);
  }

  writeWordByBit(variableName: string | undefined, index: number, value: number): Observable<boolean> {
    return variableName ? tellSent(this.protocol.writeVariableWordByBit(variableName, index, value)) : of(false);
  }

  writeSurely(variableName: string | undefined, value: number, index?: number): Observable<true> {
    if (!variableName) return EMPTY;
    return this.owedWrites.add(JSON.stringify([variableName, index]), () =>
      index === undefined ? this.write(variableName, value) : this.writeWordByBit(variableName, index, value),
    );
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

  /** What the closing screens have asked for in this turn, and what a machine is owed, still goes out. */
  dispose(): void {
    this.subscription.unsubscribe();
    if (this.logger?.isDebugEnabled()) this.logger.debug('[VariableCommunicator] RemoteVariableCommunicator disposed.');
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

/** Listens at once, so that the write goes out whether or not the caller wants to hear of it. */
function tellSent(write: Observable<boolean> | void): Observable<boolean> {
  const isSent = new ReplaySubject<boolean>(1);
  (write ?? EMPTY)
    .pipe(
      defaultIfEmpty(true),
      catchError(() => of(false)),
    )
    .subscribe(isSent);
  return isSent;
}
