/*
 * Pins down what the data type service answers for a pair of element version and type code. The
 * same code means different types in different versions, so each table names both. The later tests
 * cover the narrowing of ranges by digits, the patterns for typed text and the reading of text in
 * other bases.
 */
import { expect, test } from 'vitest';
import { injector } from '../../testing/injector';
import { DataTypeService } from './data-type.service';

/**
 * The injector binds the default texts, from which names such as 'Decimal' come.
 */
const types = injector.get(DataTypeService);
/**
 * The two versions on either side of the change of code sets: code 1 is UInt16 in version 4 and
 * Int32 in version 5.
 */
const [gateway, platform] = [4, 5];

// A code that its set doesn't list still counts as scaled, but has length 0 and no range.
test.each([
  ['gateway Bit', gateway, 0, 'Binary', '', 0, undefined, undefined],
  ['gateway UInt16', gateway, 1, 'Decimal', 'scaled', 5, 0, 65535],
  ['gateway Int16', gateway, 2, 'Decimal', 'signed scaled', 6, -32768, 32767],
  ['gateway Bcd16', gateway, 3, 'Decimal', 'scaled', 4, 0, 9999],
  ['gateway Hex16', gateway, 4, 'Hexadecimal', 'hex', 4, 0, 65535],
  ['gateway Binary16', gateway, 5, 'Binary', 'binary', 16, 0, 65535],
  ['gateway UInt32', gateway, 11, 'Decimal', 'scaled', 10, 0, 4294967295],
  ['gateway Int32', gateway, 12, 'Decimal', 'signed scaled', 11, -2147483648, 2147483647],
  ['gateway Hex32', gateway, 14, 'Hexadecimal', 'hex', 8, 0, 4294967295],
  ['gateway Single', gateway, 16, 'Decimal', 'float signed scaled', 11, -1e9, 1e9],
  ['gateway Int64', gateway, 22, undefined, 'scaled', 16, -9007199254740991, 9007199254740991],
  ['gateway String', gateway, 30, 'String', '', 0, undefined, undefined],
  ['a platform code on an old element', gateway, 99, undefined, 'scaled', 0, undefined, undefined],
  ['platform Int32', platform, 1, 'Decimal', 'signed scaled', 10, -2147483648, 2147483647],
  ['platform Float', platform, 2, 'Decimal', 'float signed scaled', 11, -1e9, 1e9],
  ['platform Bool', platform, 4, undefined, '', 0, undefined, undefined],
  ['platform Binary', platform, 90, 'Binary', 'binary', 32, 0, 4294967295],
  ['platform Hex', platform, 99, 'Hexadecimal', 'hex', 8, 0, 4294967295],
  ['a gateway code on a new element', platform, 12, undefined, 'scaled', 0, undefined, undefined],
])('%s', (_, version, code, valueType, traits, maxLength, min, max) => {
  // The order of the keys matters: the traits in the table must be written in the same order.
  const has = {
    hex: types.isHexType(version, code),
    binary: types.isBinaryType(version, code),
    float: types.isFloat(version, code),
    signed: types.isSignedType(version, code),
    scaled: types.isSupportFractionDigit(version, code) && types.isSupportNumericalOperation(version, code),
  };
  expect(types.getValueType(version, code)).toBe(valueType);
  // An empty trait text splits into one empty string, which the filter drops to leave an empty
  // list.
  expect(Object.entries(has).flatMap(([trait, yes]) => (yes ? trait : []))).toEqual(traits.split(' ').filter(Boolean));
  expect(types.getValueMaxLength(version, code)).toBe(maxLength);
  expect([types.getMinValue(version, code), types.getMaxValue(version, code)]).toEqual([min, max]);
});

// Int32 with 4 and 2 digits: its limit has ten digits, more than six, so it becomes 999999. Single
// with the same digits is divided by 100 as well, giving 9999.99. With 12 and 2 digits its limit
// of 1e9 fits, yet is still divided, to 1e7. A minimum of 0 stays 0.
test.each([
  ['whole numbers to their digits', 1, 4, 0, 0, 9999],
  ['raw values to all their digits', 2, 3, 1, -9999, 9999],
  ['nothing when the digits allow more than the type', 2, 4, 2, -32768, 32767],
  ['raw values of long types', 12, 4, 2, -999999, 999999],
  ['floats to what is shown', 16, 4, 2, -9999.99, 9999.99],
  ['floats by their fraction digits even when the digits allow more', 16, 12, 2, -1e7, 1e7],
  ['floats without fraction digits', 16, 4, undefined, -9999, 9999],
  ['nothing by fraction digits alone', 1, undefined, 2, 0, 65535],
  ['no type without a range', 0, 4, 0, undefined, undefined],
])('a gateway variable is narrowed: %s', (_, ostrelDataType, integerDigits, fractionDigits, min, max) => {
  // The element's own code says something else; the variable's decides.
  const args = [platform, 4, ostrelDataType, integerDigits, fractionDigits] as const;
  expect([types.getMinValue(...args), types.getMaxValue(...args)]).toEqual([min, max]);
});

test('the digits of an element narrow nothing without a gateway code', () => {
  // Four digits would make 9999 of this limit if they applied. Version 3 reads the code as the
  // gateway does, version 6 as the platform does.
  expect(types.getMaxValue(3, 1, undefined, 4)).toBe(65535);
  expect(types.getMaxValue(6, 1, undefined, 4, 0)).toBe(2147483647);
});

test.each([
  ['decimal', 1, ['1', '-', '', '.5', '5.', '+7.25'], ['1e5', '1,5', ' 1', '1.2.3', 'ff']],
  ['binary', 5, ['0', '01101'], ['', '12', '-1', '1.0']],
  ['hexadecimal', 4, ['1F', 'ff'], ['', 'FG', '0x1', '1 ', '-1']],
])('what may be typed as a %s value', (_, code, right, wrong) => {
  // Were there no pattern, the expression would match everything and the wrong texts would fail
  // the test.
  const pattern = new RegExp(types.getValuePattern(gateway, code)!);
  // Filtering keeps the order, so one comparison shows both that all right texts pass and that no
  // wrong one does. Decimal accepts an empty text because each of its parts is optional; the other
  // two need at least one digit.
  expect([...right, ...wrong].filter(text => pattern.test(text))).toEqual(right);
});

// '1F' in base 16 is 31 and '101' in base 2 is 5. Code 0 is called Binary too but has no base of
// its own, so '101' comes back unchanged.
test.each([
  [gateway, '1F', 4, 31],
  [gateway, '101', 5, 5],
  [gateway, '101', 0, '101'],
  [platform, '7fffffff', 99, 2147483647],
  [platform, '12', 1, '12'],
])('version %s reads %s of the code %s as %s', (version, text, code, value) => {
  // The exact comparison also tells the text '12' from the number 12.
  expect(types.formatToDecimal(version, text, code)).toBe(value);
});
