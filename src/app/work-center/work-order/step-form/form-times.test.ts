/*
 * Checks which texts count as a time, a date or both, and how a text becomes a moment on the app's
 * clock. The default zone of luxon is global, so the second table sets it and the hook puts it
 * back after each test.
 */
import { Settings } from 'luxon';
import { afterEach, expect, test } from 'vitest';
import { isDate, isDateTime, isTime, readTime, timeText } from './form-times';

afterEach(() => (Settings.defaultZone = 'system'));

test.each([
  ['08:30:00', 'time'],
  ['8:30:00', undefined],
  ['24:00:00', undefined],
  ['08:30:00\n', undefined],
  ['2024-1-1', 'date'],
  ['2024-02-30', undefined],
  ['2024-13-01', undefined],
  ['0999-01-01', undefined],
  ['2024-01-01T10:00:00', 'dateTime'],
  ['2024-01-01  10:00:00', 'dateTime'],
  ['2024-01-01 10:00:00Z', undefined],
  ['2024-01-01 10:00', undefined],
  [20240101, undefined],
])('%j reads as %s', (value, kind) => {
  // All three checks see each value, so one accepted by two of them fails too.
  const found = Object.entries({ time: isTime, date: isDate, dateTime: isDateTime }).filter(([, is]) => is(value));
  expect(found.map(([name]) => name)).toEqual(kind ? [kind] : []);
});

test.each([
  ['a time of the app’s zone', '2026-05-10 08:30:00', undefined, '2026-05-10 08:30:00'],
  ['a time of the service', '2026-05-10 08:30:00', 'utc', '2026-05-10 10:30:00'],
  ['a time with a zone', '2026-05-10T08:30:00.1234567Z', undefined, '2026-05-10 10:30:00'],
  ['a time of day, whatever today’s offset', '08:30:00', 'utc', '2000-01-01 09:30:00'],
  ['no time', '', undefined, ''],
  ['null', null, undefined, ''],
  ['words', 'tomorrow', undefined, ''],
] as const)('%s', (_, text, zone, expected) => {
  // Berlin is two hours ahead of UTC in May and one in January. A mere time of day is read on
  // 2000-01-01, hence 09:30.
  Settings.defaultZone = 'Europe/Berlin';
  expect(timeText('DateTime', readTime(text, zone))).toBe(expected);
});
