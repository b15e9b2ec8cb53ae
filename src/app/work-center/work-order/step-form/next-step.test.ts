/*
 * Runs `getNextStep` on steps built as JSON, the way templates hold them, and checks which result
 * wins and how conditions join and compare. The helpers build results and conditions from short
 * tuples and cut the answer down to two ids.
 */
import { expect, test } from 'vitest';
import type { ActionResult, TemplateStep } from './form-fields';
import { getNextStep } from './next-step';

const fields = [
  { id: 'fault', type: 'SingleLine' },
  { id: 'parts', type: 'CheckBox' },
  { id: 'reading', type: 'Numeric' },
];
/**
 * Field kinds are looked up over all steps, so "reading" counts as Numeric whichever step holds
 * it.
 */
const steps = ['start', 'repair', 'check', 'end'].map(id => ({ id, formFields: JSON.stringify(fields) }) as TemplateStep);

/**
 * A result without conditions becomes the default. Its own `actionId` differs from the pressed
 * "submit", which shows that the answer takes it from the result.
 */
const result = (to: string, ...conditions: [field: string, operator: string, value?: unknown, joinedBy?: string][]): ActionResult => ({
  isDefault: !conditions.length,
  resultStepId: to,
  actionId: `to ${to}`,
  conditions: conditions.map(([formFieldId, operator, value, logicalOperator]) => ({ formFieldId, operator, value, logicalOperator })),
});

/**
 * Undefined means that the action wasn't found; a pair of undefined means that it was, but no
 * result was chosen.
 */
function next(results: ActionResult[] | undefined, values: Record<string, unknown>, pressed = 'submit') {
  const found = getNextStep({ actions: JSON.stringify([{ id: 'submit', results }]) }, values, steps, pressed);
  return found && [found.step?.id, found.actionId];
}

const yes = ['fault', 'Contains', 'leak'] as const;
const no = ['fault', 'Contains', 'noise'] as const;

// A run ends at each condition not joined by exactly "AND". So yes AND no OR yes makes the runs
// [yes, no] and [yes], and the second holds; no OR yes AND no makes [no] and [yes, no], and
// neither does.
test.each<[string, string, ActionResult[]]>([
  ['the default when nothing else holds', 'end', [result('end'), result('repair', [...no])]],
  ['the last that holds, wherever the default stands', 'check', [result('repair', [...yes]), result('check', [...yes]), result('end')]],
  ['yes AND no OR yes', 'repair', [result('end'), result('repair', [...yes, 'AND'], [...no, 'OR'], [...yes])]],
  ['no OR yes AND no', 'end', [result('end'), result('repair', [...no, 'OR'], [...yes, 'AND'], [...no])]],
  ['yes "and" no, which is an OR', 'repair', [result('end'), result('repair', [...yes, 'and'], [...no])]],
  ['a list from an earlier step', 'repair', [result('end'), result('repair', ['parts', 'Contains', '["valve"]'])]],
  ['a reading of 10 against "9"', 'repair', [result('end'), result('repair', ['reading', 'GreaterEqual', '9'])]],
  ['a reading of 10 against "10.00"', 'repair', [result('end'), result('repair', ['reading', 'Equal', '10.00'])]],
  ['a field that nobody filled in', 'repair', [result('end'), result('repair', ['gone', 'BeEmpty'])]],
])('%s leads to %s', (_, to, results) => {
  expect(next(results, { fault: 'A leak', parts: '["pump","valve"]', reading: '10' })).toEqual([to, `to ${to}`]);
});

// The brackets look like a list but don't parse as JSON, so the value is compared as plain text.
test('a remark in brackets is no list', () => {
  expect(next([result('end'), result('repair', ['fault', 'Equal', '[urgent]'])], { fault: '[urgent]' })).toEqual(['repair', 'to repair']);
});

// A text without a digit isn't compared as a number, even in a Numeric field.
test('an empty reading is no zero', () => {
  expect(next([result('end'), result('repair', ['reading', 'Equal', '0'])], { reading: '' })).toEqual(['end', 'to end']);
});

test.each([
  ['an action that the step has not', [result('end')], 'cancel', undefined],
  ['no default and nothing that holds', [result('end', [...no])], 'submit', [undefined, undefined]],
  ['a step that is gone', [result('deleted')], 'submit', [undefined, 'to deleted']],
  ['no results', undefined, 'submit', [undefined, undefined]],
])('%s leads nowhere', (_, results, pressed, expected) => expect(next(results, {}, pressed)).toEqual(expected));
