/*
 * Describes each HalvaneDataType code by value type, radix, length and range, and hands that map
 * with the localization to the inherited DataTypeTable. DataTypeService turns to this table for
 * versions above 4.
 */
import { inject, Injectable } from '@angular/core';
import { LOCALIZATION } from '../../localization';
import { HalvaneDataType } from '../../model/shared/data-type/halvane-data-type';
import { DataType, DataTypeTable } from './data-type-table';

const doubleWord = 2 ** 32 - 1;

/**
 * Keyed by the enum, so a new member without an entry fails to compile. Bool and String have no
 * range or length here.
 */
const types: Record<HalvaneDataType, DataType> = {
  [HalvaneDataType.Int32]: { valueType: 'decimalType', signed: true, maxLength: 10, range: [-2147483648, 2147483647] },
  [HalvaneDataType.Float]: { valueType: 'decimalType', float: true, signed: true, maxLength: 11, range: [-1e9, 1e9] },
  [HalvaneDataType.Bool]: { asItIs: true },
  [HalvaneDataType.String]: { valueType: 'stringType', asItIs: true },
  [HalvaneDataType.Binary]: { valueType: 'binaryType', radix: 2, asItIs: true, maxLength: 32, range: [0, doubleWord] },
  [HalvaneDataType.Hex]: { valueType: 'hexadecimalType', radix: 16, asItIs: true, maxLength: 8, range: [0, doubleWord] },
};

/** The type codes of the platform. */
@Injectable()
export class HalvaneDataTypeService extends DataTypeTable {
  constructor() {
    super(types, inject(LOCALIZATION));
  }
}
