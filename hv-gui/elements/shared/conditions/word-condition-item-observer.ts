/*
 * Judges a number against one or two operands and reports again whenever the number or a variable
 * operand changes. The latest value of each side is kept in a field; a new value is stored first
 * and then the whole condition is judged from the fields. Constants are stored once at the start
 * and cause no report themselves.
 */
import { VariableStateEnum, VariableValue } from '../../../communication/variable/variable-records';
import { resolveVariable } from '../resolve-variable';
import { ConditionHelper } from './condition-helper';
import { ConditionItemObserver } from './condition-item-observer';
import { ConditionOperandModel, RelationalOperator, RelationType, VariableValueType, WordConditionModel } from './condition-records';

/** Compares a variable with one or two operands, each a constant or another variable. */
export class WordConditionItemObserver extends ConditionItemObserver<WordConditionModel> {
  private currentValue?: VariableValue;
  private baseVariableValue?: VariableValue;
  private realtionVariableValue?: VariableValue;

  requestData(appId: string): void {
    if (!this.condition) throw new Error('WordConditionModel cannot be null.');
    const { baseVariableValue: base, realtionVariableValue: second, relationType } = this.condition;
    if (!base) throw new Error('WordConditionModel.baseVariableValue cannot be null.');

    // Operands come before the condition's own variable, so that constants are in place if its
    // value arrives at once.
    this.followOperand(base, appId, value => (this.baseVariableValue = value));
    if (Number(relationType) !== RelationType.None) {
      if (!second) throw new Error('WordConditionModel.realtionVariableValue cannot be null.');
      this.followOperand(second, appId, value => (this.realtionVariableValue = value), true);
    }
    if (this.variableName)
      this.follow(
        appId,
        this.evaluateWith(value => (this.currentValue = value)),
      );
  }

  private followOperand(operand: ConditionOperandModel, appId: string, keep: (value: VariableValue) => void, isSecond = false): void {
    if (Number(operand.valueType) === VariableValueType.Constant) {
      // The normal state lets a constant pass the same check as a value read from a machine.
      keep(new VariableValue('', VariableStateEnum.DataNormal, operand.constValue));
      return;
    }
    const name = resolveVariable(this.variableStore, operand) ?? '';
    // The operand's values are followed under its own name, but they count only while the
    // condition's own variable can be read.
    if (this.variableName) this.follow(appId, this.evaluateWith(keep), name);
    // Without a variable of its own a condition never holds, but only its second operand makes it say so.
    else if (isSecond) this.variableCommunicator.openVariable(name, appId).subscribe(this.evaluateWith(keep));
  }

  private evaluateWith(keep: (value: VariableValue) => void) {
    return (value: VariableValue) => {
      // Storing must come first, because isEffective reads the fields and would otherwise judge
      // the previous value.
      keep(value);
      this.report(value.state, this.isEffective());
    };
  }

  private isEffective(): boolean {
    const { relationType, baseVariableValue: base, realtionVariableValue: second } = this.condition;
    const first = this.compare(this.baseVariableValue, base.operator);
    // A missing relation reads as 0 elsewhere, but then the condition never holds.
    switch (relationType == null ? undefined : Number(relationType)) {
      case RelationType.None:
        return first;
      case RelationType.And:
        return first && this.compare(this.realtionVariableValue, second?.operator);
      case RelationType.Or:
        return first || this.compare(this.realtionVariableValue, second?.operator);
      default:
        return false;
    }
  }

  private compare(operand?: VariableValue, operator?: RelationalOperator): boolean {
    // A side that has no value yet fails here too, so the condition is false until both sides are
    // known.
    if (this.currentValue?.state !== VariableStateEnum.DataNormal || operand?.state !== VariableStateEnum.DataNormal) return false;
    // Number(null) would be 0 and pass for Equal, so a missing operator is caught first. An
    // unknown one such as 9 gives false here instead of the helper's error.
    if (operator == null || !(Number(operator) in RelationalOperator)) return false;
    // As numbers, the text '3' equals 3. Letters become NaN, which equals nothing and differs from
    // everything.
    return ConditionHelper.isSatisfied(Number(operator), Number(operand.value), Number(this.currentValue.value));
  }
}
