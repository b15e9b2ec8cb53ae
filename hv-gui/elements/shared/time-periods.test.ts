/*
 * Checks where getTimeRange lets a period begin, with a fixed moment in place of the clock, and
 * that the period ends at that moment.
 */
import { DateTime } from 'luxon';
import { expect, test } from 'vitest';
import { getTimeRange } from './time-periods';

test.each([
  ['half an hour', 6, '2024-03-31T08:30', '2024-03-31T08:00'],
  ['one day, however long', 2, '2024-03-31T12:00', '2024-03-30T12:00'],
  ['one month of days', 4, '2024-03-31T12:00', '2024-03-01T12:00'],
  ['one year back from a leap day', 5, '2024-02-29T12:00', '2023-02-28T12:00'],
  ['one day for an unknown period', 9, '2024-02-29T12:00', '2024-02-28T12:00'],
  ['one day without a period', undefined, '2024-02-29T12:00', '2024-02-28T12:00'],
])('a period is %s', (_, key, now, start) => {
  // The clocks there go forward on 31 March 2024.
  const zone = 'Europe/Berlin';
  // Days are counted by the calendar: from 12:00 on 31 March back to 12:00 on 30 March only 23
  // hours pass here.
  const { startTime, endTime } = getTimeRange(key, DateTime.fromISO(now, { zone }));
  expect(startTime.toFormat("yyyy-MM-dd'T'HH:mm")).toBe(start);
  expect(endTime.toFormat("yyyy-MM-dd'T'HH:mm")).toBe(now);
});
