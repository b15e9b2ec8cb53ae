import { Injector } from '@angular/core';
import { ReleasedVariableService } from '../../gui/gui-context';
import { LOCALIZATION } from '../../localization';
import { DataTypeService } from '../../utils/data-type/data-type.service';
import { FractionDigitService, plainText } from '../../utils/fraction-digit.service';
import { NumericalOperationOption, NumericalOperationService } from '../../utils/numerical-operation.service';

export interface WriteValueModalArgs {
  variableName: string;
  dataType: number;
  ostrelDataType?: number;
  integerDigits?: number;
  fractionDigits?: number;
  numericalOperation: NumericalOperationOption;
  version?: number;
  /** Fraction digits shift what is written, and the numerical operation applies. */
  enableDataParsed: boolean;
  releasedVariableService?: ReleasedVariableService;
}

const plainNumber = /^[+-]?(\d+\.?\d*|\.\d+)$/;

/** What may be typed for a variable, and what goes to the machine for it. */
export class ValueInput {
  private readonly texts;
  private readonly dataTypes;
  private readonly fractionDigitService;
  private readonly operations;
  private readonly fractionDigits;
  private readonly scaled;
  /** What the data type holds. */
  private readonly typeRange: [min: number, max: number];
  private readonly range: [min: number, max: number];

  constructor(
    private readonly args: WriteValueModalArgs,
    injector: Injector,
  ) {
    this.texts = injector.get(LOCALIZATION);
    this.dataTypes = injector.get(DataTypeService);
    this.fractionDigitService = injector.get(FractionDigitService);
    this.operations = injector.get(NumericalOperationService);
    // Screens keep the digits of a value that has since become a hexadecimal one.
    const hasFractionDigits = this.dataTypes.isSupportFractionDigit(args.version, args.dataType);
    this.fractionDigits = (hasFractionDigits && args.fractionDigits) || 0;
    this.scaled = !!args.numericalOperation.enableNumericalOperation;
    const type = [args.version, args.dataType, args.ostrelDataType] as const;
    this.typeRange = [this.dataTypes.getMinValue(...type) ?? -Infinity, this.dataTypes.getMaxValue(...type) ?? Infinity];
    this.range = this.findRange();
  }

  get valueType() {
    return this.dataTypes.getValueType(this.args.version, this.args.dataType);
  }

  /** Empty where the type knows no limits. */
  get rangeText(): string {
    if (!this.range.every(Number.isFinite)) return '';
    const write = (limit: number) => {
      if (this.isHexOrBinary) return limit.toString(16);
      return this.args.enableDataParsed && this.fractionDigits ? limit.toFixed(this.fractionDigits) : String(limit);
    };
    return this.range.map(write).join('~');
  }

  get canBeNegative(): boolean {
    return !this.isHexOrBinary && this.range[0] < 0 && Number.isFinite(this.range[0]);
  }

  /** The phone keyboard that has every character the value may need. */
  get keyboard(): 'text' | 'numeric' | 'decimal' {
    const { version, dataType } = this.args;
    if (!this.pattern || this.dataTypes.isHexType(version, dataType)) return 'text';
    return this.scaled || this.fractionDigits ? 'decimal' : 'numeric';
  }

  /** Says what is wrong with a typed text; empty when it can be written. */
  findError(text: string): string {
    const { version, dataType, ostrelDataType, integerDigits } = this.args;
    if (!text.trim()) return this.texts.numericalValueRequired;

    // A lone sign or point fits the pattern, and some types have none: there "5 " or "1e2" would become other numbers on their way.
    const isNoNumber = this.dataTypes.isSupportNumericalOperation(version, dataType) && !plainNumber.test(text);
    if (isNoNumber || (this.pattern && !new RegExp(this.pattern).test(text))) return this.texts.invalidNumericalValue;

    if (!this.scaled) {
      const [, fraction = ''] = text.split('.');
      if (this.dataTypes.isSupportFractionDigit(version, dataType) && fraction.length > this.fractionDigits) {
        return this.texts.fractionDigitsMustLessThan + this.fractionDigits;
      }
      const isGatewayType = !version || version < 5;
      if (isGatewayType && !this.dataTypes.isSignedType(version, dataType) && text.startsWith('-')) return this.texts.canNotBeNegative;
    }
    const digits = this.toDigits(text);
    if (this.isHexOrBinary) {
      const maxLength = this.dataTypes.getValueMaxLength(version, dataType, ostrelDataType);
      if (digits.replace('-', '').length > Math.min(maxLength, integerDigits || Infinity)) return this.texts.numericalValueTooLong;
    }
    const value = Number(this.dataTypes.formatToDecimal(version, digits, dataType));
    return value < this.range[0] || value > this.range[1] ? this.texts.valueOutOfRange : '';
  }

  /** The value to write for a typed text that has no error. */
  toWriteValue(text: string): string {
    const { version, dataType, enableDataParsed, numericalOperation } = this.args;
    if (this.isHexOrBinary) return this.toDigits(text);
    if (!enableDataParsed) return text;
    if (this.scaled) return this.operations.getWriteValue(version, text, numericalOperation, dataType, this.fractionDigits);
    if (this.fractionDigits && !this.dataTypes.isFloat(version, dataType)) {
      return String(this.fractionDigitService.movePoint(text, this.fractionDigits));
    }
    return this.dataTypes.isSupportNumericalOperation(version, dataType) ? plainText(Number(text)) : text;
  }

  /**
   * Negative numbers show as the bits that make them up, so these can be typed, too: FFFE is -2 for a signed word. In hexadecimal digits a
   * negative word shows with sixteen bits more than it has.
   */
  private toDigits(text: string): string {
    if (!this.isHexOrBinary) return text;
    const [min, max] = this.typeRange;
    const isWord = max < 2 ** 16;
    const digits = isWord ? text.replace(/^ffff(?=[89a-f]...$)/i, '') : text;
    const radix = this.dataTypes.isHexType(this.args.version, this.args.dataType) ? 16 : 2;
    const [value, span] = [parseInt(digits, radix), isWord ? 2 ** 16 : 2 ** 32];
    return min < 0 && value > max && value < span ? (value - span).toString(radix) : digits;
  }

  private get pattern() {
    return this.dataTypes.getValuePattern(this.args.version, this.args.dataType);
  }

  private get isHexOrBinary() {
    return this.dataTypes.isHexOrBinaryType(this.args.version, this.args.dataType);
  }

  /** The values that lie both in the type's range and in the element's own, as a person reads them. */
  private findRange(): [min: number, max: number] {
    const { version, dataType, numericalOperation, enableDataParsed } = this.args;
    if (!enableDataParsed) return this.typeRange;

    const { numericalLowerLimit = -Infinity, numericalUpperLimit = Infinity } = numericalOperation;
    const shift = this.scaled || this.dataTypes.isFloat(version, dataType) ? 0 : this.fractionDigits;
    const [type, own] = [this.typeRange, [numericalLowerLimit, numericalUpperLimit]].map(limits => {
      const [lower, upper] = limits.map(limit =>
        Number.isFinite(limit) ? Number(this.fractionDigitService.movePoint(limit, -shift)) : limit,
      );
      const shown = [
        this.operations.getWriteMinValue(lower, numericalOperation)!,
        this.operations.getWriteMaxValue(upper, numericalOperation)!,
      ];
      // A negative gain has turned them round.
      return [Math.min(...shown), Math.max(...shown)];
    });
    return [Math.max(type[0], own[0]), Math.min(type[1], own[1])];
  }
}
