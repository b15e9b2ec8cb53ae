import type { StepAction, TemplateStep } from './form-fields';
import { strToObj } from './json-texts';
import type { NextStep } from './next-step';
import { HandleWay, StepType } from './step-tables';

/** Somebody who may get a step: a user, or without one an organization with all below it. */
export interface HandlerEntry {
  userId?: string;
  organizationId?: string;
}

export interface HandlerSettings {
  handleWay?: keyof typeof HandleWay;
  handlers?: HandlerEntry[];
  /** Whether whoever has the step may pass it on. */
  canHandover?: boolean;
}

export function handlerSettings(step: Pick<TemplateStep, 'handlerSettings'> | null | undefined): HandlerSettings | null {
  return strToObj<HandlerSettings>(step?.handlerSettings);
}

/**
 * What the chosen next step asks for before the form can be sent: that people are picked from `handlers`. A `warning` names the
 * fault of a template that leads nowhere; then nothing can be sent.
 */
export function demandOf(next: NextStep | undefined): { warning?: string; handlers?: HandlerEntry[] } {
  if (!next?.step || !next.actionId) return { warning: 'WorkOrder.TemplateStepsException' };
  if (next.step.type !== StepType.Process.key) return {};
  const settings = handlerSettings(next.step);
  if (!settings) return { warning: 'WorkOrder.TemplateStepsOrHandlerException' };
  return settings.handleWay === HandleWay.Assign.key ? choiceOf(settings) : {};
}

/** The people to pick from. */
export function choiceOf({ handlers }: HandlerSettings): { warning?: string; handlers?: HandlerEntry[] } {
  return handlers?.length ? { handlers } : { warning: 'WorkOrder.TemplateHandlerException' };
}

/** Three buttons fit below a form, the one that hands the step over among them. What doesn't fit is found behind "More". */
export function actionBar(actions: StepAction[], canHandover = false): { shown: StepAction[]; more: StepAction[] } {
  const room = canHandover ? 2 : 3;
  const shown = actions.length > room ? room - 1 : room;
  return { shown: actions.slice(0, shown), more: actions.slice(shown) };
}
