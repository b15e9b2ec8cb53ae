/*
 * Checks how ValueInput turns a variable's settings into a shown range, an error for a typed text,
 * the text to write and a choice of keyboard. The inputs come from the real services in the
 * injector, so the tables also pin down how data types, point shifts and scaling work together.
 * Expected errors are taken from the default texts, not spelled out.
 */
import { expect, test } from 'vitest';
import { DefaultLocalization as texts } from '../../localization';
import { NumericalOperationType } from '../../model/element-model';
import { injector } from '../../testing/injector';
import { NumericalOperationModel, NumericalOperationService } from '../../utils/numerical-operation.service';
import { ValueInput } from './value-input';

/**
 * The operation is worked out from the same model that gives the type and digits, so both halves
 * of the arguments agree.
 */
function valueInput(model: NumericalOperationModel, enableDataParsed = true) {
  const numericalOperation = injector.get(NumericalOperationService).getNumericalOperations(model);
  return new ValueInput({ ...model, variableName: 'v', numericalOperation, enableDataParsed }, injector);
}

/**
 * These codes count for version 3. In version 6 the same numbers mean other types: 2 is a signed
 * word here but a float there, so those rows use bare numbers for dataType and these names only
 * for ostrelDataType.
 */
const [int16, uint16, hex16, binary16, int32, single, double, text] = [2, 1, 4, 5, 12, 16, 26, 30];
const [bcd16, uint32, bcd32, hex32, int64] = [3, 11, 13, 14, 22];

/**
 * Shown is raw times gain plus offset. With 0.5 and 10, a raw 32767 shows as 16393.5, and a typed
 * 100 goes back as (100 - 10) / 0.5 = 180.
 */
function zoom(gain: number, offset: number): NumericalOperationModel {
  const numericalOperationSetting = { type: NumericalOperationType.Zoom as const, settings: { gain, offset } };
  return { version: 3, dataType: int16, enableNumericalOperation: true, numericalOperationSetting };
}

/**
 * Raw 0 to 4000 shows as 0 to 100, so one shown unit is 40 raw ones and a typed 50 is written as
 * 2000.
 */
const percent: NumericalOperationModel = {
  version: 3,
  dataType: int16,
  enableNumericalOperation: true,
  numericalOperationSetting: { type: NumericalOperationType.ProportionalConversion, settings: { lowerLimit: 0, upperLimit: 100 } },
  numericalLowerLimit: 0,
  numericalUpperLimit: 4000,
};

// A negative gain swaps the ends: with -0.5 and 10, raw -32768 shows as 16394 and becomes the
// upper limit, so findRange has to sort them. Without data parsing the type's limits stay whole
// despite two fraction digits.
test.each([
  ['a type with its point shifted', valueInput({ version: 3, dataType: int16, fractionDigits: 1 }), '-3276.8~3276.7'],
  [
    "the element's digits",
    valueInput({ version: 3, dataType: int32, ostrelDataType: int32, integerDigits: 4, fractionDigits: 1 }),
    '-9999.9~9999.9',
  ],
  ["the element's own limits", valueInput({ version: 6, dataType: 2, numericalLowerLimit: 0, numericalUpperLimit: 80 }), '0~80'],
  ['hexadecimal digits', valueInput({ version: 3, dataType: hex16 }), '0~ffff'],
  ['hexadecimal digits for binary values too', valueInput({ version: 3, dataType: binary16 }), '0~ffff'],
  [
    'hexadecimal digits whatever decimal ones the screen has',
    valueInput({ version: 6, dataType: 99, ostrelDataType: uint16, integerDigits: 4, fractionDigits: 2 }),
    '0~ffff',
  ],
  ['gain and offset', valueInput(zoom(0.5, 10)), '-16374~16393.5'],
  ['a negative gain', valueInput(zoom(-0.5, 10)), '-16373.5~16394'],
  ['the shown limits', valueInput(percent), '0~100'],
  ['the whole type without data parsing', valueInput({ version: 6, dataType: 1, fractionDigits: 2 }, false), '-2147483648~2147483647'],
  ['the greatest numbers in short', valueInput({ version: 3, dataType: double }), '-1.7976931348623157e+308~1.7976931348623157e+308'],
  ['nothing for a type without limits', valueInput({ version: 3, dataType: text }), ''],
])('the range shown follows %s', (_, input, range) => expect(input.rangeText).toBe(range));

/**
 * Shared by several tests, which works because neither findError nor toWriteValue changes the
 * input. The range here is -3276.8 to 3276.7.
 */
const tenths = valueInput({ version: 3, dataType: int16, fractionDigits: 1 });
const unsigned = valueInput({ version: 3, dataType: uint16 });
const hex = valueInput({ version: 3, dataType: hex16 });
/**
 * Only the start of the message: findError appends the number of digits allowed.
 */
const tooPrecise = texts.fractionDigitsMustLessThan;

// The order of checks in findError decides the message. An unsigned -5 is reported for its sign
// before its range, and hexadecimal 10000 for its five digits. Scaling skips the checks of
// fraction and sign: with gain 1 and offset -10 an unsigned word shows from -10, so -5 is raw 5
// and passes.
test.each([
  ['nothing typed', tenths, '', texts.numericalValueRequired],
  ['blanks', tenths, '  ', texts.numericalValueRequired],
  ['a lone sign', tenths, '-', texts.invalidNumericalValue],
  ['a blank in a number', tenths, '1 2', texts.invalidNumericalValue],
  ['what is no number where the type has no pattern', valueInput({ version: 3, dataType: double }), 'abc', texts.invalidNumericalValue],
  ['a power of ten there', valueInput({ version: 3, dataType: int64, fractionDigits: 2 }), '1e2', texts.invalidNumericalValue],
  ['a blank behind the number there', valueInput({ version: 3, dataType: int64, fractionDigits: 2 }), '5 ', texts.invalidNumericalValue],
  ['a value as fine as allowed', tenths, '12.3', ''],
  ['a value too fine', tenths, '12.34', `${tooPrecise}1`],
  ['a value too fine without a leading digit', tenths, '.55', `${tooPrecise}1`],
  ['a float too fine', valueInput({ version: 3, dataType: single }), '1.5', `${tooPrecise}0`],
  ['a point with nothing behind it', valueInput({ version: 3, dataType: single }), '1.', ''],
  ['a value above the range', tenths, '3276.8', texts.valueOutOfRange],
  ['a negative value of an unsigned type', unsigned, '-5', texts.canNotBeNegative],
  ['a negative value that an operation maps into the type', valueInput({ ...zoom(1, -10), dataType: uint16 }), '-5', ''],
  ['a hexadecimal value', hex, 'FFFF', ''],
  ['a hexadecimal value too long', hex, '10000', texts.numericalValueTooLong],
  ['a letter beyond F', hex, 'FG', texts.invalidNumericalValue],
  ['any text for a text', valueInput({ version: 3, dataType: text }), 'on', ''],
])('typed: %s', (_, input, typed, error) => expect(input.findError(typed)).toBe(error));

// Only texts that findError accepts belong here, as toWriteValue doesn't check them again.
test.each([
  ['whole numbers with their point shifted', tenths, '12.3', '123'],
  ['scaled values scaled back', valueInput(zoom(0.5, 10)), '100', '180'],
  ['shares of a range', valueInput(percent), '50', '2000'],
  ['floats in their shortest form', valueInput({ version: 6, dataType: 2, fractionDigits: 2 }), '+1.50', '1.5'],
  ['hexadecimal values as typed', hex, 'FFFF', 'FFFF'],
  ['everything as typed without data parsing', valueInput({ version: 6, dataType: 1 }, false), '+7', '+7'],
])('written: %s', (_, input, typed, written) => expect(input.toWriteValue(typed)).toBe(written));

// For a signed gateway word, 8000 stands for -32768, and FFFF8000 is the same value with sixteen
// more bits. ffff7fff is no such extension, so it keeps its eight digits and is too long. In the
// last row plain doubles make 0.1 + 0.7 slightly less than 0.8, so 0.8 passes only if the limit is
// rounded.
test.each([
  ['an unsigned word', { version: 3, dataType: uint16 }, ['0', '65535'], ['-1', '65536']],
  ['a signed word', { version: 3, dataType: int16 }, ['-32768', '32767'], ['-32769', '32768']],
  ['a signed word with its point', { version: 3, dataType: int16, fractionDigits: 2 }, ['-327.68', '327.67'], ['-327.69', '327.68']],
  ['a BCD word', { version: 3, dataType: bcd16 }, ['0', '9999'], ['-1', '10000']],
  ['an unsigned double word', { version: 3, dataType: uint32 }, ['0', '4294967295'], ['-1', '4294967296']],
  ['a BCD double word with its point', { version: 3, dataType: bcd32, fractionDigits: 4 }, ['9999.9999'], ['10000']],
  ['a hexadecimal double word', { version: 3, dataType: hex32 }, ['0', 'FFFFFFFF', 'ffffffff'], ['-1', '100000000']],
  ['a number as long as a double can tell', { version: 3, dataType: int64 }, ['9007199254740991'], ['9007199254740993']],
  ['a platform number', { version: 6, dataType: 1, fractionDigits: 3 }, ['-2147483.648', '2147483.647'], ['-2147483.649', '2147483.648']],
  ['a platform float', { version: 6, dataType: 2, fractionDigits: 1 }, ['-1000000000', '999999999.9'], ['1000000000.1']],
  [
    'the binary digits of a gateway word',
    { version: 6, dataType: 90, ostrelDataType: uint16 },
    ['1111000011110000', '1111111111111111'],
    ['10000000000000000', '2'],
  ],
  [
    'the digits of a signed gateway word',
    { version: 6, dataType: 99, ostrelDataType: int16 },
    ['0', '7fff', '8000', 'FFFF', 'FFFF8000'],
    ['10000', '17fff', 'ffff7fff', 'fffffffff'],
  ],
  ['scaled values up to their limit', { ...zoom(0.1, 0.7), numericalUpperLimit: 1 }, ['0.8'], ['0.9']],
])('limits of %s', (_, model, right, wrong) => {
  const input = valueInput(model);
  // Fails both when a right text is refused and when a wrong one gets through; which error a wrong
  // one gets doesn't matter here.
  expect([...right, ...wrong].filter(typed => !input.findError(typed))).toEqual(right);
});

// Scaling 60 back would give 2400, but without both raw limits there is nothing to scale by.
test('a value shown unscaled, for want of raw limits, is written unscaled', () => {
  const input = valueInput({ ...percent, numericalLowerLimit: null, numericalUpperLimit: undefined });
  expect([input.rangeText, input.toWriteValue('60')]).toEqual(['0~100', '60']);
});

// One fraction digit calls for a point, and hexadecimal digits for letters. Hexadecimal input
// never offers the sign key, as negative values are typed as their bits.
test('the keyboard has all that the value needs, and the sign a key of its own', () => {
  expect([tenths, unsigned, hex].map(input => input.keyboard)).toEqual(['decimal', 'numeric', 'text']);
  expect([tenths, unsigned, hex].map(input => input.canBeNegative)).toEqual([true, false, false]);
});
