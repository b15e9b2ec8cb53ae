import { Injector } from '@angular/core';
import { VariableValue } from '../../communication/variable/variable-records';
import { DataTypeService } from '../../utils/data-type/data-type.service';
import { FractionDigitService, plainText } from '../../utils/fraction-digit.service';
import { NumericalOperationModel, NumericalOperationOption, NumericalOperationService } from '../../utils/numerical-operation.service';

/** Turns a machine's raw values into what a person reads. */
export class NumericalText {
  /** How many digits a typed value may have behind its point. */
  readonly fractionDigits: number;
  /** Whether the numerical operation applies. */
  private readonly isScaled: boolean;
  /** Whether values show as they come. */
  private readonly isRaw: boolean;
  private readonly dataTypes;
  private readonly fractionDigitService;
  private readonly operations;

  constructor(
    private readonly model: NumericalOperationModel,
    /** Whether fraction digits and the numerical operation may apply. */
    enableDataParsed: boolean,
    injector: Injector,
  ) {
    this.dataTypes = injector.get(DataTypeService);
    this.fractionDigitService = injector.get(FractionDigitService);
    this.operations = injector.get(NumericalOperationService);

    const { version, dataType, enableNumericalOperation } = model;
    const fractionDigits = model.fractionDigits ?? -1;
    const isParsed = enableDataParsed && fractionDigits >= 0 && this.dataTypes.isSupportFractionDigit(version, dataType);
    const hasScale = this.operations.hasScale(model);
    this.isScaled = isParsed && !!enableNumericalOperation && hasScale;
    this.isRaw = !isParsed || (!!enableNumericalOperation && !hasScale);
    this.fractionDigits = this.isRaw && !this.dataTypes.isFloat(version, dataType) ? 0 : Math.max(fractionDigits, 0);
  }

  /** The operation that leads back from a typed value to the raw one: off where none led here. */
  get numericalOperation(): NumericalOperationOption {
    const { model, isScaled, fractionDigits } = this;
    const { numericalLowerLimit: lower, numericalUpperLimit: upper } = model;
    const isIdle = model.enableNumericalOperation && !isScaled;
    // Equal limits give a conversion nothing to scale by, and would leave no other value to type.
    const limits = isIdle && lower === upper && { numericalLowerLimit: null, numericalUpperLimit: null };
    return this.operations.getNumericalOperations({ ...model, enableNumericalOperation: isScaled, fractionDigits, ...limits });
  }

  format(raw: VariableValue['value'] | null): string {
    const { fractionDigits } = this;
    const { version, dataType } = this.model;
    if (!String(raw ?? '').trim()) return '';
    const value = Number(raw);
    if (this.dataTypes.isHexType(version, dataType)) return (value >>> 0).toString(16).toUpperCase();
    if (this.dataTypes.isBinaryType(version, dataType)) return this.formatBinary(value);
    if (Number.isNaN(value) || this.isRaw) return plainText(value);
    if (this.isScaled) return plainText(this.operations.getNumericalOperationedValue(this.model, value, fractionDigits));
    if (this.dataTypes.isFloat(version, dataType)) return this.formatFloat(value, fractionDigits);
    // Whole numbers carry their fraction digits inside.
    return fractionDigits ? plainText(this.fractionDigitService.movePointLeft(Math.round(value), fractionDigits)) : plainText(value);
  }

  /** Whether a value from the machine is the one that was typed and then written. */
  isWritten(raw: VariableValue['value'], { typed, value }: { typed: string; value: number | string }): boolean {
    return isSameNumber(this.format(raw), typed, this.fractionDigits > 0) || raw === this.keep(Number(value));
  }

  /** What many machines make of a number: 200000.01 becomes 200000.015625 in single precision, and FFFF becomes -1 in a signed word. */
  private keep(written: number): number {
    const { version, dataType } = this.model;
    if (this.dataTypes.isFloat(version, dataType)) return Math.fround(written);
    return this.isWord && this.dataTypes.isHexType(version, dataType) ? (written << 16) >> 16 : written;
  }

  private formatBinary(value: number): string {
    const digits = (value >>> 0).toString(2);
    // A negative number of 16 bits fills as many in front of its own. That there are more, only the gateway's type tells.
    const isShort = this.isWord || typeof this.model.ostrelDataType !== 'number';
    return isShort && value <= -1 && value > -(2 ** 15) - 1 ? digits.slice(16) : digits;
  }

  private get isWord(): boolean {
    const { version, dataType, ostrelDataType } = this.model;
    return this.dataTypes.getMaxValue(version, dataType, ostrelDataType)! < 2 ** 16;
  }

  private formatFloat(value: number, fractionDigits: number): string {
    // Single precision leaves noise far behind the point, which must not decide how the last digit is rounded.
    const withoutNoise = value.toFixed(fractionDigits + 2);
    return plainText(this.fractionDigitService.roundingToFixedFractionDigits(withoutNoise, fractionDigits));
  }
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
