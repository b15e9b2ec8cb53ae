/*
 * Checks which rows recordedTimes picks from a window, written as the number of rows before `now`,
 * so that 5 is the oldest.
 */
import { expect, test } from 'vitest';
import { interval, recordedTimes, TimeRange } from './history';

/**
 * Rounded down to a row, so that the windows' ends fall exactly on rows; only then does `range`
 * matter.
 */
const now = Math.floor(Date.now() / interval) * interval;
const rowsAgo = (times: number[]) => times.map(time => (now - time) / interval);

test.each([
  ['both ends', TimeRange.BothEnds, 99, 'start', [5, 4, 3, 2]],
  ['neither end', TimeRange.NeitherEnd, 99, 'start', [4, 3]],
  ['the end only', TimeRange.End, 99, 'start', [4, 3, 2]],
  ['the first two after the start', TimeRange.End, 2, 'start', [4, 3]],
  ['the last two before the end, oldest first', TimeRange.Start, 2, 'end', [4, 3]],
] as const)('a window with %s', (_, range, count, from, expected) => {
  const window = { start: now - 5 * interval, end: now - 2 * interval, range };
  expect(rowsAgo(recordedTimes({ begin: now }, window, count, from))).toEqual(expected);
});

test('nothing is recorded ahead of time, nor in a window between two rows', () => {
  expect(rowsAgo(recordedTimes({ begin: now }, { start: now, end: now + 1e9 }, 99, 'end'))[0]).toBe(0);
  // The start rounds up to `now` and the end down to the row before, which leaves a length of 0.
  expect(recordedTimes({ begin: now }, { start: now - 50_000, end: now - 10_000 }, 99, 'end')).toEqual([]);
});
