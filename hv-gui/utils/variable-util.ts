import { GetVariableNameArgs, VariableStore } from '../config/variable';

/** A variable as an element's settings name it. */
export interface VariableReference {
  name?: string;
  groupName?: string;
  dataSourceCode?: string | number;
  variableVersion?: number;
}

export class VariableUtil {
  /** The platform's name of the variable, or nothing when the released screen binds none to the reference. */
  static getConvertedVariableName(variableStore: VariableStore, variable: VariableReference): string | undefined {
    if (variable.variableVersion) return variable.name;
    return variableStore.getVariableName(new GetVariableNameArgs(variable.name, variable.groupName, variable.dataSourceCode));
  }
}
