import { VariableDefinition, VariableState } from '../../communication/variable/variable-records';
import {
  BitConditonLogic,
  ConditionItemModel,
  ConditionItemsResult,
  ConditionType,
  RelationType,
  VariableReference,
} from '../shared/conditions/condition-records';
import { resolveVariable } from '../shared/resolve-variable';
import { ConditionalDynamicDisplayModel } from './conditional-dynamic-display-element';
import { StateControlElement } from './state-control-element';

export interface ConditionalControlModel extends ConditionalDynamicDisplayModel {
  /** Only `false` switches the control off. */
  isControl?: boolean;
  controlItems?: ConditionItemModel[];
  /** The one control variable of screens before version 1. */
  variableName?: string;
  /** The one control variable of version 1. */
  readVariable?: Partial<VariableDefinition>;
}

/** An element that acts while its control conditions hold, and shows how their variables stand. */
export abstract class ConditionalControlElement<
  M extends ConditionalControlModel = ConditionalControlModel,
> extends StateControlElement<M> {
  protected abstract updateElement(result: ConditionItemsResult): void;

  override setUp(): void {
    super.setUp();
    const { isControl, controlItems } = this.model;
    if (isControl === false) return;
    const watchedItems = this.isFromVersion(2) ? controlItems : this.recoverItems();
    for (const { condition } of watchedItems ?? []) this.watch(condition);
    this.defer(() => this.followConditions(watchedItems ?? controlItems, result => this.updateElement(result)));
  }

  /** Older screens name one variable, which must be on. */
  private recoverItems(): ConditionItemModel[] | undefined {
    const { variableName, readVariable } = this.model;
    if (!this.isFromVersion(1)) return variableName ? [isOn({ variableName })] : undefined;
    const { name, groupName } = readVariable ?? {};
    return name && groupName ? [isOn({ variableName: name, variableGroupName: groupName })] : undefined;
  }

  private watch(condition?: VariableReference): void {
    if (!condition?.variableName) return;
    // Without a variable of that name on the machine, the element goes on loading.
    this.addElementState(new VariableState(resolveVariable(this.context.variableStore, condition) ?? ''));
    this.initState();
  }
}

function isOn(variable: VariableReference): ConditionItemModel {
  const condition = { ...variable, bitConditionLogic: BitConditonLogic.On };
  return { index: 0, conditionType: ConditionType.Bit, relationType: RelationType.None, condition };
}
