/*
 * Checks the arithmetic that turns a variable's value into a coordinate or an angle, at both ends
 * of the range, beyond them and in reverse.
 */
import { expect, test } from 'vitest';
import { RotationModel, TranslationModel } from './dynamic-records';
import { getRotationValue, getTranslationValue } from './dynamic-values';

const scale = { isProportion: true, minProportionScale: 0, maxProportionScale: 100 };
const path = { ...scale, minCoordinate: 0, maxCoordinate: 200 };
const offset = { minCoordinate: -50, maxCoordinate: 50 };

// The numbers are the element's place, the variable's value and the expected coordinate. With
// texts, 50 on a scale of 0 to 100 between 20 and 200 gives 110, and place 100 makes it 210. A
// scale without length must give the start, because the proportion would divide 0 by 0.
test.each<[string, Partial<TranslationModel>, number, number, number]>([
  ['an offset from the place', offset, 100, 20, 120],
  ['held at the end', offset, 100, 80, 150],
  ['held at the start', offset, 100, -70, 50],
  ['a text is no switch', { ...offset, isProportion: 'true' as never }, 100, 20, 120],
  ['in proportion', path, 0, 50, 100],
  ['beyond the scale', path, 0, 150, 200],
  ['before the scale', path, 0, -5, 0],
  ['reversed', { ...path, isReverseProportion: true }, 0, 0, 200],
  ['reversed, beyond the scale', { ...path, isReverseProportion: true }, 0, 150, 0],
  ['texts of numbers', { ...path, minCoordinate: '20' as never }, '100' as never, 50, 210],
  ['a scale without length', { ...path, maxProportionScale: 0 }, 7, 0, 7],
])('a translation: %s', (_, model, place, value, coordinate) =>
  expect(getTranslationValue(model as TranslationModel, value, place)).toBe(coordinate),
);

const arc = { ...scale, minAngle: 0, maxAngle: 270 };
/**
 * Without isProportion the value itself is the angle, held between 0 and 90.
 */
const turn = { minAngle: 0, maxAngle: 90 };

// Each pair is a value and its angle. The other way is 360 minus the clockwise angle: 50 gives
// 135, hence 225. An angle of 0 therefore becomes 360 and isn't brought back to 0.
test.each<[string, Partial<RotationModel>, [number, number][]]>([
  [
    'clockwise',
    { ...turn, rotationDirection: 0 },
    [
      [45, 45],
      [100, 90],
      [-10, 0],
    ],
  ],
  [
    'the other way',
    { ...turn, rotationDirection: 1 },
    [
      [45, 315],
      [100, 270],
      [-10, 360],
    ],
  ],
  [
    'in proportion',
    { ...arc, rotationDirection: '0' as never },
    [
      [50, 135],
      [120, 270],
      [-10, 0],
    ],
  ],
  [
    'in proportion, the other way',
    { ...arc, rotationDirection: 1 },
    [
      [50, 225],
      [120, 90],
      [-10, 360],
    ],
  ],
  [
    'reversed',
    { ...arc, rotationDirection: 0, isReverseProportion: true },
    [
      [50, 135],
      [120, 0],
      [-10, 270],
    ],
  ],
  [
    'reversed, the other way',
    { ...arc, rotationDirection: 1, isReverseProportion: true },
    [
      [50, 225],
      [120, 360],
      [-10, 90],
    ],
  ],
])('a rotation: %s', (_, model, angles) => {
  for (const [value, angle] of angles) expect(getRotationValue(model as RotationModel, value)).toBe(angle);
});
