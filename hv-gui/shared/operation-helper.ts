import { HalvaneDataType } from '../model/shared/data-type/halvane-data-type';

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
    return Math.min(value + operand, limit ?? Infinity);
  }

  static subtract(value: number, operand: number, dataType?: HalvaneDataType, minValue?: number): number {
    const limit = dataType ? (minValue ?? leastValues[dataType]) : undefined;
    return Math.max(value - operand, limit ?? -Infinity);
  }
}
