/*
 * Checks the frame for level and bent routes.
 */
import { expect, test } from 'vitest';
import { getFrame } from './pipe-element';

// Level at 14: the height rises to 20, so x is 20 / 2 - 1 - 3 = 6.
test.each([
  ['thin and level', { width: 200, height: 0 }, 14, { x: 6, width: 201, height: 20 }],
  ['thick and level', { width: 200, height: 0 }, 30, { x: 14, width: 201, height: 30 }],
  ['bent', { width: 200, height: 40 }, 14, { x: 6, width: 203, height: 55 }],
])('the frame of a %s pipe has room for its tip', (_, route, diameter, frame) => expect(getFrame(route, diameter)).toEqual(frame));
