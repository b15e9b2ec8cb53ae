/*
 * Checks the number handling beneath a scale: shares, label texts, alarm colours, and the reading
 * of values and paths.
 */
import { expect, test } from 'vitest';
import { calculatePercent, toNumber } from '../shared/math';
import { changePathNumbers, getAlarmColour, getBoundLength, getLabelText } from './scale';

// For -25 the share is (-25 + 50) / 100 = 0.25. Equal bounds would divide by zero, so they have
// cases of their own.
test.each([
  ['up to its limits', -50, 50, 60, 1],
  ['down to its limits', -50, 50, -60, 0],
  ['in a range below zero', -50, 50, -25, 0.25],
  ['in a range without length', 5, 5, 5, 0],
  ['above a range without length', 5, 5, 6, 1],
])('a value has its share %s', (_, min, max, value, share) => expect(calculatePercent(min, max, value)).toBe(share));

// In the halves case the step is 2.5. `Math.round(-2.5)` alone would give -2, so the sign is set
// aside first to get -3. With no divisions the step is infinite and no label gets a text.
test.each([
  ['whole numbers', { min: 0, max: 1000 }, { masterDivisionNumber: 4 }, ['0', '250', '500', '750', '1000']],
  ['implied decimals', { min: 0, max: 1000 }, { masterDivisionNumber: 4, fractionDigits: 2 }, ['0.00', '2.50', '5.00', '7.50', '10.00']],
  ['halves, away from zero', { min: -5, max: 5 }, { masterDivisionNumber: 4 }, ['-5', '-3', '0', '3', '5']],
  ['no divisions', { min: 0, max: 100 }, { masterDivisionNumber: 0 }, [undefined, undefined, undefined, undefined, undefined]],
])('a scale is written with %s', (_, range, settings, texts) =>
  expect(texts.map((_text, index) => getLabelText(range, settings, index))).toEqual(texts),
);

const colours = { fill: 'green', upper: 80, upperFill: 'red', lowerFill: 'blue' };

// A null limit becomes NaN, and every comparison with NaN is false, so even -1000 keeps the plain
// fill.
test.each([
  ['on the limit', 80, colours, 'green'],
  ['above it', 81, colours, 'red'],
  ['without a lower limit', -1000, { ...colours, lower: null }, 'green'],
  ['below the lower limit, a text', 4, { ...colours, lower: '5' }, 'blue'],
])('a value is coloured %s', (_, value, limits, colour) => expect(getAlarmColour(value, limits)).toBe(colour));

// "-12.5" has five characters, "100" only three.
test('a scale makes room for the sign and the point of its bounds', () => expect(getBoundLength({ min: -12.5, max: 100 })).toBe(5));

test('a missing value is no zero, but a no is one', () =>
  expect([null, '', undefined, 'n/a', false].map(toNumber)).toEqual([NaN, NaN, NaN, NaN, 0]));

// The double space before Z must survive too.
test('the numbers of a path change, its commands stay', () =>
  expect(changePathNumbers('M -1,-1 L 60,-1  Z', number => (number === -1 ? -15 : number))).toBe('M -15,-15 L 60,-15  Z'));
