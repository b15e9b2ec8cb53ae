/*
 * Turns the value of a variable into the id of the state that a light shows.
 * createIndicatorLightOperator picks the operator by the light's type, and the constructor takes
 * in the states once. After that getStateId depends on its value alone, so it can be called for
 * each value in any order.
 */
import { VariableValue } from '../../communication/variable/variable-records';
import { IndicatorLightType } from '../../model/element-model';
import { ConditionHelper } from '../shared/conditions/condition-helper';
import { BitConditonLogic, RelationalOperator, VariableReference } from '../shared/conditions/condition-records';
import { readBit } from '../shared/read-bit';

export interface LightState {
  id: number;
  condition?: { logic?: BitConditonLogic; operator?: RelationalOperator; operand?: number };
}

interface LightSettings extends VariableReference {
  /** Only the bit at `bitIndex` of the variable counts. */
  isBitwiseIndex?: boolean;
  bitIndex?: number;
}

export interface IndicatorLightSettings {
  type: IndicatorLightType;
  settings: LightSettings;
}

/** Chooses the state that a light shows for a value. */
interface IndicatorLightOperator {
  getStateId(value: VariableValue['value']): number;
}

/** Off at zero, else on. */
class BitIndicatorLightOperator implements IndicatorLightOperator {
  /** The states' ids, by the logic they stand for. */
  private readonly ids = new Map<BitConditonLogic, number>();

  constructor(
    private readonly settings: LightSettings,
    states: LightState[],
  ) {
    // The factory passes settings on unchecked, so a missing one is caught here, at set-up, not at
    // the first value.
    if (!settings) throw new Error('settings cannot be null');
    for (const { id, condition } of states) {
      if (!condition) throw new Error('Invalid bit condition.');
      const { logic } = condition;
      if (logic !== BitConditonLogic.Off && logic !== BitConditonLogic.On) throw new Error(`Unknown BitConditonLogic:${logic}`);
      if (this.ids.has(logic)) throw new Error(`Dumplicate ${logic === BitConditonLogic.On ? 'on' : 'off'} state.`);
      this.ids.set(logic, id);
    }
  }

  getStateId(value: VariableValue['value']) {
    const { isBitwiseIndex, bitIndex = 0 } = this.settings;
    // A whole value goes by its truthiness: -3 is on, undefined is off, and so the text '0' is on.
    // With bitIndex 1, a 6 is on.
    const isOn = isBitwiseIndex ? readBit(value, bitIndex) : value;
    return this.ids.get(isOn ? BitConditonLogic.On : BitConditonLogic.Off)!;
  }
}

/** The first state, by id, whose comparison holds; the last one stands for all other values. */
class WordIndicatorLightOperator implements IndicatorLightOperator {
  private readonly sortedStates: LightState[];

  constructor(settings: LightSettings, states: LightState[]) {
    if (!settings) throw new Error('settings cannot be null');
    // Sorts a copy, as the caller's list also serves the parts that draw the states.
    this.sortedStates = [...states].sort((a, b) => a.id - b.id);
  }

  getStateId(value: VariableValue['value']) {
    const last = this.sortedStates.length - 1;
    const index = this.sortedStates.findIndex(({ id, condition }, i) => {
      // Comes before the check of the condition, so the last state may lack one, and one that it
      // has is ignored.
      if (i === last) return true;
      if (!condition) throw new Error(`condition is not WordCondition.stateId:${id}`);
      // Texts compare as numbers: '12' passes a greater-than-10.
      return ConditionHelper.isSatisfied(condition.operator!, condition.operand, Number(value));
    });
    return this.sortedStates[index].id;
  }
}

/**
 * The empty default lets missing settings end in the error below, which names the type.
 */
export function createIndicatorLightOperator(states: LightState[], { type, settings }: Partial<IndicatorLightSettings> = {}) {
  if (type === IndicatorLightType.Bit) return new BitIndicatorLightOperator(settings!, states);
  if (type === IndicatorLightType.Word) return new WordIndicatorLightOperator(settings!, states);
  throw new Error(`Unknown indicatorLightType:${type}`);
}
