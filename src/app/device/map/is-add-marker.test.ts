/*
 * Tries positions at and beyond the limits: 180 and 90 still count, while 121.5 as a latitude is
 * past 90 and fails.
 */
import { expect, test } from 'vitest';
import { isAddMarker } from './is-add-marker';

test.each([
  ['in the south', 151.2, -33.9, true],
  ['at the edge', 180, 90, true],
  ['unknown', undefined, undefined, false],
  ['on the equator', 6.7, 0, false],
  ['west of Greenwich', -0.1, 51.5, false],
  ['with its parts changed over', 31.2, 121.5, false],
])('a place %s', (_, longitude, latitude, isUsable) => expect(isAddMarker({ longitude, latitude })).toBe(isUsable));
