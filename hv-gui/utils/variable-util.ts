import { VariableDefinition } from '../communication/variable/variable-records';
import { GetVariableNameArgs, VariableStore } from '../config/variable';

export class VariableUtil {
  /** The platform's name of the variable, or nothing when the released screen binds none to the reference. */
  static getConvertedVariableName(variableStore: VariableStore, variable: Partial<VariableDefinition>): string | undefined {
    if (variable.variableVersion) return variable.name;
    return variableStore.getVariableName(new GetVariableNameArgs(variable.name, variable.groupName, variable.dataSourceCode));
  }
}
