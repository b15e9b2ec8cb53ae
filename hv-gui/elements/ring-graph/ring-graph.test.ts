/*
 * Pins the exact path text of ring bands and the pixel shifts of scale labels and clips.
 */
import { expect, test } from 'vitest';
import { getBandPath } from './band-path';
import { getLabelMove, widenClip } from './ring-graph-element';

const ring = { width: 200, scale: 80, startAngle: 90, endAngle: 0, direction: 0 };

// From 90 to 0 the sweep is 0 + 360 - 90 = 270 degrees. Two thirds of it is 180, so the band ends
// at 270 and its halves meet at 180, the point 0 100.
test.each([
  [
    'clockwise from its start',
    ring,
    2 / 3,
    'M100 200A100 100 0 0 1 0 100A100 100 0 0 1 100 0L100 20A80 80 0 0 0 20 100A80 80 0 0 0 100 180Z',
  ],
  [
    'the other way from its end',
    { ...ring, direction: 1 },
    1 / 3,
    'M200 100A100 100 0 0 0 170.7107 29.2893A100 100 0 0 0 100 0L100 20A80 80 0 0 1 156.5685 43.4315A80 80 0 0 1 180 100Z',
  ],
  [
    'as a whole ring',
    { ...ring, endAngle: 90 },
    1,
    'M100 200A100 100 0 0 1 100 0A100 100 0 0 1 100 200ZM100 180A80 80 0 0 0 100 20A80 80 0 0 0 100 180Z',
  ],
  ['not at all without a share', ring, 0, ''],
  ['not at all in an unknown direction', { ...ring, direction: 7 }, 1, ''],
])('a band covers its share %s', (_, shape, percent, path) => expect(getBandPath(shape, percent)).toBe(path));

// Two characters longer gives (-2 + 1) * 5 - 3 = -8; at three the extra 3 no longer applies.
test.each([
  ['3 characters shorter, at first', 3, 0.5, true, 10],
  ['3 characters shorter, later', 3, 0.5, false, 0],
  ['3 characters shorter, at the end of the scale', 3, 1, false, 10],
  ['1 character longer there', -1, 1, false, -5],
  ['2 characters longer there', -2, 1, false, -8],
  ['3 characters longer there', -3, 1, false, -10],
])('a label moves when its text gets %s', (_, difference, place, isFirstTime, move) =>
  expect(getLabelMove(difference, place, isFirstTime)).toBe(move),
);

// Three characters move -1 to -1 - 3 * 8 = -25, and 101 to 101 + (3 + 2) * 8 = 141.
test('the clip of a scale grows on all sides', () =>
  expect(widenClip('M -1 -1,L 101 -1,L 101 101,L -1 101', 3)).toBe('M -25 -25,L 141 -25,L 141 141,L -25 101'));
