/*
 * Checks that what a numerical display shows, what can be typed into its dialog and what is then
 * written agree with one another. Tables of rows feed a model and a raw value through
 * NumericalText; two of them go on through ValueInput and DataTypeService, the way back from typed
 * text to a raw number. The remaining tests cover the limits of typing, recognising a written
 * value when it returns, and comparing two texts as numbers.
 */
import { expect, test } from 'vitest';
import { NumericalOperationType } from '../../model/element-model';
import { HalvaneDataType } from '../../model/shared/data-type/halvane-data-type';
import { ValueInput } from '../../modal/write-value/value-input';
import { injector } from '../../testing/injector';
import { DataTypeService } from '../../utils/data-type/data-type.service';
import { NumericalOperationModel } from '../../utils/numerical-operation.service';
import { isSameNumber, NumericalText } from './numerical-text';

const { Int32, Float, Hex, Binary } = HalvaneDataType;
const { ProportionalConversion, Zoom } = NumericalOperationType;
/**
 * Maps raw 0 to 4095 onto 0 to 100: 2048 / 4095 * 100 is about 50.01, which one fraction digit
 * shows as 50.0.
 */
const percent: Partial<NumericalOperationModel> = {
  enableNumericalOperation: true,
  numericalOperationSetting: { type: ProportionalConversion, settings: { lowerLimit: 0, upperLimit: 100 } },
  numericalLowerLimit: 0,
  numericalUpperLimit: 4095,
};

/**
 * Spread after percent, this replaces its raw limits. Called without an argument it sets both to
 * undefined, which also overrides 0 and 4095.
 */
function limits(both?: number): Partial<NumericalOperationModel> {
  return { numericalLowerLimit: both, numericalUpperLimit: both };
}

// The rows follow the branches of format. Rounding 2.675 directly with toFixed(2) would give 2.67,
// as the double lies just below; two spare digits make it 2.6750 first, hence 2.68. A negative
// binary number takes 16 bits down to -32768, so -32769 needs 32. 9007199254740993 is 2 ** 53 + 1,
// which a double can't hold, so it must come as a text to keep its last digit.
test.each<[string, Partial<NumericalOperationModel>, number | string | undefined, string]>([
  ['whole numbers with their point', { dataType: Int32, fractionDigits: 2 }, 12345, '123.45'],
  ['small ones', { dataType: Int32, fractionDigits: 2 }, -5, '-0.05'],
  ['texts of numbers', { dataType: Int32, fractionDigits: 2 }, '100', '1.00'],
  ['whole numbers without fraction digits as they come', { dataType: Int32, fractionDigits: 0 }, 12.6, '12.6'],
  ['floats rounded as people do', { dataType: Float, fractionDigits: 2 }, 2.675, '2.68'],
  ['floats of single precision', { dataType: Float, fractionDigits: 1 }, 21.450000762939453, '21.5'],
  ['floats without known digits as they come', { dataType: Float }, 0.0000001, '0.0000001'],
  ['floats whose digits the screen leaves empty as they come', { dataType: Float, fractionDigits: null as never }, 12.7, '12.7'],
  ['values whose operation is off, however little of it is set', { numericalOperationSetting: { type: Zoom } as never }, 7, '7'],
  ['scaled values', { dataType: Int32, fractionDigits: 1, ...percent }, 2048, '50.0'],
  ['hexadecimal numbers', { dataType: Hex }, 255, 'FF'],
  ['negative hexadecimal numbers', { dataType: Hex }, -1, 'FFFFFFFF'],
  ['binary numbers', { dataType: Binary }, 5, '101'],
  ['negative binary numbers of 16 bits', { dataType: Binary }, -2, '1111111111111110'],
  ['negative binary numbers of a double word', { dataType: Binary, ostrelDataType: 12 }, -2, '11111111111111111111111111111110'],
  ['long binary numbers', { dataType: Binary }, 131071, '11111111111111111'],
  ['negative binary numbers of 32 bits', { dataType: Binary }, -32769, '11111111111111110111111111111111'],
  ['hexadecimal numbers of more than a double word', { dataType: Hex }, 5000000000, '12A05F200'],
  ['negative ones', { dataType: Hex }, -5000000000, 'FFFFFFFED5FA0E00'],
  ['each digit of long whole numbers', { dataType: Int32, fractionDigits: 0 }, '9007199254740993', '9007199254740993'],
  ['each of them behind the point', { dataType: Int32, fractionDigits: 2 }, '-9007199254740993', '-90071992547409.93'],
  ['each of them in hexadecimal', { dataType: Hex }, '18446744073709551615', 'FFFFFFFFFFFFFFFF'],
  ['what is no number', { dataType: Int32, fractionDigits: 1 }, 'n/a', '-'],
  ['what is no number in binary digits', { dataType: Binary }, 'n/a', '-'],
  ['nothing of a missing value, scaled', { dataType: Int32, fractionDigits: 1, ...percent }, '', ''],
  ['blanks', { dataType: Int32, fractionDigits: 1 }, ' ', ''],
  ['nothing', { dataType: Float, fractionDigits: 1 }, undefined, ''],
])('shows %s', (_, model, value, text) => {
  // A row's model is spread last, so it can replace Int32. The row with null fraction digits needs
  // the fallback to -1 in the constructor: null >= 0 holds in JavaScript, and 12.7 would be
  // rounded as if no digits were wanted.
  expect(new NumericalText({ version: 6, dataType: Int32, ...model }, true, injector).format(value)).toBe(text);
});

/**
 * Raw 215 reads as 21.5, the same text that one fraction digit gives without any scaling.
 */
const tenth: Partial<NumericalOperationModel> = {
  enableNumericalOperation: true,
  numericalOperationSetting: { type: Zoom, settings: { gain: 0.1, offset: 0 } },
};

// Each row starts from raw 215 and states the text shown and the range offered for typing. Where
// scaling is on but can't apply, the dialog must not scale back either, or 215 would be written as
// another number. Equal raw limits are dropped in that case: with 5 and 5 kept, 5 would be the one
// value left to type. Limits that differ, 0 and 300, stay.
test.each<[string, Partial<NumericalOperationModel>, string, string]>([
  ['scaled', { fractionDigits: 1, ...tenth }, '21.5', '-214748364.8~214748364.7'],
  ['with their point inside', { fractionDigits: 1 }, '21.5', '-214748364.8~214748364.7'],
  ['not scaled for want of fraction digits', tenth, '215', '-2147483648~2147483647'],
  ['not scaled between limits of their own', { ...tenth, numericalLowerLimit: 0, numericalUpperLimit: 300 }, '215', '0~300'],
  ['not scaled without raw limits', { fractionDigits: 1, ...percent, ...limits() }, '215', '-2147483648~2147483647'],
  ['not scaled between equal raw limits', { fractionDigits: 1, ...percent, ...limits(5) }, '215', '-2147483648~2147483647'],
  ['not scaled, being hexadecimal', { dataType: Hex, fractionDigits: 1, ...tenth }, 'D7', '0~ffffffff'],
])('what is shown can be typed and means the same: numbers %s', (_, settings, shown, range) => {
  const model = { version: 6, dataType: Int32, ...settings };
  const text = new NumericalText(model, true, injector);
  const { fractionDigits, numericalOperation } = text;
  // Fraction digits and operation come from the text, as in the display's write method, and
  // override those of the model. A row may set one fraction digit while the text, showing raw
  // values, allows 0.
  const input = new ValueInput({ ...model, variableName: 'v', fractionDigits, numericalOperation, enableDataParsed: true }, injector);
  // An empty error means that the dialog accepts the shown text as it stands.
  expect([text.format(215), input.rangeText, input.findError(shown)]).toEqual([shown, range, '']);
  // The way back: 21.5 or D7 must both end as 215. Number evens out results that come as texts.
  expect(Number(injector.get(DataTypeService).formatToDecimal(6, input.toWriteValue(shown), model.dataType))).toBe(215);
});

// The columns are the raw value, the digits typed and the number written. In the last row
// 4294967294 is written and -2 comes back; these differ as numbers, and it is the equal digits
// FFFFFFFE that make them match. For 8000 it is the other way round: -32768 shows as FFFF8000, so
// the match rests on the numbers.
test.each<[string, Partial<NumericalOperationModel>, number, string, number]>([
  ['a signed word, hexadecimal', { dataType: Hex, ostrelDataType: 2 }, -2, 'FFFFFFFE', -2],
  ['a signed word, in its own four digits', { dataType: Hex, ostrelDataType: 2 }, -32768, '8000', -32768],
  ['a signed word, binary', { dataType: Binary, ostrelDataType: 2 }, -2, '1111111111111110', -2],
  ['the least double word, binary', { dataType: Binary, ostrelDataType: 12 }, -(2 ** 31), `1${'0'.repeat(31)}`, -(2 ** 31)],
  ['a signed double word', { dataType: Hex, ostrelDataType: 12 }, -2, 'FFFFFFFE', -2],
  ['a hexadecimal word that comes with a sign', { version: 3, dataType: 4 }, -2, 'FFFFFFFE', 65534],
  ['a hexadecimal double word', { dataType: Hex }, -2, 'FFFFFFFE', 4294967294],
])('negative numbers can be typed by their bits: %s', (_, settings, raw, typed, written) => {
  const model = { version: 6, dataType: Int32, ...settings };
  const text = new NumericalText(model, true, injector);
  const { numericalOperation } = text;
  const input = new ValueInput({ ...model, variableName: 'v', numericalOperation, enableDataParsed: true }, injector);
  const value = injector.get(DataTypeService).formatToDecimal(model.version, input.toWriteValue(typed), model.dataType);
  expect([input.findError(typed), value, text.isWritten(raw, { typed, value })]).toEqual(['', written, true]);
});

// Hexadecimal and binary digits can be typed from -(2 ** 31) up to 2 ** 32 - 1, which is
// 4294967295. 21.5 shows as 15 in hexadecimal, so typing from there would lose the half. An
// unknown value counts as 0 and passes.
test.each<[string, Partial<NumericalOperationModel>, number | string | undefined, boolean]>([
  ['that fills a double word', { dataType: Hex }, 4294967295, true],
  ['beyond it', { dataType: Hex }, 5000000000, false],
  ['far below zero, in binary', { dataType: Binary }, -5000000000, false],
  ['with a fraction that hexadecimal digits leave out', { dataType: Hex }, 21.5, false],
  ['of any length in decimal digits', { dataType: Int32 }, 5000000000, true],
  ['that is unknown', { dataType: Hex }, undefined, true],
])('whether a value can be typed anew: one %s', (_, model, value, canBeTyped) => {
  expect(new NumericalText({ version: 6, dataType: Int32, ...model }, true, injector).canBeTyped(value)).toBe(canBeTyped);
});

test('without data parsing the raw value shows', () => {
  const model = { version: 6, dataType: Int32, fractionDigits: 2, ...percent };
  // The false outweighs the model: neither the two fraction digits, which would give 123.45, nor
  // the scale is applied.
  expect(new NumericalText(model, false, injector).format(12345)).toBe('12345');
});

// These rows depend on what a machine keeps of a number. 200000.015625 shows as 200000.02, not as
// typed, and matches because Math.fround(200000.01) gives exactly that. The same rounding would
// turn 16777217 into 16777216, so it must not touch whole number types. For a word, 65535 shifted
// left and right by 16 bits becomes -1; a double word stays as written.
test.each<[string, Partial<NumericalOperationModel>, string, number | string, number, boolean]>([
  ['a float in single precision', { dataType: Float, fractionDigits: 2 }, '200000.01', '200000.01', 200000.015625, true],
  ['another float', { dataType: Float, fractionDigits: 2 }, '200000.01', '200000.01', 200000.03125, false],
  ['the whole number next to it', { fractionDigits: 0 }, '16777217', '16777217', 16777216, false],
  ['a hexadecimal word with a sign', { version: 3, dataType: 4 }, 'FFFF', 65535, -1, true],
  ['a hexadecimal double word that is another number', { dataType: Hex }, 'FFFF', 65535, -1, false],
])('a typed value comes back as %s', (_, model, typed, value, raw, isWritten) => {
  const text = new NumericalText({ version: 6, dataType: Int32, ...model }, true, injector);
  expect(text.isWritten(raw, { typed, value })).toBe(isWritten);
});

// Whole numbers are read in base 16 as BigInt, whatever their type. The two long binary texts then
// differ by 1 near 2 ** 60, where doubles would be equal. 12.6 isn't read as a whole number at
// all, so it can't match 12, while a bare point after 12 is allowed. NaN fails since it doesn't
// equal itself.
test.each([
  ['the same digits', '12', '12', false, true],
  ['another number', '12', '13', false, false],
  ['hexadecimal digits in other letters', 'FF', '0ff', false, true],
  ['a binary number too long for a double', '1000000000000000', '1000000000000001', false, false],
  ['the other sign', '-12', '12', false, false],
  ['a whole number near the one shown', '12.6', '12', false, false],
  ['a whole number with its point', '12', '12.', false, true],
  ['fewer fraction digits', '1.50', '1.5', true, true],
  ['another fraction', '1.50', '1.4', true, false],
  ['no number with fraction digits', 'NaN', 'NaN', true, false],
  ['nothing', '', '', false, false],
])('a typed value against %s', (_, shown, typed, hasFractionDigits, isSame) => {
  expect(isSameNumber(shown, typed, hasFractionDigits)).toBe(isSame);
});
