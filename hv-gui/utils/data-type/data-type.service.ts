import { inject, Injectable } from '@angular/core';
import { DataTypeTable } from './data-type-table';
import { HalvaneDataTypeService } from './halvane-data-type.service';
import { OstrelDataTypeService } from './ostrel-data-type.service';

/**
 * Answers for an element's data type. Up to version 4 elements name it by the gateway's code, from 5 on by the platform's. An element may
 * name the gateway's code as well: the variable lives there, so that code decides on length and range, narrowed to the element's digits.
 */
@Injectable()
export class DataTypeService {
  private readonly halvane = inject(HalvaneDataTypeService);
  private readonly ostrel = inject(OstrelDataTypeService);

  getValueType(version: number | undefined, id: number) {
    return this.table(version).getValueType(id);
  }

  getValuePattern(version: number | undefined, id: number) {
    return this.table(version).getValuePattern(id);
  }

  isHexType(version: number | undefined, id: number) {
    return this.table(version).isHexType(id);
  }

  isBinaryType(version: number | undefined, id: number) {
    return this.table(version).isBinaryType(id);
  }

  isHexOrBinaryType(version: number | undefined, id: number) {
    return this.table(version).isHexOrBinaryType(id);
  }

  isFloat(version: number | undefined, id: number) {
    return this.table(version).isFloat(id);
  }

  isSupportFractionDigit(version: number | undefined, id: number) {
    return this.table(version).isSupportFractionDigit(id);
  }

  isSignedType(version: number | undefined, id: number) {
    return this.table(version).isSignedType(id);
  }

  isSupportNumericalOperation(version: number | undefined, id: number) {
    return this.table(version).isSupportNumericalOperation(id);
  }

  formatToDecimal(version: number | undefined, value: number | string, id: number) {
    return this.table(version).formatToDecimal(value, id);
  }

  getValueMaxLength(version: number | undefined, dataType: number, ostrelDataType?: number) {
    // A value typed in binary digits has more of them than the gateway's decimal type counts.
    return typeof ostrelDataType === 'number' && this.ostrel.isBinaryType(ostrelDataType) === this.isBinaryType(version, dataType)
      ? this.ostrel.getValueMaxLength(ostrelDataType)
      : this.table(version).getValueMaxLength(dataType);
  }

  getMinValue(version: number | undefined, dataType: number, ostrelDataType?: number, integerDigits?: number, fractionDigits?: number) {
    return typeof ostrelDataType === 'number'
      ? this.ostrel.getMinValue(ostrelDataType, integerDigits, fractionDigits)
      : this.table(version).getMinValue(dataType);
  }

  getMaxValue(version: number | undefined, dataType: number, ostrelDataType?: number, integerDigits?: number, fractionDigits?: number) {
    return typeof ostrelDataType === 'number'
      ? this.ostrel.getMaxValue(ostrelDataType, integerDigits, fractionDigits)
      : this.table(version).getMaxValue(dataType);
  }

  private table(version: number | undefined): DataTypeTable {
    return version !== undefined && version > 4 ? this.halvane : this.ostrel;
  }
}
