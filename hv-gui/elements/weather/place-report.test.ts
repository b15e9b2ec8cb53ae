/*
 * Checks the pure helpers behind the weather and air quality cards, without building an element.
 */
import { expect, test } from 'vitest';
import { getLevelColour } from '../air-quality/air-quality-element';
import { getNoticePlace } from './place-report-element';
import { shortenPlace } from './weather-element';

// 9 is the last length with the fixed place; 25 gives (268 - 175 - 50) / 2 = 21.5.
test.each([
  ['of 9 characters', 9, { iconX: 44, textX: 94 }],
  ['of 22 characters', 22, { iconX: 32, textX: 82 }],
  ['of 25 characters', 25, { iconX: 21.5, textX: 71.5 }],
])('a notice %s stands in the middle', (_, characters, place) => expect(getNoticePlace(characters)).toEqual(place));

test.each([
  ['Shanghai', 'Sha...'],
  ['苏州工业园区', '苏州工...'],
  ['Rome', 'Rome'],
])('the place %s fits on the card', (place, shown) => expect(shortenPlace(place)).toBe(shown));

// Levels may come as text or number; a fraction between two bands, a negative or a missing level
// has no colour.
test.each([
  ['50', '#50DF56'],
  [51, '#FBCD1C'],
  [300, '#F403B5'],
  [301, '#A10E0E'],
  [50.5, undefined],
  [-1, undefined],
  [undefined, undefined],
])('the level %s has its colour', (level, colour) => expect(getLevelColour(level)).toBe(colour));
