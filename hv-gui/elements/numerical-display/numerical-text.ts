import { Injector } from '@angular/core';
import { VariableValue } from '../../communication/variable/variable-records';
import { DataTypeService } from '../../utils/data-type/data-type.service';
import { FractionDigitService, plainText } from '../../utils/fraction-digit.service';
import { NumericalOperationModel, NumericalOperationService } from '../../utils/numerical-operation.service';

/** The binary digits in front of a negative number of 16 bits. */
const signDigits = '1'.repeat(16);

/** Turns a machine's raw values into what a person reads. */
export class NumericalText {
  private readonly dataTypes;
  private readonly fractionDigitService;
  private readonly operations;

  constructor(
    private readonly model: NumericalOperationModel,
    /** Whether fraction digits and the numerical operation apply. */
    private readonly enableDataParsed: boolean,
    injector: Injector,
  ) {
    this.dataTypes = injector.get(DataTypeService);
    this.fractionDigitService = injector.get(FractionDigitService);
    this.operations = injector.get(NumericalOperationService);
  }

  format(raw: VariableValue['value'] | null): string {
    const { version, dataType, enableNumericalOperation } = this.model;
    const fractionDigits = this.model.fractionDigits ?? -1;
    if (!String(raw ?? '').trim()) return '';
    const value = Number(raw);
    if (this.dataTypes.isHexType(version, dataType)) return (value >>> 0).toString(16).toUpperCase();
    if (this.dataTypes.isBinaryType(version, dataType)) return formatBinary(value);

    const isParsed = this.enableDataParsed && this.dataTypes.isSupportFractionDigit(version, dataType);
    if (Number.isNaN(value) || fractionDigits < 0 || !isParsed) return plainText(value);
    if (enableNumericalOperation) {
      return plainText(this.operations.getNumericalOperationedValue(this.model, value, fractionDigits));
    }
    if (this.dataTypes.isFloat(version, dataType)) return this.formatFloat(value, fractionDigits);
    // Whole numbers carry their fraction digits inside.
    return fractionDigits ? plainText(this.fractionDigitService.movePointLeft(Math.round(value), fractionDigits)) : plainText(value);
  }

  private formatFloat(value: number, fractionDigits: number): string {
    // Single precision leaves noise far behind the point, which must not decide how the last digit is rounded.
    const withoutNoise = value.toFixed(fractionDigits + 2);
    return plainText(this.fractionDigitService.roundingToFixedFractionDigits(withoutNoise, fractionDigits));
  }
}

function formatBinary(value: number): string {
  const digits = (value >>> 0).toString(2);
  return digits.length > 16 && digits.startsWith(signDigits) ? digits.slice(16) : digits;
}

/**
 * Whether a shown text is the number that was typed. With fraction digits 1.50 is 1.5; whole numbers are compared by all their digits,
 * in base 16 so that it serves every type.
 */
export function isSameNumber(shown: string, typed: string, hasFractionDigits: boolean): boolean {
  if (hasFractionDigits) return parseFloat(shown) === parseFloat(typed);
  const number = readWholeNumber(shown);
  return number !== undefined && number === readWholeNumber(typed);
}

/** A double has no room for the digits of a long binary number. Nothing for a number with a fraction: no whole one is the same. */
function readWholeNumber(text: string): bigint | undefined {
  const [, sign, digits] = /^([+-]?)([0-9a-f]+)(?:\.0*)?$/i.exec(text) ?? [];
  return digits ? BigInt(`0x${digits}`) * (sign === '-' ? -1n : 1n) : undefined;
}
