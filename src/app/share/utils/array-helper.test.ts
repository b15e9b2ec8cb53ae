/*
 * Runs `ArrayHelper.Batch` with slices of 50 on lists around that limit.
 */
import { expect, test } from 'vitest';
import { ArrayHelper } from './array-helper';

test.each([
  [undefined, []],
  [0, []],
  [50, [50]],
  [51, [50, 1]],
  [120, [50, 50, 20]],
])('%s items go out in slices of %j', (length, sizes) => {
  const list = length === undefined ? undefined : Array.from({ length }, (_, index) => index);
  const batches = ArrayHelper.Batch(list, 50);
  expect(batches.map(batch => batch.length)).toEqual(sizes);
  // Right sizes alone wouldn't show items lost, doubled or swapped.
  expect(batches.flat()).toEqual(list ?? []);
});
