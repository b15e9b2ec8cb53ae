import { comparedValues, numberOf } from './comparisons';
import type { Condition, FormField, StepAction, TemplateStep } from './form-fields';
import { isJson, listIn, strToObj } from './json-texts';

export interface NextStep {
  step?: TemplateStep;
  actionId?: string;
}

/**
 * Where a pressed action leads, by the values of the form and, on a ticket, of the steps before it. Nothing when the step has no
 * such action; without `step` when no result holds or its step is gone.
 */
export function getNextStep(
  currentStep: Pick<TemplateStep, 'actions'>,
  curFieldValue: Record<string, unknown>,
  templateSteps: TemplateStep[] | null | undefined,
  actionId: string,
): NextStep | undefined {
  const action = listIn<StepAction>(currentStep.actions).find(({ id }) => id === actionId);
  if (!action) return undefined;
  const steps = templateSteps ?? [];
  const fields = steps.flatMap(({ formFields }) => listIn<FormField>(formFields));
  const isNumeric = (fieldId: string) => fields.some(({ id, type }) => id === fieldId && type === 'Numeric');

  const isTrue = ({ formFieldId, value: wanted, operator }: Condition) => {
    const value = curFieldValue[formFieldId];
    // Texts that read as numbers are compared as such, or 10 would be less than 9.
    if (isNumeric(formFieldId) && [value, wanted].every(isNumber)) return comparedValues(numberOf(value), numberOf(wanted), operator);
    return comparedValues(isJson(value) ? strToObj(value) : value, wanted, operator);
  };

  const results = action.results ?? [];
  const chosen =
    results.filter(({ isDefault, conditions }) => !isDefault && conditions?.length && holds(conditions, isTrue)).pop() ??
    results.find(({ isDefault }) => isDefault);
  return { step: steps.find(({ id }) => id === chosen?.resultStepId), actionId: chosen?.actionId };
}

/** AND binds before OR: it is enough that all conditions of one run joined by AND are true. */
function holds(conditions: Condition[], isTrue: (condition: Condition) => boolean): boolean {
  const runs: Condition[][] = [[]];
  for (const condition of conditions) {
    runs.at(-1)!.push(condition);
    if (condition.logicalOperator !== 'AND') runs.push([]);
  }
  return runs.some(run => run.length > 0 && run.every(isTrue));
}

function isNumber(value: unknown): boolean {
  return /\d/.test(String(value)) && !Number.isNaN(numberOf(value));
}
