import { RotationDirectionType, RotationModel, TranslationModel } from './dynamic-records';

/** The element's new coordinate on one axis, from its place there. */
export function getTranslationValue(model: TranslationModel, value: number, place: number): number {
  // As texts they would be strung together.
  const [min, max] = [Number(model.minCoordinate), Number(model.maxCoordinate)];
  return Number(place) + hold(model.isProportion === true ? inProportion(model, value, min, max) : value, min, max);
}

/** The element's new angle in degrees; nothing for a direction that doesn't exist. */
export function getRotationValue(model: RotationModel, value: number): number | undefined {
  const [min, max] = [Number(model.minAngle), Number(model.maxAngle)];
  const angle = model.isProportion === true ? inProportion(model, value, min, max) : hold(value, min, max);
  switch (Number(model.rotationDirection)) {
    case RotationDirectionType.ClockWise:
      return angle;
    case RotationDirectionType.ReverseClockWise:
      return 360 - angle;
    default:
      return undefined;
  }
}

function inProportion(model: TranslationModel | RotationModel, value: number, min: number, max: number): number {
  const { minProportionScale: from, maxProportionScale: to, isReverseProportion } = model;
  const [start, end] = isReverseProportion === true ? [max, min] : [min, max];
  if (value > to) return end;
  // With equal scales there is no way between the ends.
  if (value < from || from === to) return start;
  return start + ((value - from) * (end - start)) / (to - from);
}

function hold(value: number, min: number, max: number): number {
  const held = value > max ? max : value;
  return held < min ? min : held;
}
