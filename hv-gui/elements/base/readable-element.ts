import { VariableDefinition, VariableState, VariableValue } from '../../communication/variable/variable-records';
import { State } from '../../model/state';
import { VariableUtil } from '../../utils/variable-util';
import { VariableValueType } from '../shared/conditions/condition-records';
import { ConditionalEnableElement, ConditionalEnableModel } from './conditional-enable-element';

export interface ReadableModel extends ConditionalEnableModel {
  /** The read variable before version 2, by its platform name. */
  variableName?: string;
  readVariable?: Partial<VariableDefinition>;
  minValueType?: VariableValueType;
  minVariable?: Partial<VariableDefinition>;
  maxValueType?: VariableValueType;
  maxVariable?: Partial<VariableDefinition>;
}

/** An element that shows the value of one variable, with variables for its bounds where it has them. The screen brings it their values. */
export abstract class ReadableElement<M extends ReadableModel = ReadableModel> extends ConditionalEnableElement<M> {
  /** Takes a value of the read variable, handed on only while the element's state is good, or of one of the bounds. */
  protected abstract updateVariableValue(value: VariableValue['value'], variableName: string): void;

  get readVariableName(): string | undefined {
    return this.isFromVersion(2) ? this.getVariableName(this.model.readVariable) : this.model.variableName;
  }

  get minVariableName(): string | undefined {
    return this.model.minValueType ? this.getVariableName(this.model.minVariable) : undefined;
  }

  get maxVariableName(): string | undefined {
    return this.model.maxValueType ? this.getVariableName(this.model.maxVariable) : undefined;
  }

  protected getVariableName(variable?: Partial<VariableDefinition>): string | undefined {
    return variable?.name ? VariableUtil.getConvertedVariableName(this.context.variableStore, variable) : undefined;
  }

  init(variableName?: string): void {
    if (variableName) this.addElementState(new VariableState(variableName));
    this.initState();
  }

  reportStateChanged(variableState: VariableState): void {
    this.updateElementStates([variableState]);
  }

  reportValueChanged(variableValue: VariableValue): void {
    const { variableName, value } = variableValue;
    this.updateElementStates([variableValue]);
    const isGood = this.state === State.Normal || this.state === State.Disable;
    if (isGood || variableName === this.minVariableName || variableName === this.maxVariableName) {
      this.updateVariableValue(value, variableName);
    }
  }
}
