import { LocalizationTexts } from '../../localization';

type ValueType = 'binaryType' | 'decimalType' | 'hexadecimalType' | 'stringType';

/** What the engine knows of one data type. Without a range there is no limit. */
export interface DataType {
  valueType?: ValueType;
  /** The base in which values are shown and typed, when it isn't ten. */
  radix?: 2 | 16;
  float?: boolean;
  signed?: boolean;
  /** Fraction digits and numerical operations don't apply. */
  asItIs?: boolean;
  maxLength?: number;
  range?: [min: number, max: number];
}

const patterns: Partial<Record<ValueType, string>> = {
  binaryType: '^[01]+$',
  decimalType: '^[+-]?[0-9]*(\\.[0-9]*)?$',
  hexadecimalType: '^[0-9a-fA-F]+$',
};

/** Answers for one set of type codes. A code that the set doesn't list has no limits and no pattern. */
export class DataTypeTable {
  constructor(
    private readonly types: Partial<Record<number, DataType>>,
    private readonly texts: LocalizationTexts,
  ) {}

  getValueType(id: number): string | undefined {
    const valueType = this.type(id).valueType;
    return valueType && this.texts[valueType];
  }

  getValuePattern(id: number): string | undefined {
    const valueType = this.type(id).valueType;
    return valueType && patterns[valueType];
  }

  isHexType(id: number): boolean {
    return this.type(id).radix === 16;
  }

  isBinaryType(id: number): boolean {
    return this.type(id).radix === 2;
  }

  isHexOrBinaryType(id: number): boolean {
    return !!this.type(id).radix;
  }

  isFloat(id: number): boolean {
    return !!this.type(id).float;
  }

  isSignedType(id: number): boolean {
    return !!this.type(id).signed;
  }

  isSupportFractionDigit(id: number): boolean {
    return !this.type(id).asItIs;
  }

  isSupportNumericalOperation(id: number): boolean {
    return !this.type(id).asItIs;
  }

  getValueMaxLength(id: number): number {
    return this.type(id).maxLength ?? 0;
  }

  formatToDecimal(value: number | string, id: number): number | string {
    const radix = this.type(id).radix;
    return radix ? parseInt(String(value), radix) : value;
  }

  getMinValue(id: number, integerDigits?: number, fractionDigits?: number): number | undefined {
    return this.narrow(id, this.type(id).range?.[0], integerDigits, fractionDigits);
  }

  getMaxValue(id: number, integerDigits?: number, fractionDigits?: number): number | undefined {
    return this.narrow(id, this.type(id).range?.[1], integerDigits, fractionDigits);
  }

  /** 9999 for 4. */
  getFillNine(n: number): number {
    return Number('9'.repeat(Math.max(1, n)));
  }

  /** Whole numbers carry their fraction digits inside the raw value, so both counts make up its length; floats don't. */
  private narrow(id: number, limit?: number, integerDigits?: number, fractionDigits?: number) {
    if (!limit || !integerDigits) return limit;
    const digits = integerDigits + (fractionDigits || 0);
    const narrowed = String(Math.abs(limit)).length > digits ? Math.sign(limit) * this.getFillNine(digits) : limit;
    return this.isFloat(id) && fractionDigits ? narrowed / 10 ** fractionDigits : narrowed;
  }

  private type(id: number): DataType {
    return this.types[id] ?? {};
  }
}
