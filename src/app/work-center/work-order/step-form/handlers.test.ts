/*
 * Checks what a chosen next step demands before sending, and how the buttons below a form are
 * split. The first table walks the exits of `demandOf` in order: no target, not a Process step, no
 * readable settings, then the way of handling.
 */
import { expect, test } from 'vitest';
import type { StepAction, TemplateStep } from './form-fields';
import { actionBar, demandOf } from './handlers';

const handlers = [{ organizationId: 'o1' }];
/**
 * Without settings the text is empty, which reads as null and so gives the warning about handlers.
 */
const step = (type: TemplateStep['type'], settings?: object) =>
  ({ step: { id: 's', type, handlerSettings: settings ? JSON.stringify(settings) : '' } as TemplateStep, actionId: 'a' }) as const;

test.each([
  ['no action', undefined, { warning: 'WorkOrder.TemplateStepsException' }],
  ['no step', { actionId: 'a' }, { warning: 'WorkOrder.TemplateStepsException' }],
  ['the end', step('End'), {}],
  ['a step for nobody', step('Process'), { warning: 'WorkOrder.TemplateStepsOrHandlerException' }],
  ['a step for anyone', step('Process', { handleWay: 'Anyone', handlers }), {}],
  ['a step to be assigned', step('Process', { handleWay: 'Assign', handlers }), { handlers }],
  [
    'a step to be assigned to nobody',
    step('Process', { handleWay: 'Assign', handlers: [] }),
    { warning: 'WorkOrder.TemplateHandlerException' },
  ],
])('an action that leads to %s', (_, next, demand) => expect(demandOf(next)).toEqual(demand));

test.each([
  [3, false, 3],
  [4, false, 2],
  [2, true, 2],
  [3, true, 1],
])('of %s actions, beside the hand-over: %s, %s have buttons of their own', (count, canHandover, shown) => {
  // Shown and hidden actions joined must equal the input, so none is lost or moved. Three actions
  // beside the hand-over have room for two, less one for "More": one is shown.
  const actions = Array.from({ length: count }, (_, index) => ({ id: String(index) }) as StepAction);
  const bar = actionBar(actions, canHandover);
  expect([bar.shown.length, [...bar.shown, ...bar.more]]).toEqual([shown, actions]);
});
