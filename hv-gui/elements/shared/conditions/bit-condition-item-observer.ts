/*
 * Judges one variable, or one bit of it, as on or off each time a value arrives.
 */
import { VariableStateEnum, VariableValue } from '../../../communication/variable/variable-records';
import { readBit } from '../read-bit';
import { ConditionItemObserver } from './condition-item-observer';
import { BitConditionModel, BitConditonLogic } from './condition-records';

export class BitConditionItemObserver extends ConditionItemObserver<BitConditionModel> {
  requestData(appId: string): void {
    if (!this.condition) throw new Error('BitConditionModel cannot be null.');
    // An unresolved name means no report at all, so the condition can't change whether its list
    // holds.
    if (this.variableName) this.follow(appId, value => this.report(value.state, this.isEffective(value)));
  }

  private isEffective({ state, value }: VariableValue): boolean {
    const { bitConditionLogic, isBitwiseIndex, bitIndex } = this.condition;
    if (bitConditionLogic !== BitConditonLogic.On && bitConditionLogic !== BitConditonLogic.Off) {
      throw new Error(`Unknown BitConditonLogic : ${bitConditionLogic}.`);
    }
    if (state !== VariableStateEnum.DataNormal || value == null) return false;
    // Equality is strict: 2 is neither on nor off, but bit 3 of 8 reads as 1 and counts as on.
    return (isBitwiseIndex ? readBit(value, bitIndex ?? 0) : Number(value)) === bitConditionLogic;
  }
}
