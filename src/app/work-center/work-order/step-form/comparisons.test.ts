/*
 * Runs each pair of value and condition through the twelve operators of `all` and compares those
 * that hold with the row's text. The first rows cover single values, the next ones lists, and the
 * last ones times, whose results depend on the zone. So the zone is set inside each case and put
 * back after it.
 */
import { Settings } from 'luxon';
import { afterEach, expect, test } from 'vitest';
import { comparedValues } from './comparisons';

afterEach(() => (Settings.defaultZone = 'system'));

/**
 * Rows must name their operators in this order, since `filter` keeps it and the joined text is
 * compared as a whole.
 */
const all = 'Equal NotEqual Greater GreaterEqual Less LessEqual Contains NotContains StartsWith EndsWith BeEmpty NotEmpty'.split(' ');

/** Each row names the operators that hold; no other may. */
test.each<[value: unknown, condition: unknown, holding: string]>([
  ['10', '9', 'NotEqual Less LessEqual NotContains NotEmpty'],
  ['10', 9, 'NotEqual Greater GreaterEqual NotContains NotEmpty'],
  ['', 0, 'Equal GreaterEqual LessEqual NotContains BeEmpty'],
  ['', '5', 'NotEqual Less LessEqual NotContains BeEmpty'],
  ['0', '0', 'Equal GreaterEqual LessEqual Contains StartsWith EndsWith NotEmpty'],
  ['0x10', 16, 'NotEqual NotContains NotEmpty'],
  ['Abc', 'a', 'NotEqual Less LessEqual Contains StartsWith NotEmpty'],
  [undefined, null, 'Equal NotContains BeEmpty'],
  [null, 'leak', 'NotEqual NotContains BeEmpty'],
  [{ fields: {} }, 'leak', 'NotEqual NotContains NotEmpty'],
  ['x', ['x'], 'NotEqual NotContains NotEmpty'],

  [['a', 'b'], '["b","a"]', 'Equal Contains'],
  [['a', 'b'], ['a'], 'Contains'],
  [['a'], ['a'], 'Equal Contains StartsWith EndsWith'],
  [['1'], [1], 'NotEqual NotContains'],
  [[], [], 'Equal NotEqual Contains NotContains StartsWith EndsWith'],
  [['a'], 'a', 'NotEqual NotContains'],
  [null, '["a"]', 'NotEqual NotContains'],

  // Times, eight hours ahead of UTC.
  ['10:00:00', '2000-01-01T10:00:00Z', 'Equal GreaterEqual LessEqual Contains StartsWith EndsWith NotEmpty'],
  ['10:00:00', '2000-01-01 10:00:00', 'NotEqual Greater GreaterEqual NotContains NotEmpty'],
  ['10:00:00', '11:00:00', 'NotEqual Less LessEqual NotContains NotEmpty'],
  ['2024-05-10', '2024-05-10', 'Equal GreaterEqual LessEqual Contains StartsWith EndsWith NotEmpty'],
  ['2024-05-10', '2024-05-10T00:00:00Z', 'Equal GreaterEqual LessEqual Contains StartsWith EndsWith NotEmpty'],
  ['2024-5-1', '2024-05-10T00:00:00Z', 'NotEqual Greater GreaterEqual NotContains NotEmpty'],
  ['2024-05-10 08:00:00', Date.UTC(2024, 4, 10, 9), 'NotEqual Less LessEqual NotContains NotEmpty'],
  ['2024-05-10', '', 'NotEqual NotContains NotEmpty'],
  ['2024-05-10', 'soon', 'NotEqual NotContains NotEmpty'],
])('%j compared with %j: %s', (value, condition, holding) => {
  // With a zone other than UTC, a missing conversion shows: 10:00 UTC would come out as 18:00 and
  // no longer equal the form's 10:00:00.
  Settings.defaultZone = 'Asia/Shanghai';
  expect(all.filter(operator => comparedValues(value, condition, operator)).join(' ')).toBe(holding);
  // Operators are matched by exact case, so an unknown name such as this holds for nothing, lists
  // included.
  expect(comparedValues(value, condition, 'equal')).toBe(false);
});
