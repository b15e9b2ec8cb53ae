/*
 * Drives conditions with scripted states and values and compares what comes out, in order. The
 * helpers build conditions, and observe wires a fake line through the remote communicator into a
 * ConditionItemsResultObserver and collects two answers from each emission: whether the list holds
 * and whether it is sure to. The first tables and the operand test look at the plain answer and a
 * later table at the sure one. The last tests take a machine that goes offline and a setting of
 * the wrong type.
 */
import { expect, test } from 'vitest';
import { VariableStateEnum } from '../../../communication/variable/variable-records';
import { RemoteVariableCommunicator } from '../../../remote/communication/variable/remote-variable-communicator';
import { FakeLine } from '../../../testing/fake-line';
import { ConditionItemsResultObserver } from './condition-items-result-observer';
import { BitConditionModel, ConditionItemModel, RelationalOperator, WordConditionModel } from './condition-records';

const [None, And, Or] = [0, 1, 2];
const { Equal, NotEqual, GreaterThan, LessThan, GreaterOrEqual, LessOrEqual } = RelationalOperator;
const { Abnormal, Offline } = VariableStateEnum;

const variable = (variableName: string) => ({ variableName, variableVersion: 1 });
const constant = (operator: number, constValue: number | string) => ({ valueType: 0, operator, constValue });
/**
 * What is passed in more comes last and wins, so bitConditionLogic: 0 turns the condition into "is
 * off".
 */
const isOn = (name: string, more: Partial<BitConditionModel> = {}) => ({ ...variable(name), bitConditionLogic: 1, ...more });

function item(relationType: number, condition: object, index = 0): ConditionItemModel {
  // The shape of the condition picks its type: with a bitConditionLogic it is a bit condition,
  // otherwise a word condition.
  const conditionType = 'bitConditionLogic' in condition ? 0 : 1;
  return { index, conditionType, relationType, condition: condition as BitConditionModel };
}

/** Follows the conditions over a line on which every variable can be read. */
function observe(items: ConditionItemModel[], variables = ['A', 'B']) {
  const line = new FakeLine();
  const communicator = new RemoteVariableCommunicator(line);
  const results: boolean[] = [];
  const sure: boolean[] = [];
  const observer = new ConditionItemsResultObserver(items, communicator, { getVariableName: () => undefined });
  observer.conditionResultChanged.subscribe(({ value, isSure }) => {
    results.push(value);
    sure.push(isSure);
  });
  // The subscription has to stand before this call, because a Subject doesn't replay what was
  // emitted earlier.
  observer.requestData('app');
  // These states add nothing to the results; the tests count on the first entry coming from the
  // first value pushed.
  variables.forEach(name => line.pushState(name));
  return { line, results, sure };
}

// Each row gives a condition on A, the value pushed and whether the condition then holds. In the
// "between" rows 100 passes "at least 0" but fails "less than 100". In the "outside" rows 101
// passes the first comparison, -1 the second and 50 neither; their relation is the text '2', which
// must work like the number.
test.each<[string, object, number | string, boolean]>([
  ['on', isOn('A'), 1, true],
  ['on, as a text', isOn('A'), '1', true],
  ['2 is neither on', isOn('A'), 2, false],
  ['nor off', isOn('A', { bitConditionLogic: 0 }), 2, false],
  ['off', isOn('A', { bitConditionLogic: 0 }), 0, true],
  ['one bit of a word', isOn('A', { isBitwiseIndex: true, bitIndex: 3 }), 8, true],
  ['one bit of a negative word', isOn('A', { isBitwiseIndex: true, bitIndex: 3 }), -8, true],
  ['another bit', isOn('A', { isBitwiseIndex: true, bitIndex: 3 }), 7, false],
  ['greater', { relationType: None, baseVariableValue: constant(GreaterThan, 5) }, 10, true],
  ['not less', { relationType: None, baseVariableValue: constant(LessOrEqual, 5) }, 10, false],
  ['a number stored as a text', { relationType: None, baseVariableValue: constant(Equal, '3') }, 3, true],
  ['letters equal nothing', { relationType: None, baseVariableValue: constant(Equal, 'ab') }, 'ab', false],
  ['letters differ from all', { relationType: None, baseVariableValue: constant(NotEqual, 'ab') }, 'ab', true],
  ['an unknown operator', { relationType: None, baseVariableValue: constant(9, 3) }, 3, false],
  ['no operator', { relationType: None, baseVariableValue: constant(null as never, 3) }, 3, false],
  ...[0, 50, 99, 100].map((value): [string, object, number, boolean] => [
    `between, ${value}`,
    { relationType: And, baseVariableValue: constant(GreaterOrEqual, 0), realtionVariableValue: constant(LessThan, 100) },
    value,
    value < 100,
  ]),
  ...[-1, 50, 101].map((value): [string, object, number, boolean] => [
    `outside, ${value}`,
    { relationType: '2', baseVariableValue: constant(GreaterThan, 100), realtionVariableValue: constant(LessThan, 0) },
    value,
    value !== 50,
  ]),
])('one condition: %s', (_, condition, value, holds) => {
  const { line, results } = observe([item(None, { ...variable('A'), ...condition })]);
  line.pushValue('A', value);
  // Comparing the whole array also proves that one value makes exactly one report.
  expect(results).toEqual([holds]);
});

test('an operand that is a variable', () => {
  const operand = { ...variable('B'), valueType: 1, operator: GreaterThan };
  const condition: Partial<WordConditionModel> = { ...variable('A'), relationType: None, baseVariableValue: operand };
  const { line, results } = observe([item(None, condition)]);
  // B alone gives false, since A has no value yet. Then 6 > 5 holds and 6 > 7 doesn't. The last
  // push would hold as 6 > 1, but an operand in an abnormal state makes the comparison fail.
  line.pushValue('B', 5);
  line.pushValue('A', 6);
  line.pushValue('B', 7);
  line.pushValue('B', 1, Abnormal);
  expect(results).toEqual([false, true, false, false]);
});

// Each row lists the conditions, the values in the order they are pushed and the result after each
// report. In the first row B = 1 gives true and true; then A = 0 starts the chain with false, and
// "and" keeps it there. A single "or" joins the starting true, so it holds even when its own
// condition is false.
test.each<[string, ConditionItemModel[], [string, number][], boolean[]]>([
  [
    'what has not reported does not count',
    [item(None, isOn('A')), item(And, isOn('B'), 1)],
    [
      ['B', 1],
      ['A', 0],
    ],
    [true, false],
  ],
  [
    'the index orders',
    [item(Or, isOn('B'), 1), item(None, isOn('A'), 0)],
    [
      ['A', 0],
      ['B', 1],
    ],
    [false, true],
  ],
  ['a single "or" always holds', [item(Or, isOn('A'))], [['A', 0]], [true]],
  ['an unknown variable takes no part', [item(None, isOn('A')), item(And, { ...isOn(''), variableVersion: 0 }, 1)], [['A', 1]], [true]],
  [
    'an unknown variable compared with a known one never holds',
    [
      item(None, isOn('A')),
      item(
        And,
        {
          relationType: Or,
          baseVariableValue: constant(Equal, 1),
          realtionVariableValue: { ...variable('B'), valueType: 1, operator: NotEqual },
        },
        1,
      ),
    ],
    [
      ['A', 1],
      ['B', 1],
    ],
    [true, false],
  ],
])('a list: %s', (_, items, values, expected) => {
  const { line, results } = observe(items);
  values.forEach(([name, value]) => line.pushValue(name, value));
  expect(results).toEqual(expected);
});

// Here silent conditions count as false instead of being left out. With A = 1 and B silent, "and"
// gives false while "or" would give true. A condition whose variable can't be found never reports,
// so joined with "and" it keeps the list from being sure.
test.each<[string, ConditionItemModel[], (string | [string, number])[], boolean[]]>([
  ['"and" waits for both', [item(None, isOn('A')), item(And, isOn('B'), 1)], [['A', 1], ['B', 1]], [false, true]], // prettier-ignore
  ['"or" is content with one', [item(None, isOn('A')), item(Or, isOn('B'), 1)], [['B', 1]], [true]],
  ['an unknown variable blocks', [item(None, isOn('A')), item(And, isOn(''), 1)], [['A', 1]], [false]],
  ['what was known before a cut is old', [item(None, isOn('A'))], [['A', 1], 'cut', ['A', 1]], [true, false, true]], // prettier-ignore
])('a list that is sure to hold: %s', (_, items, steps, expected) => {
  const { line, sure } = observe(items);
  for (const step of steps) {
    if (typeof step !== 'string') line.pushValue(...step);
    else {
      // Coming back makes the observer drop its sure results and emit at once, which is the false
      // between the two values.
      line.reconnect();
      line.pushState('A');
    }
  }
  expect(sure).toEqual(expected);
});

test('a machine that goes offline and comes back with the same value', () => {
  const { line, results } = observe([item(None, isOn('A'))]);
  line.pushValue('A', 1);
  // Going offline reports false and clears the remembered value, so the same value counts as news
  // after the return.
  line.pushState('A', Offline);
  line.pushState('A');
  line.pushValue('A', 1);
  // The value after the return is one report, not one for each return.
  expect(results).toEqual([true, false, true, true]);
});

test('an unknown type of condition is refused', () => {
  // Condition types are compared without conversion, so the text '1' isn't a word condition,
  // although relations may be texts. The error is thrown while observe runs, hence the wrapped
  // call.
  const wrong = { ...item(None, isOn('A')), conditionType: '1' as never };
  expect(() => observe([wrong])).toThrow('Unknown ConditionType :1');
});
