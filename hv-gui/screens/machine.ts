import { map, merge, Observable, of, Subject, take, timer } from 'rxjs';
import {
  AlarmPush,
  AlarmRow,
  OperationRecord,
  RemoteVariableProtocol,
  VariableState,
  VariableStateEnum,
  VariableValue,
  WriteOutcome,
} from '../public_api';

export interface MachineVariable {
  value: number | string;
  state?: VariableStateEnum;
  /** The machine can't vouch for the value. */
  isAbnormal?: boolean;
  /** How far the value moves by itself in a second; a whole number keeps it whole. */
  drift?: number;
  /** 2 write only, 4 read only, 6 both. */
  rwType?: number;
}

/**
 * A machine in memory, and the line to it. It behaves like a real one: it tells only what was asked for, and only while the line is up;
 * it forgets its subscribers when the line drops; and what is written comes back as a value a little later.
 */
export class Machine implements RemoteVariableProtocol {
  readonly connected = new Subject<void>();
  readonly variableValuesChanged = new Subject<VariableValue[]>();
  readonly variableStatesChanged = new Subject<VariableState[]>();
  readonly virtualDeviceAlarmsChanged = new Subject<AlarmPush[]>();

  /** What the screens have written and recorded so far. */
  readonly writes: { name: string; value: number | string; index?: number }[] = [];
  readonly records: OperationRecord[] = [];
  readonly alarms: AlarmRow[] = [];
  /** Variables that take no writes, though the line does. */
  readonly deafVariables = new Set<string>();
  /** Variables that the server lets nobody write. */
  readonly refusedVariables = new Set<string>();
  readonly machineId = 'demo';
  isUp = true;
  latency = 50;
  /** Each keeps one of the next answers back until it is settled. */
  readonly heldAnswers: Promise<void>[] = [];
  echoDelay = 300;
  /** Set to an empty list, it keeps what is written from coming back: each entry does so when called. */
  heldEchoes?: (() => void)[];
  /** How long the server takes to say that it has a write. When the line is cut before, nobody learns of it. */
  answerDelay = 0;

  private readonly cuts = new Subject<void>();
  private readonly opened = new Set<string>();
  private readonly followed = new Set<string>();
  private readonly alarmFollowers = new Set<string>();

  constructor(
    readonly variables: Map<string, MachineVariable>,
    isDrifting: boolean,
  ) {
    if (isDrifting) setInterval(() => this.drift(), 1000);
  }

  /** How many variables somebody follows. */
  get followedCount() {
    return this.opened.size + this.followed.size;
  }

  find(name: string): MachineVariable {
    const variable = this.variables.get(name);
    if (!variable) throw new Error(`The machine has no variable ${name}.`);
    return variable;
  }

  set(name: string, value: number | string) {
    this.setAll({ [name]: value });
  }

  /** Changes several variables and tells of them in one push. */
  setAll(values: Record<string, number | string>) {
    for (const [name, value] of Object.entries(values)) this.find(name).value = value;
    this.pushValues(Object.keys(values));
  }

  setState(name: string, state: VariableStateEnum) {
    this.find(name).state = state;
    this.pushStates([name]);
  }

  raiseAlarm(alarm: AlarmRow) {
    this.alarms.unshift(alarm);
    if (this.alarmFollowers.size) this.virtualDeviceAlarmsChanged.next([alarm]);
  }

  cutLine() {
    this.isUp = false;
    this.opened.clear();
    this.followed.clear();
    this.alarmFollowers.clear();
    this.cuts.next();
  }

  restoreLine() {
    this.isUp = true;
    this.connected.next();
  }

  tryOpenVariables(names: string[]) {
    this.subscribe(this.opened, names, () => this.pushValues(names));
  }

  tryStopVariables(names: string[]) {
    names.forEach(name => this.opened.delete(name));
  }

  subscribeVariableStates(names: string[]) {
    this.subscribe(this.followed, names, () => this.pushStates(names));
  }

  unsubscribeVariableStates(names: string[]) {
    names.forEach(name => this.followed.delete(name));
  }

  subscribeVirtualDeviceAlarms(appId: string) {
    this.subscribe(this.alarmFollowers, [appId]);
  }

  unsubscribeVirtualDeviceAlarms(appId: string) {
    this.alarmFollowers.delete(appId);
  }

  writeVariable(name: string, value: number | string): Observable<WriteOutcome> {
    return this.write({ name, value }, () => (typeof this.find(name).value === 'number' ? Number(value) : value));
  }

  writeVariableWordByBit(name: string, index: number, value: number): Observable<WriteOutcome> {
    return this.write({ name, index, value }, () => (Number(this.find(name).value) & ~(1 << index)) | (value << index));
  }

  private write(write: Machine['writes'][number], changed: () => number | string): Observable<WriteOutcome> {
    if (!this.isUp) return of('unsent');
    const isRefused = this.refusedVariables.has(write.name);
    if (!isRefused) {
      this.writes.push(write);
      // The server also takes what is for a variable that is offline.
      const echo = () => void (this.deafVariables.has(write.name) || this.find(write.name).state || this.set(write.name, changed()));
      if (this.heldEchoes) this.heldEchoes.push(echo);
      else setTimeout(echo, this.echoDelay);
    }
    const outcome: WriteOutcome = isRefused ? 'refused' : 'taken';
    if (!this.answerDelay) return of(outcome);
    return merge(timer(this.answerDelay).pipe(map(() => outcome)), this.cuts.pipe(map((): WriteOutcome => 'unanswered'))).pipe(take(1));
  }

  private subscribe(subscribers: Set<string>, names: string[], answer?: () => void) {
    if (!this.isUp) return;
    names.forEach(name => subscribers.add(name));
    if (answer) setTimeout(answer, this.latency);
  }

  private drift() {
    const drifting = [...this.variables].filter(([, { drift }]) => drift);
    for (const [, variable] of drifting) {
      const value = Number(variable.value) + (Math.random() * 2 - 1) * variable.drift!;
      variable.value = Number(value.toFixed(Number.isInteger(variable.drift) ? 0 : 2));
    }
    this.pushValues(drifting.map(([name]) => name));
  }

  private pushValues(names: string[]) {
    const timeStamp = new Date().toISOString();
    const values = names.flatMap(name => {
      const variable = this.variables.get(name);
      if (!variable || variable.state || !this.opened.has(name)) return [];
      const quality = variable.isAbnormal ? VariableStateEnum.Abnormal : VariableStateEnum.DataNormal;
      return new VariableValue(name, quality, variable.value, timeStamp);
    });
    if (values.length) this.variableValuesChanged.next(values);
  }

  private pushStates(names: string[]) {
    const followed = names.filter(name => this.followed.has(name));
    const states = followed.map(name => {
      const variable = this.variables.get(name);
      return new VariableState(name, variable ? (variable.state ?? VariableStateEnum.Normal) : VariableStateEnum.Unbind);
    });
    if (states.length) this.variableStatesChanged.next(states);
  }
}
