/*
 * Checks scaling in both directions: raw device values to shown texts, typed texts back to raw
 * ones, and raw limits to shown limits. The two builders make models for the conversion between
 * ranges and for gain and offset. Writing and limits go through the option that
 * getNumericalOperations derives from a model, while showing reads the model itself.
 */
import { expect, test } from 'vitest';
import { NumericalOperationType } from '../model/element-model';
import { HalvaneDataType } from '../model/shared/data-type/halvane-data-type';
import { injector } from '../testing/injector';
import { NumericalOperationModel, NumericalOperationService } from './numerical-operation.service';

/**
 * Comes from the injector because the service calls inject() for its data types, which fails
 * outside an injection context.
 */
const operations = injector.get(NumericalOperationService);

const { Int32, Float } = HalvaneDataType;
/**
 * Above 4, so the data types are looked up by the HalvaneDataType codes.
 */
const version = 6;

/**
 * Without the raw pair both raw limits stay undefined, which leaves the conversion no range to
 * start from.
 */
function proportional(lowerLimit: number, upperLimit: number, raw?: [lower: number, upper: number]): NumericalOperationModel {
  return {
    version,
    dataType: Int32,
    enableNumericalOperation: true,
    numericalOperationSetting: { type: NumericalOperationType.ProportionalConversion, settings: { lowerLimit, upperLimit } },
    numericalLowerLimit: raw?.[0],
    numericalUpperLimit: raw?.[1],
  };
}

function zoom(gain: number, offset: number): NumericalOperationModel {
  return {
    version,
    dataType: Int32,
    enableNumericalOperation: true,
    numericalOperationSetting: { type: NumericalOperationType.Zoom, settings: { gain, offset } },
  };
}

// 2048 of 4095 is 50.0122 of 100, shown as '50.01'. Cases that scale nothing expect the number 7
// or 50 itself, not a formatted text. A missing gain counts as 1 and a missing offset as 0, but a
// missing shown limit stops the conversion.
test.each([
  ['a raw range onto a shown one', proportional(0, 100, [0, 4095]), 2048, 2, '50.01'],
  ['the same to whole numbers', proportional(0, 100, [0, 4095]), 2048, 0, '50'],
  ['nothing between equal raw limits', proportional(0, 100, [5, 5]), 7, 2, 7],
  ['nothing without raw limits', proportional(0, 100), 7, 2, 7],
  ['by gain and offset', zoom(0.1, -10), 250, 1, '15.0'],
  ['a tie away from zero', zoom(1.5, 0), -3, 0, '-5'],
  ['a small negative value with its sign', zoom(0.01, 0), -1, 1, '-0.0'],
  ['nothing without an operation', { dataType: Int32 }, 7, 2, 7],
  ['by numbers that are texts', zoom('0.1' as never, '10' as never), 215, 1, '31.5'],
  ['between limits that are texts', proportional('20' as never, '120' as never, [0, 100]), 50, 0, '70'],
  ['by an offset alone', zoom(null as never, 10), 215, 0, '225'],
  ['by a gain alone', zoom(0.1, undefined as never), 215, 1, '21.5'],
  ['nothing without both shown limits', proportional(0, null as never, [0, 100]), 50, 0, 50],
])('shown values are scaled: %s', (_, model, raw, fractionDigits, shown) => {
  expect(operations.getNumericalOperationedValue(model, raw, fractionDigits)).toBe(shown);
});

// 50 of 100 lies at 2047.5 of 4095 and is written as '2048'. For a float, 123 with gain 1000 is
// 0.123 raw: rounded to 0, 1 or 2 digits it would show as 0, 100 or 120, so the digits grow to
// three.
test.each([
  ['a whole number between the raw limits', proportional(0, 100, [0, 4095]), Int32, '50', 0, '2048'],
  ['as typed between equal shown limits', proportional(5, 5, [0, 4095]), Int32, '007', 0, '7'],
  ['by gain and offset', zoom(0.1, -10), Int32, '15', 1, '250'],
  ['as typed by no gain', zoom(0, 3), Int32, '2.5', 0, '2.5'],
  ['as typed where the raw limits are unknown', proportional(0, 100), Int32, '5', 0, '5'],
  ['as typed between equal raw limits', proportional(0, 100, [5, 5]), Int32, '60', 0, '60'],
  ['a small float without an exponent', zoom(1, 0), Float, '0.0000005', 7, '0.0000005'],
  ['floats to their fraction digits', zoom(1, 0), Float, '12.345', 2, '12.35'],
  ['floats as finely as the shown value needs', zoom(1000, 0), Float, '123', 0, '0.123'],
  ['floats without losing what the machine can tell', zoom(0.1, 0), Float, '15.5', 0, '155'],
  ['floats by an offset finer than what is shown', zoom(1, 0.05), Float, '12.3', 1, '12.25'],
  ['floats shared out between close limits', proportional(0, 100, [0, 1]), Float, '50', 0, '0.5'],
  ['whole numbers rounded away from zero', zoom(1, 0), Int32, '-2.5', 2, '-3'],
])('typed values are scaled back: %s', (_, model, dataType, typed, fractionDigits, raw) => {
  const option = operations.getNumericalOperations(model);
  expect(operations.getWriteValue(version, typed, option, dataType, fractionDigits)).toBe(raw);
});

// A raw 4095 with gain 0.1 and offset -10 is shown as 399.5. With gain -2 the minimum becomes 0
// and the maximum -8190, as the two are not swapped back.
test.each([
  ['by the shown limits', proportional(0, 100, [0, 4095]), [0, 100]],
  ['by gain and offset', zoom(0.1, -10), [-10, 399.5]],
  ['turned round by a negative gain', zoom(-2, 0), [0, -8190]],
  ['not at all while the operation is off', { ...zoom(0.1, -10), enableNumericalOperation: false }, [0, 4095]],
])('raw limits are shown scaled: %s', (_, model, limits) => {
  const option = operations.getNumericalOperations(model);
  expect([operations.getWriteMinValue(0, option), operations.getWriteMaxValue(4095, option)]).toEqual(limits);
});

// Version 3 reads dataType by the gateway's codes. Four integer digits narrow 65535 to 9999 only
// when ostrelDataType is given too. A limit of 0 is kept, while an empty text falls back to the
// 32767 of the type.
test("an element's own raw limits go before those of its type, 0 included", () => {
  const limits = (model: NumericalOperationModel) => {
    const option = operations.getNumericalOperations(model);
    return [option.numericalLowerLimit, option.numericalUpperLimit];
  };
  expect(limits({ version: 3, dataType: 1, integerDigits: 4, fractionDigits: 0 })).toEqual([0, 65535]);
  expect(limits({ version: 3, dataType: 1, ostrelDataType: 1, integerDigits: 4, fractionDigits: 0 })).toEqual([0, 9999]);
  expect(limits({ version: 3, dataType: 2, numericalLowerLimit: 0, numericalUpperLimit: '' })).toEqual([0, 32767]);
});

// 0.29 * 100 is 28.999999999999996 in doubles, so the numerator has to be rounded to reach 29.
// 2.5e-7 is first written out as 0.00000025, whose eight decimals give 1e8.
test.each([
  [3.14, 314, 100],
  [-0.5, -5, 10],
  [2, 2, 1],
  [0.29, 29, 100],
  [2.5e-7, 25, 1e8],
])('%s is %s over %s', (decimal, num, times) => {
  expect(operations.toInteger(decimal)).toEqual({ num, times });
});
