import { HalvaneDataType } from '../model/shared/data-type/halvane-data-type';
import { countDecimals, withoutNoise } from '../utils/fraction-digit.service';

const greatestValues: Partial<Record<HalvaneDataType, number>> = {
  [HalvaneDataType.Int32]: 2147483647,
  [HalvaneDataType.Float]: 3.402823e38,
};

const leastValues: Partial<Record<HalvaneDataType, number>> = {
  [HalvaneDataType.Int32]: -2147483648,
  [HalvaneDataType.Float]: -3.402823e38,
};

/** What a word switch writes next. Adding is limited only upwards, subtracting only downwards. */
export class OperationHelper {
  static add(value: number, operand: number, dataType?: HalvaneDataType, maxValue?: number): number {
    const limit = dataType ? (maxValue ?? greatestValues[dataType]) : undefined;
    return Math.min(sum(value, operand), limit ?? Infinity);
  }

  static subtract(value: number, operand: number, dataType?: HalvaneDataType, minValue?: number): number {
    const limit = dataType ? (minValue ?? leastValues[dataType]) : undefined;
    return Math.max(sum(value, -operand), limit ?? -Infinity);
  }
}

/** With as many decimals as the longer of the two has: doubles would make 0.30000000000000004 of 0.1 and 0.2. */
function sum(value: number, operand: number): number {
  const start = withoutNoise(value);
  const decimals = Math.max(countDecimals(start), countDecimals(operand));
  return Number((start + operand).toFixed(Math.min(decimals, 100)));
}
