import { beforeEach, expect, test, vi } from 'vitest';
import { PerViewVariableCommunicator } from '../../../elements/per-view-variable-communicator';
import { FakeLine } from '../../../testing/fake-line';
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
  vi.runAllTimers();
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
  expect(takeCalls()).toEqual([['open', ['A', 'B'], 'app']]);

  line.pushValue('A', 1);
  communicator.openVariables(['A'], 'app').subscribe(note('late')).unsubscribe();
  expect(seen).toEqual([
    ['first', 1],
    ['second', 1],
    ['late', 1],
  ]);

  first.unsubscribe();
  expect(takeCalls()).toEqual([['stop', ['B'], 'app']]);
  second.unsubscribe();
  expect(takeCalls()).toEqual([['stop', ['A'], 'app']]);

  // An old value says nothing about a machine that nobody watched meanwhile.
  communicator.openVariables(['A'], 'app').subscribe(note('again'));
  expect(seen).toHaveLength(3);
});

test('what the next screen shows too stays open, whatever else it has opened before the last one closed', () => {
  const last = communicator.openVariables(['A']).subscribe();
  takeCalls();
  communicator.openVariables(['B']).subscribe();
  last.unsubscribe();
  communicator.openVariables(['A']).subscribe();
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
  takeCalls();
  line.reconnect();
  expect(takeCalls()).toEqual([
    ['follow', ['A']],
    ['open', ['A'], 'one'],
    ['open', ['B'], 'two'],
    ['alarms', 'one'],
  ]);
});

test('an observer that fails or leaves does not disturb the others', () => {
  const seen: unknown[] = [];
  const leaving = communicator.openVariable('A').subscribe(() => other.unsubscribe());
  const other = communicator.openVariable('A').subscribe(({ value }) => seen.push(value));
  communicator.openVariable('A').subscribe(({ value }) => seen.push(value));
  line.pushValue('A', 5);
  expect(seen).toEqual([5]);
  leaving.unsubscribe();
});

test('a write goes out unheard, and tells whether it was sent', () => {
  communicator.write('A', 5);
  communicator.writeWordByBit('A', 3, 1);
  expect(takeCalls()).toEqual([
    ['write', 'A', 5],
    ['write bit', 'A', 3, 1],
  ]);

  const isSent: boolean[] = [];
  communicator.write('A', 6).subscribe(sent => isSent.push(sent));
  line.isUp = false;
  communicator.write('A', 7).subscribe(sent => isSent.push(sent));
  communicator.write('', 8).subscribe(sent => isSent.push(sent));
  expect(isSent).toEqual([true, false, false]);
  expect(takeCalls()).toEqual([['write', 'A', 6]]);
});

test('what a machine must get is sent once the line is back, though its screen is gone', () => {
  const view = new PerViewVariableCommunicator(communicator);
  line.isUp = false;
  view.dispose();
  let sent = 0;
  view.writeSurely('A', 0).subscribe(() => sent++);
  view.writeSurely('A', 0, 3);
  communicator.dispose();
  expect(takeCalls()).toEqual([]);
  expect(sent).toBe(0);

  line.reconnect();
  expect(takeCalls()).toEqual([
    ['write', 'A', 0],
    ['write bit', 'A', 3, 0],
  ]);
  expect(sent).toBe(1);
  line.reconnect();
  expect(takeCalls()).toEqual([]);
  expect(line.connected.observed).toBe(false);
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
  expect(takeCalls().filter(([call]) => call === 'stop')).toEqual([['stop', ['B', 'C'], '']]);
  line.pushValue('A', 1);
  expect(seen).toEqual([1]);
});
