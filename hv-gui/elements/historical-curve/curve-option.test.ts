/*
 * Checks the functions behind the curve by what they return, without drawing anything: which
 * points get a mark, how axis times are chosen and written, how raw cells become points, and how
 * large the page buttons are.
 */
import { DateTime } from 'luxon';
import { expect, test } from 'vitest';
import { getAxisTimes } from './axis-times';
import { findLevelChanges, formatTime, getCurveOption } from './curve-option';
import { getDisplayOption } from './display-option';

test.each([
  ['each with the one before', [1, 1, 2, 2, 2, 5], [1, 2, 4, 5]],
  ['not over a gap', [1, null, 2, 3], [2, 3]],
  ['none on a level line', [4, 4, 4], []],
])('changes of level are marked, %s', (_, values, marked) => expect([...findLevelChanges(values)]).toEqual(marked));

/**
 * Months count from zero, so this is 31 May. It is built in the local zone, in which formatTime
 * also writes, so the labels hold wherever the tests run.
 */
const time = new Date(2024, 4, 31, 8, 5, 9).getTime();

test.each([
  ['an hour', 1, true, '08:05:09'],
  ['thirty days', 4, true, '24-05-31\n08:05:09'],
  ['thirty days, small labels', 4, false, '24-05-31'],
  ['an unknown period', undefined, true, '08:05:09'],
])('the axis of %s shows local times', (_, periodKey, hasTwoLines, label) => expect(formatTime(time, periodKey, hasTwoLines)).toBe(label));

test('a curve leaves a gap where the machine sent no number, and shows what stands alone between gaps', () => {
  const rows = [[1], ['2.5'], [true], [null], [''], [4]].map(values => ({ time: DateTime.fromMillis(time), values }));
  const options = { channels: [{ name: 'T1' }], axisSetting: {}, kind: 'line', width: 300, height: 200, hasOverview: false } as const;
  // The spread gives a mutable copy, since the const assertion has made the list readonly and the
  // options ask for a plain array.
  const { series } = getCurveOption(rows, { ...options, channels: [...options.channels] });
  expect(series).toMatchObject([
    {
      data: [[time, 1], [time, 2.5], [time, 1], [time, null], [time, null], { value: [time, 4], symbol: 'circle' }],
    },
  ]);
});

test.each([
  ['a phone, from 450 on', true, 450, 60],
  ['a phone, below', true, 449, 24],
  ['a desktop', false, 450, 24],
])('the page buttons of %s have their size', (_, isMobile, width, size) =>
  expect(getDisplayOption(isMobile, width).buttonSize.width).toBe(size),
);

const at = (clock: string) => new Date(`2027-01-05T${clock}`).getTime();

// In the first case 499 minutes over 3 give steps of about 166. An hour is the largest unit within
// half of that, so 14:47:20 becomes 15:00 and 17:33:40 becomes 18:00.
test.each([
  ['round times between its ends', '12:01:00', '20:20:00', 3, ['12:01:00', '15:00:00', '18:00:00', '20:20:00']],
  ['its ends where there is no more room', '12:01:00', '20:20:00', 0, ['12:01:00', '20:20:00']],
  ['seconds in a short span', '12:00:00', '12:00:09', 3, ['12:00:00', '12:00:03', '12:00:06', '12:00:09']],
  ['one time for one row', '12:01:00', '12:01:00', 3, ['12:01:00']],
])('an axis names %s', (_, first, last, count, times) => expect(getAxisTimes(at(first), at(last), count)).toEqual(times.map(at)));
