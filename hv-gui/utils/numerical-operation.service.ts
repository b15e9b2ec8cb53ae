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

  /** The value to show; unscaled and unformatted where no operation applies. */
  getNumericalOperationedValue(model: NumericalOperationModel, value: number, fractionDigits: number): number | string {
    const operation = model.numericalOperationSetting;
    if (operation?.type === NumericalOperationType.ProportionalConversion) {
      const { lowerLimit, upperLimit } = operation.settings;
      const rawLowerLimit = Number(model.numericalLowerLimit);
      const rawSpan = Number(model.numericalUpperLimit) - rawLowerLimit;
      // Without both limits, or between equal ones, there is nothing to scale by.
      if (!rawSpan) return value;
      return (((upperLimit - lowerLimit) / rawSpan) * (value - rawLowerLimit) + lowerLimit).toFixed(fractionDigits);
    }
    if (operation?.type === NumericalOperationType.Zoom) {
      return (value * operation.settings.gain + operation.settings.offset).toFixed(fractionDigits);
    }
    return value;
  }

  getNumericalOperations(model: NumericalOperationModel): NumericalOperationOption {
    const { version, dataType, ostrelDataType, integerDigits, fractionDigits } = model;
    const type = [version, dataType, ostrelDataType, integerDigits, fractionDigits] as const;
    const option: NumericalOperationOption = {
      numericalUpperLimit: given(model.numericalUpperLimit) ?? this.dataTypes.getMaxValue(...type),
      numericalLowerLimit: given(model.numericalLowerLimit) ?? this.dataTypes.getMinValue(...type),
      enableNumericalOperation: model.enableNumericalOperation,
    };
    const operation = model.numericalOperationSetting;
    if (!model.enableNumericalOperation || !operation) return option;
    option.type = operation.type;
    if (operation.type === NumericalOperationType.ProportionalConversion) {
      const { lowerLimit, upperLimit } = operation.settings;
      option.proportionalConversion = { lowerLimit, upperLimit };
    } else if (operation.type === NumericalOperationType.Zoom) {
      const { gain, offset } = operation.settings;
      option.zoom = { gain, offset };
    }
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
    let raw = Number(value);
    if (option.type === NumericalOperationType.ProportionalConversion) {
      const { lowerLimit, upperLimit } = option.proportionalConversion!;
      const { numericalLowerLimit, numericalUpperLimit } = option;
      if (upperLimit === lowerLimit || numericalLowerLimit === undefined || numericalUpperLimit === undefined) return String(raw);
      raw = ((raw - lowerLimit) * (numericalUpperLimit - numericalLowerLimit)) / (upperLimit - lowerLimit) + numericalLowerLimit;
    } else if (option.type === NumericalOperationType.Zoom) {
      const { gain, offset } = option.zoom!;
      if (gain === 0) return String(raw);
      raw = (raw - offset) / gain;
    }
    return String(Number(raw.toFixed(this.dataTypes.isFloat(version, dataType) ? fractionDigits : 0)));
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
    const { num, times } = this.toInteger(option.zoom!.gain);
    return (limit * num) / times + option.zoom!.offset;
  }
}

function given(limit: number | string | null | undefined): number | undefined {
  return limit == null || limit === '' ? undefined : Number(limit);
}
