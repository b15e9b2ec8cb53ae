/*
 * Checks which state id a light picks for a value, and which lists of states are refused.
 * Operators are built straight from plain lists and asked with getStateId, with no screen or
 * machine.
 */
import { expect, test } from 'vitest';
import { IndicatorLightType } from '../../model/element-model';
import { BitConditonLogic, RelationalOperator } from '../shared/conditions/condition-records';
import { createIndicatorLightOperator, LightState } from './indicator-light-operators';

/**
 * Neither id is 0 or 1, so a result can't be mistaken for a position in the list.
 */
const off: LightState = { id: 7, condition: { logic: BitConditonLogic.Off } };
const on: LightState = { id: 3, condition: { logic: BitConditonLogic.On } };

// 6 is 110 in binary: bit 1 is on, bit 0 is off.
test.each([
  ['zero', {}, 0, off],
  ['a positive value', {}, 7, on],
  ['a negative value', {}, -3, on],
  ['no value', {}, undefined, off],
  ['a bit that is on', { isBitwiseIndex: true, bitIndex: 1 }, 6, on],
  ['a bit that is off', { isBitwiseIndex: true, bitIndex: 0 }, 6, off],
])('a bit light for %s', (_, settings, value, { id }) => {
  expect(createIndicatorLightOperator([on, off], { type: IndicatorLightType.Bit, settings }).getStateId(value)).toBe(id);
});

test('a word light shows the first state, by id, that holds, and the last for all else', () => {
  const greaterThan = (id: number, operand: number) => ({ id, condition: { operator: RelationalOperator.GreaterThan, operand } });
  // State 2 needs no condition as it sorts last. 10 isn't greater than 10, but passes the 5 of
  // state 1.
  const states = [{ id: 2 }, greaterThan(0, 10), greaterThan(1, 5)];
  const light = createIndicatorLightOperator(states, { type: IndicatorLightType.Word, settings: {} });
  expect([12, '12', 10, 7, 3, 'n/a'].map(value => light.getStateId(value))).toEqual([0, 0, 1, 1, 2, 2]);
});

test.each([
  ['two off states', [off, off], 'Dumplicate off state.'],
  ['two on states', [on, on], 'Dumplicate on state.'],
  ['a state without a condition', [off, { id: 1 }], 'Invalid bit condition.'],
])('a bit light with %s is refused', (_, states, error) => {
  // The constructor refuses, before any value comes.
  expect(() => createIndicatorLightOperator(states, { type: IndicatorLightType.Bit, settings: {} })).toThrow(error);
});
