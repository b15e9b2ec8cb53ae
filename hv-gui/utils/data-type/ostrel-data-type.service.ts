/*
 * Describes each numeric gateway code by value type, radix, length and range, and passes the map
 * with the localization to the inherited DataTypeTable. DataTypeService uses it up to version 4 or
 * without a version, and for the limits of elements that carry a gateway code of their own.
 */
import { inject, Injectable } from '@angular/core';
import { LOCALIZATION } from '../../localization';
import { DataType, DataTypeTable } from './data-type-table';

const word = 2 ** 16 - 1;
/**
 * 4294967295, taken as a power because shifts work on 32 bits: 1 << 32 is 1.
 */
const doubleWord = 2 ** 32 - 1;
// A double can't tell greater whole numbers apart.
const greatest = Number.MAX_SAFE_INTEGER;

/**
 * Keyed by plain numbers, so the compiler doesn't notice a missing code. In the 16-bit and 32-bit
 * decimal entries the length counts the sign: -32768 takes 6 characters, 65535 takes 5. Bcd keeps
 * one decimal digit in four bits, so 16 bits end at 9999.
 */
const types: Record<number, DataType> = {
  /* Bit      */ 0: { valueType: 'binaryType', asItIs: true },
  /* UInt16   */ 1: { valueType: 'decimalType', maxLength: 5, range: [0, word] },
  /* Int16    */ 2: { valueType: 'decimalType', signed: true, maxLength: 6, range: [-32768, 32767] },
  /* Bcd16    */ 3: { valueType: 'decimalType', maxLength: 4, range: [0, 9999] },
  /* Hex16    */ 4: { valueType: 'hexadecimalType', radix: 16, asItIs: true, maxLength: 4, range: [0, word] },
  /* Binary16 */ 5: { valueType: 'binaryType', radix: 2, asItIs: true, maxLength: 16, range: [0, word] },
  /* UInt32   */ 11: { valueType: 'decimalType', maxLength: 10, range: [0, doubleWord] },
  /* Int32    */ 12: { valueType: 'decimalType', signed: true, maxLength: 11, range: [-2147483648, 2147483647] },
  /* Bcd32    */ 13: { valueType: 'decimalType', maxLength: 8, range: [0, 99999999] },
  /* Hex32    */ 14: { valueType: 'hexadecimalType', radix: 16, asItIs: true, maxLength: 8, range: [0, doubleWord] },
  /* Binary32 */ 15: { valueType: 'binaryType', radix: 2, asItIs: true, maxLength: 32, range: [0, doubleWord] },
  /* Single   */ 16: { valueType: 'decimalType', float: true, signed: true, maxLength: 11, range: [-1e9, 1e9] },
  /* UInt64   */ 21: { maxLength: 16, range: [0, greatest] },
  /* Int64    */ 22: { maxLength: 16, range: [-greatest, greatest] },
  /* Bcd64    */ 23: { maxLength: 16, range: [0, greatest] },
  /* Hex64    */ 24: { maxLength: 8, range: [0, greatest] },
  /* Binary64 */ 25: { maxLength: 32, range: [0, greatest] },
  /* Double   */ 26: { range: [-Number.MAX_VALUE, Number.MAX_VALUE] },
  /* String   */ 30: { valueType: 'stringType', asItIs: true },
};

/** The type codes of the gateway box. */
@Injectable()
export class OstrelDataTypeService extends DataTypeTable {
  constructor() {
    super(types, inject(LOCALIZATION));
  }
}
