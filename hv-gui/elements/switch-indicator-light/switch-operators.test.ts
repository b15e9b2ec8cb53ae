/*
 * Runs switch operators against a fake line and checks what they write, when they refuse, and what
 * a tap means. Tests build their operators with createSwitch, push values or states into the line,
 * then tap and read line.calls. There noteTap settles what a tap means without writing, while
 * execute writes. Time is faked and moves only when a test advances it, so taps in a row fall on
 * the same moment unless a pause stands between them. Each write ends with the value written,
 * hence the many at(-1).
 */
import { expect, test, vi } from 'vitest';
import { VariableStateEnum } from '../../communication/variable/variable-records';
import { ConsoleLoggerService } from '../../logger';
import { BitSwitchOperation, SwitchType, WordSwitchOperation } from '../../model/element-model';
import { HalvaneDataType } from '../../model/shared/data-type/halvane-data-type';
import { RemoteVariableCommunicator } from '../../remote/communication/variable/remote-variable-communicator';
import { FakeLine } from '../../testing/fake-line';
import { Painter } from '../base/painter';
import { BitSwitchSettings, createSwitchOperator, SwitchSettings, WordSwitchSettings } from './switch-operators';

const variable = { variableName: 'A', variableVersion: 1 };
const { On, Off, Inverse, Restoration } = BitSwitchOperation;
const { Add, Subtract, SetConstant } = WordSwitchOperation;
const { Int32, Float } = HalvaneDataType;

/**
 * The given settings come last and win, so a case can even take away the version of the variable.
 */
function bit(operation: BitSwitchOperation, settings?: Partial<BitSwitchSettings>): SwitchSettings {
  return { type: SwitchType.Bit, settings: { ...variable, operation, ...settings } };
}

function word(operation: WordSwitchOperation, settings: Omit<WordSwitchSettings, 'operation'>): SwitchSettings {
  return { type: SwitchType.Word, settings: { ...variable, operation, ...settings } };
}

/**
 * Operators made here share one context, and with it the line and the painter. The neighbour is
 * undefined unless a second switch is given.
 */
function createSwitch(settings: SwitchSettings, ...neighbours: SwitchSettings[]) {
  // Comes first, so that timers set while the rest is built are fake, too, and can be run below.
  vi.useFakeTimers();
  const line = new FakeLine();
  const variableCommunicator = new RemoteVariableCommunicator(line);
  const painter = new Painter(new ConsoleLoggerService());
  const context = { variableCommunicator, variableStore: { getVariableName: () => undefined }, signalRAppId: 'app', painter };
  const [operator, neighbour] = [settings, ...neighbours].map(each => createSwitchOperator(context, each));
  vi.runAllTimers();
  // Drops what the set-up itself has called, so that the tests see only their own writes.
  line.calls.length = 0;
  return { line, operator, neighbour, context };
}

/**
 * Bit 2 weighs 4, so it is on in 4 and 5 and off in 0.
 */
const third = { isBitwiseIndex: true, bitIndex: 2 };
const writeOnly = { isWriteOnly: true };

// Each row has the settings, the value received and the one call expected. 95 + 10 is cut to 100,
// and 3 - 5 is raised to 0, so a limit of zero counts as a limit. '5' + 2 must give 7, not '52'. A
// constant of 7 passes a maxValue of 5 uncut.
test.each<[string, SwitchSettings, number | string, unknown[]]>([
  ['on', bit(On), 0, ['write', 'A', 1]],
  ['off', bit(Off), 1, ['write', 'A', 0]],
  ['inverse of zero', bit(Inverse), 0, ['write', 'A', 1]],
  ['inverse of any other value', bit(Inverse), 5, ['write', 'A', 0]],
  ['inverse of a zero that is called false', bit(Inverse), false as never, ['write', 'A', 1]],
  ['inverse of a bit that is called false', bit(Inverse, third), false as never, ['write bit', 'A', 2, 1]],
  ['inverse of a text, which lights show as on', bit(Inverse), '0', ['write', 'A', 0]],
  ['inverse of nothing', bit(Inverse), '', ['write', 'A', 0]],
  ['inverse of a bit of nothing', bit(Inverse, third), null as never, ['write bit', 'A', 2, 0]],
  ['one bit on', bit(On, third), 0, ['write bit', 'A', 2, 1]],
  ['inverse of a bit that is on', bit(Inverse, third), 4, ['write bit', 'A', 2, 0]],
  ['inverse of a bit that is off', bit(Inverse, { ...third, bitIndex: 0 }), 4, ['write bit', 'A', 0, 1]],
  ['inverse of the highest bit', bit(Inverse, { ...third, bitIndex: 31 }), 2 ** 31, ['write bit', 'A', 31, 0]],
  ['add', word(Add, { operand: 2 }), '5', ['write', 'A', 7]],
  ['add up to the limit', word(Add, { operand: 10, dataType: Int32, maxValue: 100 }), 95, ['write', 'A', 100]],
  ['add up to the limit of the type', word(Add, { operand: 1, dataType: Int32 }), 2147483647, ['write', 'A', 2147483647]],
  ['subtract', word(Subtract, { operand: 0.5, dataType: Float }), 2, ['write', 'A', 1.5]],
  ['subtract down to a limit of zero', word(Subtract, { operand: 5, dataType: Int32, minValue: 0 }), 3, ['write', 'A', 0]],
  ['a constant, beyond any limit', word(SetConstant, { operand: 7, dataType: Int32, maxValue: 5 }), 3, ['write', 'A', 7]],
])('writes %s', (_, settings, value, call) => {
  const { line, operator } = createSwitch(settings);
  // None of these switches is write-only, so even a plain on or a constant waits for a first
  // value.
  expect(operator.canExecute()).toBe(false);
  line.pushValue('A', value);
  const write = operator.execute();
  expect(line.calls).toEqual([call]);
  // originValue stays as it was received: the text '5' next to a new 7. For a bit it is the whole
  // variable, such as 4, while newValue is just the bit.
  expect(write?.change).toEqual({ variableName: 'A', originValue: value, newValue: call.at(-1) });
});

// After 5 and two taps, the echoes 5 and 6 are known values, so the third tap still counts from 7
// and writes 8. 50 is not among them and starts the count anew at 51. Plain addition would give
// 0.30000000000000004 for the third step of 0.1, but exactly 0.3 is expected. With the line cut, a
// tap sends nothing and must not count: the next writes 6, not 7.
test.each<[string, SwitchSettings, unknown[], unknown[]]>([
  ['from each other', word(Add, { operand: 1 }), [5, 'tap', 'tap', 'tap'], [6, 7, 8]],
  ['through the echoes of the first', word(Add, { operand: 1 }), [5, 'tap', 'tap', 5, 6, 'tap', 7, 'tap'], [6, 7, 8, 9]],
  ['through echoes in single precision', word(Add, { operand: 0.1 }), [0, 'tap', 'tap', Math.fround(0.1), 'tap'], [0.1, 0.2, 0.3]],
  ["from somebody else's value", word(Add, { operand: 1 }), [5, 'tap', 50, 'tap'], [6, 51]],
  ['from the value received when nothing was sent', word(Add, { operand: 1 }), [5, 'cut', 'tap', 'restore', 'tap'], [6]],
])('quick taps count %s', (_, settings, steps, written) => {
  const { line, operator } = createSwitch(settings);
  for (const step of steps) {
    if (step === 'tap') operator.execute();
    else if (step === 'cut' || step === 'restore') line.isUp = step === 'restore';
    else line.pushValue('A', step as number);
  }
  expect(line.calls.map(call => call.at(-1))).toEqual(written);
});

test('an inverse goes by the value received, however often it is tapped', () => {
  const { line, operator } = createSwitch(bit(Inverse));
  line.pushValue('A', 0);
  operator.execute();
  operator.execute();
  // Counting from the first write, as sums do, would have made the second a 0.
  expect(line.calls.map(call => call.at(-1))).toEqual([1, 1]);
});

/** Values, pauses in milliseconds, and taps. */
type Steps = (number | `${number} ms` | 'tap')[];

// 399 ms after a variable has gone off, a tap still means stop, and at 400 ms it means start.
// Saying the same 0 again doesn't restart that time. Stops 390 ms apart each extend the last, so
// all four stay 0. A start isn't extended: the tap at 390 ms repeats it, the one at 400 ms stops.
test.each<[string, SwitchSettings, Steps, number[]]>([
  ['what has just gone off', bit(Inverse), [1, '400 ms', 0, '399 ms', 'tap'], [0]],
  ['what has gone off, on and off again', bit(Inverse), [1, '400 ms', 0, 1, 0, 'tap'], [0]],
  ['what was drawn as off only a while later', bit(Inverse), [1, 0, '2000 ms', 1, '1 ms', 0, '450 ms', 'tap'], [0]],
  ['what has been off for a while, though it has just been said again', bit(Inverse), [1, 0, '400 ms', 0, 'tap'], [1]],
  ['the first value of all', bit(Inverse), [0, 'tap'], [1]],
  ['other bits that have just changed', bit(Inverse, third), [4, '400 ms', 5, 'tap'], [0]],
  ['a stop, however often it is tapped', bit(Inverse), [1, 'tap', 0, '390 ms', 'tap', '390 ms', 'tap', '390 ms', 'tap'], [0, 0, 0, 0]],
  ['a start, which soon can be stopped', bit(Inverse), [0, 'tap', 1, '390 ms', 'tap', '10 ms', 'tap'], [1, 1, 0]],
])('an inverse knows what people mean who answer to %s', (_, settings, steps, written) => {
  const { line, operator } = createSwitch(settings);
  // Before the first value there is nothing to invert, so a tap has no meaning yet.
  expect(operator.noteTap()).toBeUndefined();
  const tapped: (number | undefined)[] = [];
  for (const step of steps) {
    if (step === 'tap') tapped.push(operator.noteTap());
    else if (typeof step === 'number') line.pushValue('A', step);
    else vi.advanceTimersByTime(parseInt(step));
  }
  expect(tapped).toEqual(written);
  // Whatever the machine says while the user is being asked.
  line.pushValue('A', written.at(-1) ? 7 : 0);
  // The settled value must win over the one just pushed. After a 1 the machine says 7, whose
  // inverse would be 0, and after a 0 it says 0, whose inverse would be 1.
  operator.execute(tapped.at(-1));
  // A single call also shows that noteTap wrote nothing.
  expect(line.calls.map(call => call.at(-1))).toEqual([written.at(-1)]);
});

test('an inverse stops what a busy page still shows as on, though it has long painted an older change', () => {
  const { line, operator, context } = createSwitch(bit(Inverse));
  const painted: (() => void)[] = [];
  // Keeps each step rather than run it, so that the test decides when a change counts as painted.
  vi.spyOn(context.painter, 'whenPainted').mockImplementation(step => void painted.push(step));
  // The first 0 changes nothing that was seen, so two steps are kept: one for the 1, one for the
  // last 0.
  for (const value of [0, 1, 0]) line.pushValue('A', value);
  // At the first tap the change to 0 is still unpainted, so the screen shows on and the tap stops.
  // The second comes 400 ms after that change was painted and starts. The pause also keeps it from
  // counting as a repeat of the first.
  const taps = painted.map(step => {
    step();
    vi.advanceTimersByTime(400);
    return operator.noteTap();
  });
  expect(taps).toEqual([0, 1]);
});

const { Offline, Unbind, Abnormal } = VariableStateEnum;
const [toggle, plus] = [bit(Inverse), word(Add, { operand: 1 })];
const lose = (line: FakeLine) => line.pushState('A', Offline);
/**
 * Brings a state but no value, unlike say below. The plus cases turn on that difference.
 */
const find = (line: FakeLine) => line.pushState('A');
const renewLine = (line: FakeLine) => line.reconnect();
const say = (line: FakeLine) => line.pushValue('A', 5);

// A toggle makes do with an old value once the machine is back or the line is new. A plus on a new
// line needs a value that came over it: find isn't enough, say is. What writes a fixed value works
// even after both a loss and a new line.
test.each<[string, SwitchSettings, ((line: FakeLine) => void)[], boolean]>([
  ['a toggle of an offline machine', toggle, [lose], false],
  ['a toggle of a machine that is not bound', toggle, [line => line.pushState('A', Unbind)], false],
  ['a toggle of a machine that is back with nothing new to say', toggle, [lose, find], true],
  ['a toggle of a machine that has spoken since', toggle, [lose, say], true],
  ['a toggle on a new line', toggle, [renewLine], true],
  ['a plus for an offline machine', plus, [lose], false],
  ['a plus on a new line', plus, [renewLine, find], false],
  ['a plus on a new line that has brought a value', plus, [renewLine, say], true],
  ['a press-and-hold of an offline machine', bit(Restoration, { isWriteOnly: true }), [lose], false],
  ['what only switches on', bit(On), [lose, renewLine], true],
  ['a constant', word(SetConstant, { operand: 7 }), [lose, renewLine], true],
])('whether %s works', (_, settings, events, works) => {
  const { line, operator, context } = createSwitch(settings);
  // Every case starts with a known 5, so a refusal comes from the events and not from a missing
  // value.
  say(line);
  events.forEach(event => event(line));
  // One that comes with a pop-up gets the last value told at once, however old it is.
  const late = createSwitchOperator(context, settings);
  expect([operator.canExecute(), late.canExecute()]).toEqual([works, works]);
});

test.each([Offline, Abnormal])('what a toggle was told to do still stops the machine in state %s, and starts nothing', state => {
  const { line, operator } = createSwitch(toggle);
  say(line);
  if (state === Offline) lose(line);
  else line.pushValue('A', 5, state);
  // SwitchControl asks with the settled value once the user has passed the dialogs. A 0 must still
  // go through by then, a 1 must not.
  expect([0, 1].map(value => operator.canExecute(value))).toEqual([true, false]);
  operator.execute(0);
  expect(line.calls).toEqual([['write', 'A', 0]]);
});

test('quick taps count on over all switches of a variable', () => {
  const { line, operator, neighbour } = createSwitch(word(Add, { operand: 1 }), word(Subtract, { operand: 1 }));
  line.pushValue('A', 5);
  operator.execute();
  operator.execute();
  neighbour.execute();
  // Counting from the received 5, the neighbour would have written 4. It takes 1 from the 7 that
  // the other switch has just sent.
  expect(line.calls.map(call => call.at(-1))).toEqual([6, 7, 6]);
});

// No value is ever pushed here, so only what needs none can write. Number() would make 0 of null
// and of an empty text, yet neither may be written as 0. A press-and-hold writes through
// writeValue while it is held, so execute has nothing to send.
test.each<[string, SwitchSettings, unknown[][]]>([
  ['on without a value', bit(On, writeOnly), [['write', 'A', 1]]],
  ['a constant without a value', word(SetConstant, { ...writeOnly, operand: 7 }), [['write', 'A', 7]]],
  ['no constant that the screen has left empty', word(SetConstant, { ...writeOnly, operand: null as never }), []],
  ['no constant that is an empty text', word(SetConstant, { ...writeOnly, operand: '' as never }), []],
  ['no inverse of what it does not know', bit(Inverse, writeOnly), []],
  ['no sum with what it does not know', word(Add, { ...writeOnly, operand: 1 }), []],
  ['nothing on a tap of a press-and-hold', bit(Restoration, writeOnly), []],
])('a switch that cannot read writes %s', (_, settings, calls) => {
  const { line, operator } = createSwitch(settings);
  operator.execute();
  expect(line.calls).toEqual(calls);
});

test('a doubtful or unreadable value writes nothing', () => {
  const { line, operator } = createSwitch(word(Add, { operand: 1 }));
  line.pushValue('A', 5, VariableStateEnum.Abnormal);
  // A doubtful state throws, even with a readable 5, while the unreadable values below come in a
  // normal state and just give undefined.
  expect(() => operator.execute()).toThrow('Can not execute.');
  // As plain numbers, '' and null would be 0, and the sum would write 1.
  for (const unreadable of ['n/a', '', null as never]) {
    line.pushValue('A', unreadable);
    expect(operator.execute()).toBeUndefined();
  }
  expect(line.calls).toEqual([]);
});

test('a variable that the machine does not have is not written', () => {
  // Being write-only, this switch needs no value, so the missing version alone keeps it from
  // writing.
  const { line, operator } = createSwitch(bit(On, { ...writeOnly, variableVersion: undefined }));
  expect(operator.execute()).toBeUndefined();
  expect(line.calls).toEqual([]);
});
