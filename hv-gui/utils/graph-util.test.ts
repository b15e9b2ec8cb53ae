/*
 * Checks which property a style is matched by, with and without a version, and the edge cases of
 * the lookup.
 */
import { expect, test } from 'vitest';
import { GraphUtil } from './graph-util';

test.each([
  ['an old style by its state', { state: 2 }, true],
  ['an old style whose state is a text', { state: '2' }, true],
  ['no old style without a state', {}, false],
  ['a new style by its state index', { version: 4, stateIndex: 2, state: 1 }, true],
  ['no new style by its old key', { version: 4, state: 2 }, false],
])('a graph finds %s', (_, style, found) => {
  // The style with state 7 comes first, so a hit also proves that the search passes over others.
  expect(GraphUtil.getExtendedStyle({ styles: [{ state: 7 }, style] }, 2)).toBe(found ? style : undefined);
});

test('a graph without styles has none, and no state lies below 0', () => {
  expect(GraphUtil.getExtendedStyle({}, 0)).toBeUndefined();
  expect(() => GraphUtil.getExtendedStyle({ styles: [] }, -1)).toThrow('stateIndex can not less than zero.');
});
