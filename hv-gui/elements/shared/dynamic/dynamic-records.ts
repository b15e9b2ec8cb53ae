import { VariableReference } from '../conditions/condition-records';

export enum DynamicBehaviorType {
  HorizontalTranslation = 0,
  VerticalTranslation = 1,
  Rotation = 2,
}

export enum RotationDirectionType {
  ClockWise = 0,
  ReverseClockWise = 1,
}

/** How a variable's value becomes a place or an angle: as it is, or in proportion between two values of the variable. */
interface ProportionModel extends VariableReference {
  isProportion?: boolean;
  isReverseProportion?: boolean;
  minProportionScale: number;
  maxProportionScale: number;
}

/** The coordinates are offsets from the element's place. */
export interface TranslationModel extends ProportionModel {
  minCoordinate: number;
  maxCoordinate: number;
}

export interface RotationModel extends ProportionModel {
  rotationDirection: RotationDirectionType;
  minAngle: number;
  maxAngle: number;
}

export interface DynamicSettingModel {
  isHorizontalTranslation?: boolean;
  horizontalTranslation?: TranslationModel;
  isVerticalTranslation?: boolean;
  verticalTranslation?: TranslationModel;
  isRotation?: boolean;
  rotation?: RotationModel;
}

export interface DynamicDisplayResultModel {
  behaviorType: DynamicBehaviorType;
  /** The new coordinate on the behaviour's axis. */
  translation?: number;
  /** The new angle in degrees. */
  angel?: number;
}
