import { VariableDefinition } from '../../communication/variable/variable-records';
import { VariableStore } from '../../config/variable';
import { VariableUtil } from '../../utils/variable-util';
import { VariableReference } from './conditions/condition-records';

/** The platform's name of the variable that a condition, a movement or a switch names, or nothing when there is none. */
export function resolveVariable(variableStore: VariableStore, reference: VariableReference): string | undefined {
  const { variableName, variableGroupName, dataSourceCode, variableVersion } = reference;
  if (!variableName) return undefined;
  const definition = new VariableDefinition(variableName, variableGroupName, dataSourceCode, variableVersion);
  return VariableUtil.getConvertedVariableName(variableStore, definition) || undefined;
}
