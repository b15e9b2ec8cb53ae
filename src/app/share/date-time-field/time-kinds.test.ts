/*
 * Checks that reading a value and writing it back in the same kind loses nothing, while the text
 * shown follows the app's zone.
 */
import { DateTime, Settings } from 'luxon';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { readTime, TimeKind, writeTime } from './time-kinds';

// A fixed zone without summer time keeps the expected texts the same on every machine.
beforeEach(() => (Settings.defaultZone = 'Asia/Shanghai'));
afterEach(() => (Settings.defaultZone = 'system'));

test.each<[string, TimeKind, string, string, string]>([
  ['a date', 'text', '2026-05-01', 'yyyy-MM-dd', '2026-05-01'],
  ['a time of day', 'text', '08:30:15', 'HH:mm:ss', '08:30:15'],
  ['a time in UTC', 'utc', '2026-05-01T20:30:15.000Z', 'yyyy-MM-dd HH:mm', '2026-05-02 04:30'],
])('%s is shown in the app’s zone and given back as it came', (_, kind, value, format, shown) => {
  // The UTC text doesn't fit the format and is read as ISO: 20:30:15Z becomes 04:30:15 the next
  // day. Its seconds aren't shown but survive.
  const time = readTime(value, format)!;
  expect(time.toFormat(format)).toBe(shown);
  expect(writeTime(time, kind, format)).toBe(value);
});

test('what is no time leaves the field empty', () => {
  expect(['', 'soon', null, undefined].map(value => readTime(value, 'yyyy-MM-dd'))).toEqual(Array(4).fill(undefined));
  expect(readTime(DateTime.fromISO('2026-05-01T20:30Z', { zone: 'utc' }), 'yyyy-MM-dd')?.hour).toBe(4);
});
