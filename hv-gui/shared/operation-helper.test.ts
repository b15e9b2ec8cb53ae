/*
 * Checks the arithmetic of word switches: where limits apply, where they don't, and that decimals
 * come out without rounding noise.
 */
import { expect, test } from 'vitest';
import { HalvaneDataType } from '../model/shared/data-type/halvane-data-type';
import { OperationHelper } from './operation-helper';

const { Int32, Float, Hex } = HalvaneDataType;

// The results are worked out while the table is built, before any test runs. 2147483640 + 10 would
// be 2147483650 and is cut to 2147483647, whereas -2147483648 - 10 passes, since adding has no
// lower limit. The comparison is exact, so 0.30000000000000004 would fail for 0.3.
test.each([
  ['up to the limit of the type', OperationHelper.add(2147483640, 10, Int32), 2147483647],
  ['up to its own limit', OperationHelper.add(5, 10, Int32, 12), 12],
  ['without a limit where there is no type', OperationHelper.add(5, 10, undefined, 12), 15],
  ['without a limit where the type has none', OperationHelper.add(5, 10, Hex), 15],
  ['not limited downwards', OperationHelper.add(-2147483648, -10, Int32), -2147483658],
  ['down to the limit of the type', OperationHelper.subtract(-2147483640, 10, Int32), -2147483648],
  ['down to its own limit', OperationHelper.subtract(0, 1, Float, -0.5), -0.5],
  ['down without a limit where the type has none', OperationHelper.subtract(5, 10, Hex), -5],
  ['in decimals', OperationHelper.add(0.1, 0.2, Float), 0.3],
  ['in decimals that came in single precision', OperationHelper.add(Math.fround(21.45), 0.2, Float), 21.65],
  ['down in decimals', OperationHelper.subtract(0.3, 0.15), 0.15],
  ['in the smallest decimals', OperationHelper.add(0.0000001, 0.0000002), 0.0000003],
])('a word switch counts %s', (_, result, expected) => expect(result).toBe(expected));
