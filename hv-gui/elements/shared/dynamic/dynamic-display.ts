/*
 * Follows up to three variables, one for each axis and one for the angle, and emits a result for
 * each usable value. The settings decide in start which of them are followed. The arithmetic is
 * left to the functions for translation and rotation, while follow resolves the name, filters by
 * state and emits. The three run independently, so one result describes one behaviour.
 */
import { Subject } from 'rxjs';
import { VariableCommunicator } from '../../../communication/variable/variable-communicator';
import { VariableStateEnum } from '../../../communication/variable/variable-records';
import { VariableStore } from '../../../config/variable';
import { VariableReference } from '../conditions/condition-records';
import { followVariable } from '../follow-variable';
import { resolveVariable } from '../resolve-variable';
import { DynamicBehaviorType, DynamicDisplayResultModel, DynamicSettingModel } from './dynamic-records';
import { getRotationValue, getTranslationValue } from './dynamic-values';

/** Turns the variables that an element moves and turns with into its new coordinates and angles. */
export class DynamicDisplay {
  readonly doBehavior = new Subject<DynamicDisplayResultModel>();

  constructor(
    private readonly setting: DynamicSettingModel,
    private readonly variableCommunicator: VariableCommunicator,
    private readonly variableStore: VariableStore,
    private readonly location: { x: number; y: number },
    private readonly signalRAppId: string,
  ) {}

  /** Comes after subscribing: a variable that is followed already answers at once. */
  start(): void {
    const { isHorizontalTranslation, horizontalTranslation, isVerticalTranslation, verticalTranslation, isRotation, rotation } =
      this.setting;
    if (isHorizontalTranslation && horizontalTranslation) {
      // The offset is added to the element's own place, not to the last result, so moves don't add
      // up: at place 100, offsets of 20 and then 30 give 120 and 130.
      this.follow(horizontalTranslation, value => ({
        behaviorType: DynamicBehaviorType.HorizontalTranslation,
        translation: getTranslationValue(horizontalTranslation, value, this.location.x),
      }));
    }
    if (isVerticalTranslation && verticalTranslation) {
      this.follow(verticalTranslation, value => ({
        behaviorType: DynamicBehaviorType.VerticalTranslation,
        translation: getTranslationValue(verticalTranslation, value, this.location.y),
      }));
    }
    if (isRotation && rotation) {
      this.follow(rotation, value => {
        const angel = getRotationValue(rotation, value);
        // An unknown rotation direction yields no angle, and follow then emits nothing.
        return angel === undefined ? undefined : { behaviorType: DynamicBehaviorType.Rotation, angel };
      });
    }
  }

  private follow(reference: VariableReference, getResult: (value: number) => DynamicDisplayResultModel | undefined): void {
    const variableName = resolveVariable(this.variableStore, reference);
    // Without a resolved name nothing is followed, and this behaviour never emits.
    if (!variableName) return;
    followVariable(this.variableCommunicator, variableName, this.signalRAppId, ({ state, value }) => {
      // In another state nothing is emitted, so the last coordinate or angle stands until a normal
      // value comes.
      if (state !== VariableStateEnum.DataNormal) return;
      const result = getResult(Number(value));
      // The result is an object, so a coordinate or angle of 0 still gets through.
      if (result) this.doBehavior.next(result);
    });
  }
}
