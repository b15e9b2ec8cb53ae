import { Subject } from 'rxjs';
import { VariableCommunicator } from '../../../communication/variable/variable-communicator';
import { VariableState, VariableStateEnum, VariableValue } from '../../../communication/variable/variable-records';
import { VariableStore } from '../../../config/variable';
import { followVariable } from '../follow-variable';
import { resolveVariable } from '../resolve-variable';
import { RelationConditionResultState, VariableReference } from './condition-records';

/** Follows the variables of one condition and reports after each change whether it holds. */
export abstract class ConditionItemObserver<C extends VariableReference> {
  readonly conditionEffectiveChanged = new Subject<RelationConditionResultState>();
  protected readonly variableName?: string;

  constructor(
    protected readonly condition: C,
    protected readonly variableCommunicator: VariableCommunicator,
    protected readonly variableStore: VariableStore,
  ) {
    if (condition) this.variableName = resolveVariable(variableStore, condition);
  }

  abstract requestData(appId: string): void;

  /** Hands on the values of `valueName` while the condition's own variable can be read; otherwise the condition doesn't hold. */
  protected follow(appId: string, onValue: (value: VariableValue) => void, valueName = this.variableName): void {
    let last: VariableValue | undefined;
    const tellNews = (value: VariableValue) => {
      // Told again because the line is back, it may be old.
      if (value === last) return;
      last = value;
      onValue(value);
    };
    const tellState = ({ state }: VariableState) => {
      last = undefined;
      this.report(state, false);
    };
    followVariable(this.variableCommunicator, this.variableName, appId, tellNews, tellState, valueName);
  }

  protected report(state: VariableStateEnum | undefined, value: boolean): void {
    this.conditionEffectiveChanged.next({ state: new VariableState(this.variableName ?? '', state), value });
  }
}
