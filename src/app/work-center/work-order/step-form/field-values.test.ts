/*
 * Checks how fields get their first value, which values they accept and how typed numbers are read
 * and written. Reading numbers depends on the phone's language and starting times on zone and
 * clock, so these are fixed here and zone and clock are put back after each test. Fields are built
 * through `editedFields` from JSON, so its parsing is tested along with them.
 */
import { Settings } from 'luxon';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { brokenLimits, defaultChoice, isValid, mayBeTyped, numberIn, numberText, startingValue } from './field-values';
import { actionButtons, editedFields, type EditedField, type FieldSettings } from './form-fields';
import type { FieldKind } from './step-tables';

// Decimals behind a point are the rule here. Running before each test, this also replaces the
// German language that one of them sets.
beforeEach(() => vi.stubGlobal('navigator', { language: 'en-US' }));

afterEach(() => {
  Settings.defaultZone = 'system';
  vi.useRealTimers();
});

function field(type: FieldKind, settings: FieldSettings = {}, rest: Partial<EditedField> = {}) {
  // The settings are JSON text within JSON text, hence stringified twice.
  const [read] = editedFields({
    formFields: JSON.stringify([{ id: 'f', name: 'F', type, jsonSettings: JSON.stringify(settings), ...rest }]),
  });
  return read;
}

test.each<[FieldKind, FieldSettings, string | undefined, unknown]>([
  ['Date', {}, '2020-01-01', '2026-07-02'],
  ['DateTime', {}, '2020-01-01 00:00:00', '2026-07-02 01:04:05'],
  ['Time', {}, undefined, '01:04:05'],
  ['Numeric', { digits: 2 }, '0.125', '0.13'],
  ['Numeric', {}, '2.50', '2.50'],
  ['Numeric', { digits: 2 }, undefined, ''],
  ['SingleLine', {}, 'as usual', 'as usual'],
  ['SingleLine', {}, undefined, null],
  ['CheckBox', {}, '["a"]', []],
  ['Radio', {}, 'a', ''],
])('a %s field with %j and default %j starts with %j', (type, settings, defaultValue, value) => {
  Settings.defaultZone = 'Europe/Berlin';
  // Month 6 is July: 23:04:05 UTC on the 1st is 01:04:05 on the 2nd in Berlin, so a date taken
  // from UTC would be a day behind.
  vi.useFakeTimers({ now: Date.UTC(2026, 6, 1, 23, 4, 5) });
  expect(startingValue(field(type, settings, { defaultValue }))).toEqual(value);
});

test.each<[FieldKind, string | undefined, unknown]>([
  ['CheckBox', '["a","gone","b"]', ['a', 'b']],
  ['CheckBox', undefined, []],
  ['Radio', 'a', 'a'],
  ['Radio', 'gone', null],
  ['Radio', undefined, null],
])('options give a %s field with default %j the value %j', (type, defaultValue, value) => {
  // The options stand in the other order on purpose: a list of defaults keeps its own order and
  // only loses what isn't offered.
  expect(defaultChoice(field(type, {}, { defaultValue }), [{ id: 'b' }, { id: 'a' }])).toEqual(value);
});

/**
 * Gives the key's last part and the value, if any: `WorkOrder.EnterAtLeastCharts` with 5 becomes
 * "EnterAtLeastCharts 5".
 */
const l = (key: string, parameters?: Record<string, unknown>) => [key.split('.')[1], parameters?.value].filter(Boolean).join(' ');

// "9,5" is read as 9.5 and so breaks a maximum of 9. A lone "-" is read as empty, which breaks no
// limit. `JSON.parse` brings in empty texts as limits, which the types don't allow for.
test.each<[FieldKind, FieldSettings, string | number | null, string[]]>([
  ['SingleLine', { minLength: 5 }, 'abc', ['EnterAtLeastCharts 5']],
  ['SingleLine', { minLength: 5 }, '', []],
  ['Multiline', { minLength: 0, maxLength: 2 }, 'abc', ['EnterUpLeastCharts 2']],
  ['Multiline', { minLength: 0, maxLength: 0 }, 'abc', []],
  ['Numeric', { minValue: 0 }, '-1', ['MinimumValue 0']],
  ['Numeric', { maxValue: 9 }, 10, ['MaximumValue 9']],
  ['Numeric', { maxValue: 9 }, '9,5', ['MaximumValue 9']],
  ['Numeric', {}, '1,,5', ['NoNumber']],
  ['Numeric', {}, '-', []],
  ['Numeric', { minValue: 5, maxValue: null }, '', []],
  ['Numeric', { minValue: null }, '-1', []],
  ['Numeric', JSON.parse('{"minValue":"","maxValue":""}'), '5', []],
])('a %s field with %j says of %j: %j', (type, settings, value, faults) => {
  expect(brokenLimits(field(type, settings), value, l)).toEqual(faults);
});

test.each([
  [null, false],
  ['', false],
  [[], false],
  [' ', true],
  [0, true],
  [['a'], true],
])('a required field with %j is valid: %s', (value, valid) => {
  expect(isValid(field('SingleLine', {}, { isRequired: true }), value)).toBe(valid);
  // A kind that `FieldType` doesn't know is never missing, so it can't block the form even when
  // required.
  expect(isValid(field('Signature' as FieldKind, {}, { isRequired: true }), value), 'a kind that nobody can fill in').toBe(true);
});

// Halves go up, towards zero for negatives: -0.125 times 100 is -12.5, rounded to -12. 1.005 times
// 100 falls just short of 100.5 in binary, hence 1.00. Zero digits mean no rounding, and the long
// number must keep all its digits.
test.each([
  ['3', 2, '3.00'],
  ['-0.125', 2, '-0.12'],
  ['-0.001', 2, '0.00'],
  ['1.005', 2, '1.00'],
  ['1234567.891', 1, '1234567.9'],
  ['03.10', undefined, '3.1'],
  ['2.567', 0, '2.567'],
  ['0.0000001', undefined, '0.0000001'],
  ['-0.0', undefined, '0'],
  ['08986001234567890123', undefined, '8986001234567890123'],
  ['-', 2, ''],
  ['', 2, ''],
])('the number %j with %s decimals is written %j', (typed, digits, text) => expect(numberText(typed, digits)).toBe(text));

test('only what numbers are made of can be typed', () => {
  expect(['12', '-1.5', '1,5', '，', '。', '５', ' 1 500,5\n'].filter(text => !mayBeTyped(text))).toEqual([]);
  // A blank is refused only on its own; within pasted text it passes.
  expect(['e', '+', ' ', '测', '12 bar'].filter(mayBeTyped)).toEqual([]);
});

// The last mark parts the decimals if it occurs just once: in "12,3.456" the comma is dropped,
// leaving 123.456. In "1,500,25" the comma occurs twice without parting groups of three, so
// nothing is read. Undefined means unreadable, while empty text means that there was no digit at
// all.
test.each([
  ['1,5', '1.5'],
  ['1，5', '1.5'],
  ['12。5', '12.5'],
  ['-0,125', '-0.125'],
  ['1234,567', '1234.567'],
  ['1,500', '1500'],
  ['1,234,567', '1234567'],
  ['12,345.6', '12345.6'],
  ['12,3.456', '123.456'],
  ['1.500,25', '1500.25'],
  ['1.234.567', '1234567'],
  ['1 234 567,5', '1234567.5'],
  [',5', '0.5'],
  ['5,', '5'],
  ['－１．５', '-1.5'],
  ['+3 bar', '3'],
  ['12。5测', '12.5'],
  ['1e3', '1000'],
  ['1,,5', undefined],
  ['1,500,25', undefined],
  ['1.2.3', undefined],
  ['--1', undefined],
  ['5-3', undefined],
  ['1 5', undefined],
  ['3/4', undefined],
  ['１，，５', undefined],
  ['-', ''],
])('%s is read as %j', (typed, read) => expect(numberIn(typed)).toBe(read));

// A single comma now parts decimals even before three digits: "-12,500" is -12.5. Two commas
// can't, so "1,234,567" is still grouped, and a single point still parts decimals.
test.each([
  ['1,125', '1.125'],
  ['-12,500', '-12.5'],
  ['1,234,567', '1234567'],
  ['1.500,250', '1500.25'],
  ['1.125', '1.125'],
])('on a phone that writes decimals behind a comma, %s is read as %j', (typed, read) => {
  vi.stubGlobal('navigator', { language: 'de-DE' });
  expect(numberIn(typed)).toBe(read);
});

test('captions of a picked record are found under the names of its members', () => {
  // Only the first letter of the key changes; the caption stays as it is.
  expect(field('Device', { fields: { CommunicationDeviceSns: 'Box Number' } }).jsonSettings.fields).toEqual({
    communicationDeviceSns: 'Box Number',
  });
});

test('buttons stand in the order of their actions; equal ones stay as they are', () => {
  // The letter tells equal orders apart: the ids come in as 3a, 1b, 2c, 1d, so 1b must stay before
  // 1d.
  const actions = [3, 1, 2, 1].map((order, index) => ({ id: `${order}${'abcd'[index]}`, order }));
  expect(actionButtons({ actions: JSON.stringify(actions) }).map(({ id }) => id)).toEqual(['1b', '1d', '2c', '3a']);
  // Text that is no JSON gives no buttons instead of an error.
  expect(actionButtons({ actions: 'none' })).toEqual([]);
});
