import { inject, Injectable } from '@angular/core';
import { NumericalOperationType } from '../model/element-model';
import { DataTypeService } from './data-type/data-type.service';
import { plainText } from './fraction-digit.service';

interface ProportionalConversion {
  lowerLimit: number;
  upperLimit: number;
}

interface Zoom {
  gain: number;
  offset: number;
}

/** What the operations read of a numerical display's settings. */
export interface NumericalOperationModel {
  enableNumericalOperation?: boolean;
  /** Any other type scales nothing. */
  numericalOperationSetting?:
    | { type: NumericalOperationType.ProportionalConversion; settings: ProportionalConversion }
    | { type: NumericalOperationType.Zoom; settings: Zoom };
  numericalUpperLimit?: number | string | null;
  numericalLowerLimit?: number | string | null;
  version?: number;
  dataType: number;
  ostrelDataType?: number;
  integerDigits?: number;
  fractionDigits?: number;
}

export interface NumericalOperationOption {
  /** The raw limits: the element's own, else those of its data type; absent means no limit known. */
  numericalUpperLimit?: number;
  numericalLowerLimit?: number;
  enableNumericalOperation?: boolean;
  type?: NumericalOperationType;
  proportionalConversion?: ProportionalConversion;
  zoom?: Zoom;
}

/** Scales between the raw values of a device and the values that a person reads and types. */
@Injectable()
export class NumericalOperationService {
  private readonly dataTypes = inject(DataTypeService);

  /** Whether the element's operation has anything to scale by. */
  hasScale(model: NumericalOperationModel): boolean {
    const { type, proportionalConversion } = readOperation(model);
    const shownSpan = proportionalConversion.upperLimit - proportionalConversion.lowerLimit;
    const isConversion = type === NumericalOperationType.ProportionalConversion && !!getRawSpan(model) && !Number.isNaN(shownSpan);
    return isConversion || type === NumericalOperationType.Zoom;
  }

  /** The value to show; unscaled and unformatted where no operation applies. */
  getNumericalOperationedValue(model: NumericalOperationModel, value: number, fractionDigits: number): number | string {
    if (!this.hasScale(model)) return value;
    const { type, zoom, proportionalConversion } = readOperation(model);
    if (type === NumericalOperationType.Zoom) return (value * zoom.gain + zoom.offset).toFixed(fractionDigits);
    const { lowerLimit, upperLimit } = proportionalConversion;
    const shownPerRaw = (upperLimit - lowerLimit) / getRawSpan(model);
    return (shownPerRaw * (value - Number(model.numericalLowerLimit)) + lowerLimit).toFixed(fractionDigits);
  }

  getNumericalOperations(model: NumericalOperationModel): NumericalOperationOption {
    const { version, dataType, ostrelDataType, integerDigits, fractionDigits } = model;
    // Four hexadecimal digits reach further than 9999: the dialog counts them as they are typed.
    const decimalDigits = this.dataTypes.isHexOrBinaryType(version, dataType) ? undefined : integerDigits;
    const type = [version, dataType, ostrelDataType, decimalDigits, fractionDigits] as const;
    const option: NumericalOperationOption = {
      numericalUpperLimit: given(model.numericalUpperLimit) ?? this.dataTypes.getMaxValue(...type),
      numericalLowerLimit: given(model.numericalLowerLimit) ?? this.dataTypes.getMinValue(...type),
      enableNumericalOperation: model.enableNumericalOperation,
    };
    if (!model.enableNumericalOperation || !model.numericalOperationSetting) return option;
    const { type: operation, zoom, proportionalConversion } = readOperation(model);
    option.type = operation;
    if (operation === NumericalOperationType.ProportionalConversion) {
      const { lowerLimit, upperLimit } = proportionalConversion;
      option.proportionalConversion = proportionalConversion;
      // What is shown as it comes must be written as it was typed.
      if (!getRawSpan(model)) Object.assign(option, { numericalLowerLimit: lowerLimit, numericalUpperLimit: upperLimit });
    } else if (operation === NumericalOperationType.Zoom) option.zoom = zoom;
    return option;
  }

  /** The raw value behind a typed one. */
  getWriteValue(
    version: number | undefined,
    value: string,
    option: NumericalOperationOption,
    dataType: number,
    fractionDigits: number,
  ): string {
    const typed = Number(value);
    let raw = typed;
    let shownPerRaw = 1;
    if (option.type === NumericalOperationType.ProportionalConversion) {
      const { lowerLimit, upperLimit } = option.proportionalConversion!;
      if (upperLimit === lowerLimit) return plainText(typed);
      const [rawLowerLimit, rawUpperLimit] = [option.numericalLowerLimit!, option.numericalUpperLimit!];
      raw = ((typed - lowerLimit) * (rawUpperLimit - rawLowerLimit)) / (upperLimit - lowerLimit) + rawLowerLimit;
      shownPerRaw = (upperLimit - lowerLimit) / (rawUpperLimit - rawLowerLimit);
    } else if (option.type === NumericalOperationType.Zoom) {
      const { gain, offset } = option.zoom!;
      if (gain === 0) return plainText(typed);
      raw = (typed - offset) / gain;
      shownPerRaw = gain;
    }
    if (!this.dataTypes.isFloat(version, dataType)) return plainText(Number(raw.toFixed(0)));

    // A float has the digits of the shown value, or as many as it takes to show it again: 123 kPa are 0.123 MPa, not 0.
    let digits = fractionDigits;
    const round = () => Number(raw.toFixed(digits));
    const isLost = () => (typed + (round() - raw) * shownPerRaw).toFixed(fractionDigits) !== typed.toFixed(fractionDigits);
    while (digits < 15 && isLost()) digits++;
    return plainText(round());
  }

  /** The raw limit as a person reads it. A negative gain turns the two limits round. */
  getWriteMaxValue(numericalUpperLimit: number | undefined, option: NumericalOperationOption) {
    return this.shownLimit(numericalUpperLimit, option, 'upperLimit');
  }

  getWriteMinValue(numericalLowerLimit: number | undefined, option: NumericalOperationOption) {
    return this.shownLimit(numericalLowerLimit, option, 'lowerLimit');
  }

  /** The decimal as a fraction over a power of ten, so that multiplying by it brings in no rounding error of its own. */
  toInteger(decimal: number): { times: number; num: number } {
    const size = Math.abs(decimal);
    const times = this.isInteger(size) ? 1 : 10 ** plainText(size).split('.')[1].length;
    return { times, num: Math.sign(decimal) * Math.floor(size * times + 0.5) };
  }

  isInteger(value: number): boolean {
    return Math.floor(value) === value;
  }

  private shownLimit(limit: number | undefined, option: NumericalOperationOption, side: keyof ProportionalConversion) {
    if (!option.enableNumericalOperation) return limit;
    if (option.type === NumericalOperationType.ProportionalConversion) return option.proportionalConversion![side];
    if (option.type !== NumericalOperationType.Zoom || limit === undefined) return limit;
    const [raw, gain, offset] = [limit, option.zoom!.gain, option.zoom!.offset].map(decimal => this.toInteger(decimal));
    // In whole numbers up to the last step: a limit of 0.7999999999999999 would refuse 0.8.
    return (raw.num * gain.num * offset.times + offset.num * raw.times * gain.times) / (raw.times * gain.times * offset.times);
  }
}

/** Screens write some of its numbers as texts, and leave out the gain or the offset that changes nothing. */
function readOperation({ numericalOperationSetting }: NumericalOperationModel) {
  const { gain, offset, lowerLimit, upperLimit }: Partial<ProportionalConversion & Zoom> = numericalOperationSetting?.settings ?? {};
  return {
    type: Number(numericalOperationSetting?.type),
    zoom: { gain: given(gain) ?? 1, offset: given(offset) ?? 0 },
    proportionalConversion: { lowerLimit: given(lowerLimit) ?? NaN, upperLimit: given(upperLimit) ?? NaN },
  };
}

/** The raw range that a conversion starts from. Without both limits, or between equal ones, there is nothing to scale by. */
function getRawSpan({ numericalLowerLimit, numericalUpperLimit }: NumericalOperationModel): number {
  return (given(numericalUpperLimit) ?? NaN) - (given(numericalLowerLimit) ?? NaN);
}

function given(limit: number | string | null | undefined): number | undefined {
  return limit == null || limit === '' ? undefined : Number(limit);
}
