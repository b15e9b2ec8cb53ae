/*
 * Tables of cases for the plain functions behind the chart, which need no page: reading a curve at
 * a time, choosing the points to draw, limiting the zoom, writing numbers and names, and placing
 * marks on the time axis. Most times are small bare numbers, as the functions only compare and
 * subtract them. Where a `place` is passed, it is the time that one spot on the screen covers.
 */
import { IANAZone } from 'luxon';
import { expect, test } from 'vitest';
import { getShortest, pickDrawn } from './part-shown';
import { formatReading, getToldTime, Points, readCurve, tellApart } from './reading';
import { getTimeMarks } from './time-marks';

/**
 * Holds both forms of a point, the bare pair and the object with a `value`, and both kinds of gap,
 * `null` and `NaN`. At 299 the value from 200 still holds; at 399 the gap from 300 does.
 */
const curve: Points = [[100, 1], [200, 2], { value: [300, null] }, [400, 4], [450, NaN], [500, 5]];

test.each([
  ['before its first point', 99, null],
  ['at a point', 200, 2],
  ['between two, without reckoning', 299, 2],
  ['in a gap', 399, null],
  ['at what is no number', 450, null],
  ['at its last point', 500, 5],
  ['after its end', 510, null],
])('a curve tells its last value up to a time: %s', (_, time, value) => expect(readCurve(curve, time, 1)).toBe(value));

const [early, late]: Points[] = [
  [
    [0, 1],
    [60, 2],
    [120, 3],
  ],
  [
    [5, 10],
    [65, 20],
    [125, 30],
  ],
];

// With a place of 10, pointing at 60 tells 65, so that the later curve gives 20 and not its older
// 10. With a place of 2 the two points are apart and 60 stays. A place of 1000 covers everything,
// yet the time doesn't run on to 125.
test.each([
  ['close together on the screen', 60, 10, 65, [2, 20]],
  ['drawn apart', 60, 2, 60, [2, 10]],
  ['at the end of one of them', 125, 10, 125, [3, 30]],
  ['in the middle of many', 65, 1000, 65, [2, 20]],
])('curves recorded a moment apart are told together: points %s', (_, time, place, told, values) => {
  expect(getToldTime([early, late], time, place)).toBe(told);
  expect([early, late].map(points => readCurve(points, told, place))).toEqual(values);
});

// The part runs from 3 to 6. One point beyond each end is kept, as the line to it crosses the
// part: hence 2 and 7, or 0 and 9 with nothing between.
test.each([
  ['on to the points beside it', [1, 2, 3, 4, 5, 6, 7, 8], [2, 3, 4, 5, 6, 7]],
  ['between two that lie far apart', [0, 9], [0, 9]],
  ['up to its end', [1, 2, 4], [2, 4]],
  ['with all of its points at one time', [3, 3], [3, 3]],
  ['not before it begins', [7, 8], []],
  ['not after its end', [1, 2], []],
])('in a part of the time a curve is drawn %s', (_, times, drawn) => {
  const points = times.map((time): [number, number] => [time, 1]);
  expect(pickDrawn(points, 3, 6, 1).map(index => times[index])).toEqual(drawn);
});

test.each<[string, (number | null)[], (number | null)[]]>([
  ['its peaks and ends', [5, 5, 9, 5, 1, 5, 5, 6, 5, 5], [5, 9, 1, 5, 6, 5]],
  ['a gap that ends in another place', [5, 5, null, null, null, null, null, 5, 5, 5], [5, 5, null, null, 5, 5]],
  ['no gap within one', [5, null, 5, null, 5, 5, 5, null, 5, 5], [5, 5, 5, 5]],
])('of a dense curve, of which five points share a place, there remain %s', (_, values, drawn) => {
  // The index serves as the time, so a place of 5 holds the times 0 to 4 and the next 5 to 9. In
  // the first row these leave 5, 9, 1 and 5, 6, 5.
  const points = values.map((value, time): [number, number | null] => [time, value]);
  expect(pickDrawn(points, 0, 9, 5).map(index => values[index])).toEqual(drawn);
});

test.each([
  ['three points of the densest', [0, 60_000, 120_000, 180_000], 120_000],
  ['seconds that can be told apart', [0, 1, 2], 5000],
])('one can zoom in to %s', (_, times, shortest) => {
  // The daily curve alone would allow no less than two days; the denser one decides, down to the
  // floor of 5000.
  const [daily, dense] = [[0, 1, 2].map(day => day * 24 * 3600_000), times];
  expect(getShortest([daily, dense].map(times => times.map((time): [number, number] => [time, 1])))).toBe(shortest);
});

test.each([
  [-0.9589242746631385, '-0.958924'],
  [0.1 + 0.2, '0.3'],
  [2.9999999999999996, '3'],
  [0.000012345678, '0.0000123457'],
  [12345.678, '12345.7'],
  [99.99999, '99.9999'],
  [1234567.89, '1234567'],
  [12345678901, '12345678901'],
])('%d is told as %s', (value, text) => expect(formatReading(value)).toBe(text));

// The last column is what the longer form gives; where it is left out, both forms are the same.
test.each<[string, string[], string[], string[]?]>([
  ['by their numbers', ['Line 2, zone 1 temperature', 'Line 2, zone 12 temperature'], ['1', '12'], ['zone 1', 'zone 12']],
  ['by whole words', ['inletValve', 'innerValve'], ['inlet', 'inner']],
  ['when one is another with more to it', ['pump', 'pump speed'], ['pump', 'pump speed']],
  ['by Chinese characters', ['一号泵温度', '二号泵温度'], ['一', '二']],
  ['with nothing in common', ['level', 'T1'], ['level', 'T1']],
])('names are told apart %s', (_, names, short, longer = short) => {
  expect(tellApart(names)).toEqual(short);
  expect(tellApart(names, true)).toEqual(longer);
});

test.each([
  ['hours of a zone with half an hour', 'Asia/Kolkata', '2026-05-04T00:10Z', '2026-05-04T04:00Z', ['00:30', '01:30', '02:30', '03:30']],
  ['days', 'Asia/Shanghai', '2026-05-04T00:00Z', '2026-05-07T00:00Z', ['16:00', '16:00', '16:00']],
  ['days, over a change of the clocks', 'Europe/Berlin', '2026-03-27T12:00Z', '2026-03-30T12:00Z', ['23:00', '23:00', '22:00']],
  [
    'hours, of which the clocks leave out one',
    'Europe/Berlin',
    '2026-03-29T00:00Z',
    '2026-03-29T03:00Z',
    ['00:00', '01:00', '02:00', '03:00'],
  ],
  ['days, over years', 'Asia/Shanghai', '2016-05-04T00:00Z', '2026-05-04T00:00Z', ['16:00', '16:00', '16:00', '16:00']],
  ['seconds, if there are any', 'Asia/Shanghai', '2026-05-04T00:01:02.003Z', '2026-05-04T00:01:02.003Z', ['00:01']],
])('an axis is marked at full %s', (_, zone, first, last, marks) => {
  const times = getTimeMarks(Date.parse(first), Date.parse(last), 4, new IANAZone(zone));
  // Cut to hours and minutes in UTC, whatever the machine's zone: midnight in Shanghai reads
  // 16:00, and in Berlin 23:00 in winter but 22:00 in summer.
  expect(times.map(time => new Date(time).toISOString().slice(11, 16))).toEqual(marks);
});
