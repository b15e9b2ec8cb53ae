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

  /** Empty for no value, and a dash for one that is no number. */
  format(raw: VariableValue['value'] | null): string {
    const { fractionDigits } = this;
    const { version, dataType } = this.model;
    if (!String(raw ?? '').trim()) return '';
    const number = readNumber(raw);
    const value = Number(number);
    if (!Number.isFinite(value)) return '-';
    if (this.isBits) return this.formatBits(BigInt(typeof number === 'string' ? number : Math.trunc(value)));
    if (this.isRaw) return plainText(number);
    if (this.isScaled) return plainText(this.operations.getNumericalOperationedValue(this.model, value, fractionDigits));
    if (this.dataTypes.isFloat(version, dataType)) return this.formatFloat(value, fractionDigits);
    if (!fractionDigits) return plainText(number);
    // Whole numbers carry their fraction digits inside.
    return plainText(this.fractionDigitService.movePointLeft(typeof number === 'string' ? number : Math.round(value), fractionDigits));
  }

  /** Whether a value has no more to it than the digits that can be typed for it. Else a changed digit would write quite another number. */
  canBeTyped(raw: VariableValue['value'] | null): boolean {
    const value = Number(raw ?? 0);
    return !this.isBits || Number.isNaN(value) || (Number.isInteger(value) && value >= -(2 ** 31) && value < 2 ** 32);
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

  private get isBits(): boolean {
    return this.dataTypes.isHexOrBinaryType(this.model.version, this.model.dataType);
  }

  /** Negative numbers show as the bits that make them up, in as many as the number needs. */
  private formatBits(whole: bigint): string {
    const { version, dataType, ostrelDataType } = this.model;
    const isHex = this.dataTypes.isHexType(version, dataType);
    // Only in binary digits a word is told from a double word, if the gateway's type doesn't say that there are more.
    const canBeWord = !isHex && (this.isWord || typeof ostrelDataType !== 'number');
    const size = [...(canBeWord ? [16] : []), 32].find(size => whole >= -(2n ** BigInt(size - 1))) ?? 64;
    const bits = whole < 0 ? BigInt.asUintN(size, whole) : whole;
    return bits.toString(isHex ? 16 : 2).toUpperCase();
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

/** A double has no room for every digit of a long whole number: one that comes as a text keeps them. */
function readNumber(raw: unknown): number | string {
  const number = Number(raw);
  return Math.abs(number) > Number.MAX_SAFE_INTEGER && /^\s*[+-]?\d+\s*$/.test(String(raw)) ? String(BigInt(String(raw))) : number;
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
