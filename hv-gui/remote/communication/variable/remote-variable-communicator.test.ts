/*
 * Runs a RemoteVariableCommunicator on a fake line that records what is asked of it and lets a
 * test push values, states and reconnections. The tests compare either the recorded calls or what
 * observers and writers get to hear. Requests may be put off to a later turn, so calls are read
 * through `takeCalls`, which moves the fake clock and empties the record. Later tests cover writes
 * that a machine must get, which outlive the communicator that sent them.
 */
import { EMPTY, of, throwError } from 'rxjs';
import { beforeEach, expect, test, vi } from 'vitest';
import { VariableStateEnum } from '../../../communication/variable/variable-records';
import { WriteOutcome } from '../../../communication/variable/write-outcome';
import { PerViewVariableCommunicator } from '../../../elements/per-view-variable-communicator';
import { FakeLine } from '../../../testing/fake-line';
import { RemoteVariableProtocol } from '../../remote-protocols';
import { RemoteVariableCommunicator } from './remote-variable-communicator';

let line: FakeLine;
let communicator: RemoteVariableCommunicator;

beforeEach(() => {
  vi.useFakeTimers();
  line = new FakeLine();
  communicator = new RemoteVariableCommunicator(line);
});

/** The calls since the last look, once those put off to the next turn are out. */
function takeCalls() {
  // One millisecond is enough to run the timers of the next turn, and too little to reach the
  // delays of 5 seconds that the tests step through themselves.
  vi.advanceTimersByTime(1);
  return line.calls.splice(0);
}

test('many observers share one subscription, asked for once a turn', () => {
  const seen: unknown[] = [];
  const note =
    (who: string) =>
    ([{ value }]: { value?: unknown }[]) =>
      seen.push([who, value]);
  const first = communicator.openVariables(['A', 'B'], 'app').subscribe(note('first'));
  const second = communicator.openVariables(['A'], 'app').subscribe(note('second'));
  // A is wanted by two observers but named once, and both requests of the turn go out as one.
  expect(takeCalls()).toEqual([['open', ['A', 'B'], 'app']]);

  line.pushValue('A', 1);
  // While others watch A, its last value is handed to a newcomer at once, so this observer gets
  // its 1 though it leaves in the same statement.
  communicator.openVariables(['A'], 'app').subscribe(note('late')).unsubscribe();
  expect(seen).toEqual([
    ['first', 1],
    ['second', 1],
    ['late', 1],
  ]);

  first.unsubscribe();
  // Only B is stopped, because the second observer still watches A.
  expect(takeCalls()).toEqual([['stop', ['B'], 'app']]);
  second.unsubscribe();
  expect(takeCalls()).toEqual([['stop', ['A'], 'app']]);

  // An old value says nothing about a machine that nobody watched meanwhile.
  communicator.openVariables(['A'], 'app').subscribe(note('again'));
  communicator.openVariables(['A'], 'app').subscribe(note('again, too'));
  expect(seen).toHaveLength(3);
});

test('what the next screen shows too stays open, whatever else it has opened before the last one closed', () => {
  const last = communicator.openVariables(['A']).subscribe();
  takeCalls();
  communicator.openVariables(['B']).subscribe();
  last.unsubscribe();
  communicator.openVariables(['A']).subscribe();
  // The first open already names A, but the stop that follows would end it. A second open after
  // the stop leaves A open in the end.
  expect(takeCalls()).toEqual([
    ['open', ['B', 'A'], ''],
    ['stop', ['A'], ''],
    ['open', ['A'], ''],
  ]);
});

test('a new connection asks again for what is still watched', () => {
  communicator.subscribeVariableStates(['A']).subscribe();
  communicator.openVariables(['A'], 'one').subscribe();
  communicator.openVariables(['B'], 'two').subscribe();
  communicator.openVariables(['Gone'], 'two').subscribe().unsubscribe();
  communicator.openVariables(['A'], 'closed pop-up').subscribe().unsubscribe();
  communicator.subscribeUserDeviceAlarms('one').subscribe();
  communicator.subscribeUserDeviceAlarms('one').subscribe();
  // Drops the first requests, so that what follows is only what the reconnection causes.
  takeCalls();
  line.reconnect();
  // States come before values and values before alarms, as in `renew`. Names without an observer
  // are left out, and two alarm observers of the same app lead to one request.
  expect(takeCalls()).toEqual([
    ['follow', ['A']],
    ['open', ['A'], 'one'],
    ['open', ['B'], 'two'],
    ['alarms', 'one'],
  ]);
});

test('an observer that fails or leaves does not disturb the others', () => {
  const seen: unknown[] = [];
  // The callback may name `other` before its declaration because it runs only with the first
  // pushed value. By then `other` exists and is removed in the middle of the delivery, so only the
  // third observer notes the 5.
  const leaving = communicator.openVariable('A').subscribe(() => other.unsubscribe());
  const other = communicator.openVariable('A').subscribe(({ value }) => seen.push(value));
  communicator.openVariable('A').subscribe(({ value }) => seen.push(value));
  line.pushValue('A', 5);
  expect(seen).toEqual([5]);
  leaving.unsubscribe();
});

test('a write goes out unheard', () => {
  communicator.write('A', 5);
  communicator.writeWordByBit('A', 3, 1);
  expect(takeCalls()).toEqual([
    ['write', 'A', 5],
    ['write bit', 'A', 3, 1],
  ]);
});

// A host may answer with an outcome, a boolean, an error, an empty stream or nothing. Silence
// counts as taken, while `false` and an error count as refused.
test.each<[string, () => ReturnType<RemoteVariableProtocol['writeVariable']>, WriteOutcome]>([
  ['yields what became of it', () => of('unanswered'), 'unanswered'],
  ['yields that it was sent', () => of(true), 'taken'],
  ['yields that it was not sent', () => of(false), 'refused'],
  ['fails', () => throwError(() => new Error('No such variable')), 'refused'],
  ['yields nothing', () => EMPTY, 'taken'],
  ['gives nothing back', () => undefined, 'taken'],
])('a host that %s is understood', (_, writeVariable, outcome) => {
  const seen: WriteOutcome[] = [];
  new RemoteVariableCommunicator(Object.assign(line, { writeVariable })).write('A', 5).subscribe(each => seen.push(each));
  expect(seen).toEqual([outcome]);
});

/**
 * The prefix keeps both `write` and `write bit`. The other calls are lost to later looks, since
 * the record is emptied.
 */
const takeWrites = () => takeCalls().filter(([call]) => String(call).startsWith('write'));

test('what a machine must get is sent until it is taken, though its screen is gone', () => {
  const view = new PerViewVariableCommunicator(communicator);
  line.isUp = false;
  view.dispose();
  const outcomes: WriteOutcome[] = [];
  view.writeSurely('A', 0).subscribe(outcome => outcomes.push(outcome));
  view.writeSurely('A', 0, 3);
  communicator.dispose();
  // The line is down, so both first tries end as unsent and leave no call.
  expect(takeWrites()).toEqual([]);

  const both = [
    ['write', 'A', 0],
    ['write bit', 'A', 3, 0],
  ];
  // An unanswered and a refused try are both repeated with the next connection. The third round
  // comes after 5 seconds without a new connection.
  line.outcome = of('unanswered');
  line.reconnect();
  expect(takeWrites()).toEqual(both);
  line.outcome = of('refused');
  line.reconnect();
  expect(takeWrites()).toEqual(both);
  line.outcome = of('taken');
  vi.advanceTimersByTime(5000);
  expect(takeWrites()).toEqual(both);
  expect(outcomes).toEqual(['unsent', 'unanswered', 'refused', 'taken']);
  line.reconnect();
  expect(takeWrites()).toEqual([]);
  line.pushValue('A', 0);
  vi.advanceTimersByTime(5000);
  // The communicator is disposed, so only the two debts could still hold on to the line. Once 0
  // has been shown and the time is over, neither does.
  expect(line.connected.observed).toBe(false);
});

const again = [['write', 'A', 0]];

/**
 * The write is marked unsent and never leaves. The outcome is then set back, so that a repeated
 * write is taken.
 */
function giveInVain(value: number) {
  line.outcome = of('unsent');
  communicator.write('A', value);
  line.outcome = of('taken');
}

// After 5 seconds the value is asked for once if the write is still owed, and a shown 1 then leads
// to another write of 0. A write of 1 cancels the debt only if it may have left. The last case
// moves the wall clock on by 5 minutes without running any timer, and the debt is expected to be
// dropped.
test.each<[string, () => unknown, unknown[][]]>([
  ['shows something else', () => undefined, again],
  ['has shown it since', () => line.pushValue('A', 0), []],
  ['cannot vouch for what it shows', () => line.pushValue('A', 0, VariableStateEnum.Abnormal), again],
  ['has been given something else since', () => communicator.write('A', 1), []],
  ['has been given something else that never left', () => giveInVain(1), again],
  ['has long been left to others, though the phone has slept', () => vi.setSystemTime(Date.now() + 300_000), []],
])('what a machine must get is sent again after a while if the machine %s', (_, happen, repeated) => {
  communicator.writeSurely('A', 0);
  communicator.dispose();
  line.pushValue('A', 1);
  happen();
  takeCalls();
  vi.advanceTimersByTime(5000);
  expect(takeCalls().filter(([call]) => call === 'open')).toHaveLength(repeated.length);
  line.pushValue('A', 1);
  line.pushValue('A', 1);
  expect(takeWrites()).toEqual(repeated);
});

test('what a server takes for a machine that is offline is not said to be taken, until it is sent again', () => {
  const seen: WriteOutcome[][] = [[], []];
  communicator.openVariable('A').subscribe();
  line.pushValue('A', 1);
  line.pushState('A', VariableStateEnum.Offline);
  communicator.write('A', 0).subscribe(outcome => seen[0].push(outcome));
  communicator.writeSurely('A', 0).subscribe(outcome => seen[1].push(outcome));
  vi.advanceTimersByTime(60_000);
  // The first 1 shows that the machine is back, so the repeated write is no longer judged as
  // missed and its answer counts. The plain write was missed for good: even the 0 at the end
  // doesn't make it taken.
  for (const value of [1, 1, 0]) line.pushValue('A', value);
  expect(seen).toEqual([['unanswered'], ['unanswered', 'taken']]);
});

test('what was written while a machine was offline is neither counted on nor said to be taken when it is back', () => {
  const seen: WriteOutcome[] = [];
  line.pushState('A', VariableStateEnum.Offline);
  communicator.write('A', 0).subscribe(outcome => seen.push(outcome));
  // A missed write leaves the queue at once and isn't kept as doubtful, so nothing is expected and
  // a later 0 proves nothing.
  expect(communicator.getExpectedValue('A')).toBeUndefined();
  line.outcome = of('refused');
  communicator.write('A', 0).subscribe(outcome => seen.push(outcome));
  line.pushValue('A', 0);
  expect(seen).toEqual(['unanswered', 'refused']);
});

test('what a machine showed before a short press does not pass for the end of that press', () => {
  communicator.openVariable('A').subscribe();
  line.pushValue('A', 0);
  communicator.write('A', 1);
  line.outcome = of('refused');
  communicator.writeSurely('A', 0);
  line.outcome = of('taken');
  // The 0 is what A held before the press, as the 1 is still on its way. If it settled the debt,
  // the 1 after it would stay, so one more write of 0 is expected.
  for (const value of [0, 1]) line.pushValue('A', value);
  takeCalls();
  vi.advanceTimersByTime(5000);
  expect(takeWrites()).toEqual(again);
});

test.each<[string, () => void]>([
  ['shows that it goes on', () => line.pushValue('A', 1)],
  ['tells no value', () => vi.advanceTimersByTime(5000)],
])('a machine that was offline gets what it must get once it is back and %s', (_, happen) => {
  line.pushState('A', VariableStateEnum.Offline);
  communicator.writeSurely('A', 0);
  communicator.dispose();
  vi.advanceTimersByTime(60_000);
  // A whole minute offline brings no repetition: the list holds only the first try.
  expect(takeWrites()).toEqual(again);
  line.pushState('A');
  happen();
  expect(takeWrites()).toEqual(again);
});

test('a machine that is back is asked once for what it is owed, however many variables it has', () => {
  const names = ['A', 'B', 'C'];
  names.forEach(name => line.pushState(name, VariableStateEnum.Offline));
  communicator.writeSurely('B', 0);
  // Drops what `writeSurely` asked for itself, so that only the return of the machine is looked
  // at.
  takeCalls();
  names.forEach(name => line.pushState(name));
  expect(takeCalls()).toEqual([
    ['follow', ['B']],
    ['open', ['B'], ''],
  ]);
});

test('what the host tells of a machine because something is owed to it ends with the last screen of that machine', () => {
  // The name must be there before the two communicators are made, because the constructor looks up
  // the shared memory by it.
  const machine = Object.assign(line, { machineId: 'press' });
  const [first, next] = [new RemoteVariableCommunicator(machine), new RemoteVariableCommunicator(machine)];
  first.writeSurely('A', 0);
  first.writeSurely('B', 0);
  first.dispose();
  line.pushValue('A', 0);
  line.pushValue('B', 0);
  takeCalls();
  // Both debts were settled by the pushed zeros, so `next` is the last listener, and its end gives
  // back the names asked for on account of the debts.
  next.dispose();
  expect(takeCalls()).toEqual([
    ['unfollow', ['A', 'B']],
    ['stop', ['A', 'B'], ''],
  ]);
});

test('closing a screen ends what it follows, and nothing of another screen', () => {
  const [main, popup] = [new PerViewVariableCommunicator(communicator), new PerViewVariableCommunicator(communicator)];
  const seen: unknown[] = [];
  main.openVariable('A').subscribe(({ value }) => seen.push(value));
  popup.openVariable('A').subscribe();
  popup.openVariable('B').subscribe().unsubscribe();
  takeCalls();
  popup.dispose();
  popup.openVariable('C').subscribe();
  // A isn't stopped because the main screen still follows it. C is stopped although it was opened
  // after the screen had closed.
  expect(takeCalls().filter(([call]) => call === 'stop')).toEqual([['stop', ['B', 'C'], '']]);
  line.pushValue('A', 1);
  expect(seen).toEqual([1]);
});
