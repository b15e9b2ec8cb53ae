/*
 * Pins down how decimals are shifted, rounded and padded as texts, including exponents, signs and
 * missing digits.
 */
import { expect, test } from 'vitest';
import { FractionDigitService, plainText } from './fraction-digit.service';

const digits = new FractionDigitService();

// The digits move as text, so '0.05' by 2 keeps its leading zeros as '005'. A count of 0 hands the
// input back, still a number.
test.each([
  [12345, -2, '123.45'],
  [-12345, -2, '-123.45'],
  [123.4, -2, '1.234'],
  [5, -3, '0.005'],
  [-5, -1, '-0.5'],
  [0, -2, '0.00'],
  ['1.5', 2, '150'],
  ['-1.5', 2, '-150'],
  ['0.05', 2, '005'],
  ['1.567', 2, '156.7'],
  ['-.5', 1, '-5'],
  ['5.', 2, '500'],
  ['12', 3, '12000'],
  [150, 0, 150],
  [1.5e-7, -1, '0.000000015'],
  [1e21, -3, '1000000000000000000.000'],
])('%s with its point moved by %s is %s', (number, count, moved) => {
  expect(digits.movePoint(number, count)).toBe(moved);
});

// For 1.005 to 2 digits the first dropped character is '5', so 100.5 goes up to 101 and becomes
// '1.01'. With 0 digits, 2.5 gives the number 3, but 5 has nothing to cut and stays the text '5'.
test.each([
  [1.005, 2, '1.01'],
  [1.449, 1, '1.4'],
  [-1.25, 1, '-1.3'],
  [-0.05, 1, '-0.1'],
  [-0.04, 1, '0.0'],
  [99.995, 2, '100.00'],
  [0.1 + 0.2, 2, '0.30'],
  [-7, 1, '-7.0'],
  ['1.50', 1, '1.5'],
  [2.5, 0, 3],
  [-2.5, 0, -3],
  [123.456, 0, 123],
  [5, 0, '5'],
  [4e-7, 6, '0.000000'],
  [2e21, 1, '2000000000000000000000.0'],
  ['?', 2, 'NaN'],
])('%s to %s fraction digits is %s', (number, count, rounded) => {
  expect(digits.roundingToFixedFractionDigits(number, count)).toBe(rounded);
});

test('padding fills up to a length, once for each missing character', () => {
  expect(digits.padLeft(7, 3)).toBe('007');
  expect(digits.padLeft(1234, 3)).toBe('1234');
  expect(digits.padRight('1.5', 5)).toBe('1.500');
  expect(digits.padLeft(7, 4, 'ab')).toBe('ababab7');
});

test('a machine that sends "true" in place of a number reads so', () => expect(plainText(true as never)).toBe('true'));
