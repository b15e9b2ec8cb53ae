/*
 * Checks which days a window covers, where a picked end is cut off, and when a range moves on to a
 * new day. The clock is faked before each test, so a window and the times it is compared with come
 * from the same moment. Zone and timers are put back afterwards, because the zone is a setting
 * shared by all of Luxon.
 */
import { DateTime, Settings } from 'luxon';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { keptEnd, latestEnd, TimeWindow } from './time-window';

const text = (time: DateTime) => time.toFormat('yyyy-MM-dd HH:mm:ss.SSS');

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  Settings.defaultZone = 'system';
});

test.each([
  // At 23:00 UTC it is tomorrow in China and still today in New York; there, the clock changed within the week.
  ['Asia/Shanghai', 1, '2026-03-11 00:00:00.000', '2026-03-11 23:59:59.999'],
  ['America/New_York', 7, '2026-03-04 00:00:00.000', '2026-03-10 23:59:59.999'],
])('in %s, the last %i days are those of the calendar there', (zone, days, start, end) => {
  // The zone has to be set before the window is made, which reads the local day at once. 23:00 UTC
  // is 07:00 on the 11th in Shanghai and 19:00 on the 10th in New York.
  Settings.defaultZone = zone;
  vi.setSystemTime('2026-03-10T23:00:00Z');
  const times = new TimeWindow(days).times();
  expect([text(times.start), text(times.end)]).toEqual([start, end]);
  expect(text(latestEnd(times.start))).toBe(end);
});

// 1 March plus 89 days is 29 May, and that whole day still counts.
test.each([
  ['stays', '2026-03-01', '2026-04-01', '2026-04-01 00:00:00.000'],
  ['is pulled back to the 89th day', '2026-03-01', '2026-07-01', '2026-05-29 23:59:59.999'],
  ['is never before the start', '2026-03-01', '2026-02-01', '2026-03-01 00:00:00.000'],
])('the end of a picked window %s', (_, start, end, kept) => {
  expect(text(keptEnd(DateTime.fromISO(start), DateTime.fromISO(end)))).toBe(kept);
});

test('a lit range that is tapped goes out, unless the window was another', () => {
  const window = new TimeWindow(30);
  const month = window.times().start;
  // Lights 7 while the window is still the range of 30. The first tap therefore takes the 7 days,
  // and the start moves from 29 days back to 6, which is 23 days later. Only the second tap finds
  // 7 both lit and taken.
  window.days.set(7);
  window.tap(7);
  expect([window.days(), window.times().start]).toEqual([7, month.plus({ days: 23 })]);
  window.tap(7);
  expect([window.days(), window.times().start]).toEqual([undefined, month.plus({ days: 23 })]);
});

test.each([
  ['a range', () => undefined, '2026-03-11', '2026-03-11'],
  ['a range of which another one is lit', (window: TimeWindow) => window.days.set(7), '2026-03-11', '2026-03-11'],
  ['a range that was tapped out', (window: TimeWindow) => window.tap(1), '2026-03-10', '2026-03-10'],
  ['times picked that happen to be those of the range', pickSame, '2026-03-10', '2026-03-10'],
])('after midnight, %s is asked for as it should be', (_, change: (window: TimeWindow) => void, first, next) => {
  vi.setSystemTime('2026-03-10T12:00:00');
  const window = new TimeWindow(1);
  change(window);
  const span = window.span();
  const day = (skipCount: number) => span.timesAt(skipCount).start.toISODate();
  expect(day(0)).toBe('2026-03-10');
  // Page 50 keeps the 10th until a first page is asked for; from then on it follows that one.
  vi.setSystemTime('2026-03-11T00:05:00');
  // A page that follows goes on with the days of the first.
  expect([day(50), day(0), day(50)]).toEqual(['2026-03-10', first, next]);
});

function pickSame(window: TimeWindow): void {
  const { start, end } = window.times();
  window.pick(start, end);
}
