/*
 * Exercises the arithmetic behind the wheels without any component. Bounds are built first, then
 * handed to the functions that list a wheel's numbers, turn one wheel or bring a time between the
 * bounds. The cases gather where calendars are uneven: short months, leap years, and the hours
 * that summer time skips or repeats.
 */
import { DateTime, Settings } from 'luxon';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { boundsOf, choices, turned, Unit, wheelsOf, within } from './wheels';

// Berlin skips 02:00 to 03:00 on 2026-03-29 and repeats that hour on 2026-10-25, which the cases
// below rely on.
beforeEach(() => (Settings.defaultZone = 'Europe/Berlin'));
afterEach(() => (Settings.defaultZone = 'system'));

const at = (text: string) => DateTime.fromISO(text);
const all = wheelsOf('yyyy-MM-dd HH:mm:ss');
const bounds = (min: string, max: string) => boundsOf(all, at(min), at(max));
const wide = ['2020-01-01', '2030-01-01'] as const;

// A wheel is cut by a bound only while all wheels before it stand on that bound. On 10 May the
// hours end at 20, but at 19:00 the minutes still run to 59. Crossed bounds collapse to the lower
// one, which leaves 2026 alone.
test.each<[string, Unit, string, readonly [string, string], [number, number, number]]>([
  ['days of a leap year', 'day', '2028-02-10', wide, [1, 29, 29]],
  ['days of the month that a bound lies in', 'day', '2026-05-02', ['2026-05-02T10:00', '2026-05-10T20:15'], [2, 10, 9]],
  ['hours of the day that a bound lies in', 'hour', '2026-05-10', ['2026-05-02T10:00', '2026-05-10T20:15'], [0, 20, 21]],
  ['minutes of another hour of that day', 'minute', '2026-05-10T19:00', ['2026-05-02T10:00', '2026-05-10T20:15'], [0, 59, 60]],
  ['hours of a day that skips one', 'hour', '2026-03-29', wide, [0, 23, 23]],
  ['years between bounds that cross', 'year', '2026-05-10', ['2026-05-10', '2024-01-01'], [2026, 2026, 1]],
])('offered: %s', (_, unit, time, [min, max], [first, last, count]) => {
  const offered = choices(unit, at(time), bounds(min, max));
  expect([offered[0], offered[offered.length - 1], offered.length]).toEqual([first, last, count]);
});

// Each wheel behind the turned one is settled in order. For day 10 at 23:50:40 with the bound
// 20:15:30, hour 23 goes to 20, then 50 to 15, then 40 to 30.
test.each<[string, string, Unit, number, readonly [string, string], string]>([
  ['a shorter month', '2026-01-31T08:30:15', 'month', 2, wide, '2026-02-28T08:30:15+01:00'],
  ['a year without that day', '2028-02-29T08:30:15', 'year', 2027, wide, '2027-02-28T08:30:15+01:00'],
  ['a day beyond the bound', '2026-04-25T08:30', 'month', 5, ['2026-01-01', '2026-05-10T20:15:30'], '2026-05-10T08:30:00+02:00'],
  ['an hour beyond the bound', '2026-05-09T23:50:40', 'day', 10, ['2026-01-01', '2026-05-10T20:15:30'], '2026-05-10T20:15:30+02:00'],
  ['a month before the bound', '2027-01-05T08:30', 'year', 2026, ['2026-11-20T12:00', '2027-02-01'], '2026-11-20T12:30:00+01:00'],
  ['an hour that summer time skips', '2026-03-28T02:30', 'day', 29, wide, '2026-03-29T03:30:00+02:00'],
  [
    'an hour that winter time repeats, the first too early',
    '2026-10-25T03:10',
    'hour',
    2,
    ['2026-10-25T02:30+01:00', '2026-10-26'],
    '2026-10-25T02:30:00+01:00',
  ],
])('turned to %s', (_, time, unit, to, [min, max], expected) => {
  // The offset is part of the comparison, as only it tells the two 02:30 of the winter change
  // apart.
  expect(turned(at(time), unit, to, bounds(min, max)).toISO({ suppressMilliseconds: true })).toBe(expected);
});

test('a day can be picked as a whole although a bound lies in it', () => {
  const days = wheelsOf('yyyy-MM-dd');
  const today = boundsOf(days, at('2026-05-10T15:20'), at('2026-08-10T15:20'));
  // Both 15:20 and 16:00 are cut to midnight. Were the bound left at 15:20, the picked midnight
  // would lie before it.
  expect(within(at('2026-05-10T16:00'), days, today).toISO()).toBe('2026-05-10T00:00:00.000+02:00');
  expect(within(at('2027-01-01'), days, today).toISODate()).toBe('2026-08-10');
});
