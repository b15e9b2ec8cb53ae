import { map, Observable, Subscription } from 'rxjs';
import { VariableState, VariableStateEnum, VariableValue } from '../../../communication/variable/variable-records';
import { WriteOutcome } from '../../../communication/variable/write-outcome';
import { RemoteVariableProtocol } from '../../remote-protocols';
import { OwedWrite } from './owed-write';
import { Fate, PendingVariable, Write } from './pending-variable';

/**
 * The one memory of what is on its way to a machine, for all of its screens and whatever writes on them. A write stays in it until the
 * machine shows its value or another one, until it fails, or until the machine has had a few seconds for it. What the machine must get is
 * sent again.
 */
export class PendingWrites {
  private static readonly ofMachines = new Map<number | string, PendingWrites>();
  private readonly variables = new Map<string, PendingVariable>();
  private readonly owed = new Set<OwedWrite>();
  /** The variables that were last told to be offline or not bound, and haven't been heard since. */
  private readonly lost = new Set<string>();
  /** The variables that the host was asked for on account of what is owed. */
  private readonly asked = new Set<string>();
  private listeners = 0;

  /** The memory outlives the machine's screens, where the host names the machine. */
  static to(machineId: number | string | undefined): PendingWrites {
    const writes = (machineId !== undefined && this.ofMachines.get(machineId)) || new PendingWrites();
    if (machineId !== undefined) this.ofMachines.set(machineId, writes);
    return writes;
  }

  /** Keeps up with what the machine tells on a line. */
  listen(protocol: RemoteVariableProtocol): Subscription {
    this.listeners++;
    const listening = protocol.variableStatesChanged.subscribe(states => states.forEach(state => this.receiveState(state)));
    listening.add(protocol.variableValuesChanged.subscribe(values => values.forEach(value => this.receive(value))));
    listening.add(() => --this.listeners || this.rest(protocol));
    return listening;
  }

  /** What the variable will hold once all that is on its way has arrived; nothing when nothing is. */
  getExpectedValue(variableName: string): VariableValue['value'] {
    return this.variables.get(variableName)?.getExpected();
  }

  /** Whether its variable may still come to show something that the write contradicts. */
  expectsOther(write: Write): boolean {
    return !!this.variables.get(write.variableName)?.expectsOther(write);
  }

  isLost(variableName: string): boolean {
    return this.lost.has(variableName);
  }

  /** Sends a write and yields what becomes of it. One without an answer turns out as taken when the machine shows its value. */
  send(write: Write, received: VariableValue['value'], send: () => Observable<WriteOutcome>): Observable<WriteOutcome> {
    const variable = this.variables.get(write.variableName) ?? new PendingVariable();
    this.variables.set(write.variableName, variable);
    const isLost = this.isLost(write.variableName);
    // A server also takes what is for a machine that is offline.
    const judge = (answer: WriteOutcome): Fate => (isLost && answer === 'taken' ? 'missed' : answer);
    const fate = variable.send(write, received, () => send().pipe(map(judge)));
    const outcome = fate.pipe(map(each => (each === 'missed' ? 'unanswered' : each)));
    this.owed.forEach(debt => debt.giveWay(write, outcome));
    return outcome;
  }

  /** Has a write sent until the machine shows its value, though its screen may be gone by then. */
  owe(write: Write, protocol: RemoteVariableProtocol, send: () => Observable<WriteOutcome>): Observable<WriteOutcome> {
    const debt = new OwedWrite(write, protocol, send, this);
    debt.watching.add(this.listen(protocol));
    debt.watching.add(() => this.owed.delete(debt));
    this.owed.add(debt);
    this.asked.add(write.variableName);
    debt.send();
    debt.ask();
    return debt.outcome;
  }

  /** Comes after each closed screen, with which the host may have ended what tells of the machine. */
  askForOwed(): void {
    this.owed.forEach(debt => debt.ask());
  }

  receive(received: VariableValue): void {
    const { variableName, value, state } = received;
    // What the machine can't vouch for says nothing about what has arrived.
    if (state === VariableStateEnum.Abnormal) return;
    this.lost.delete(variableName);
    this.variables.get(variableName)?.receive(value);
    this.owed.forEach(debt => debt.receive(received));
  }

  /** Comes with the last listener. Until then a screen may follow what was asked for. */
  private rest(protocol: RemoteVariableProtocol): void {
    // Nobody would hear of a machine that is back.
    this.lost.clear();
    const names = [...this.asked];
    this.asked.clear();
    // A machine without a name may have screens that this memory doesn't know.
    if (!names.length || protocol.machineId === undefined) return;
    protocol.unsubscribeVariableStates(names);
    protocol.tryStopVariables(names, '');
  }

  private receiveState({ variableName, state }: VariableState): void {
    if (state === VariableStateEnum.Offline || state === VariableStateEnum.Unbind) this.lost.add(variableName);
    else if (this.lost.delete(variableName)) this.owed.forEach(debt => debt.isTo(variableName) && debt.ask());
  }
}
