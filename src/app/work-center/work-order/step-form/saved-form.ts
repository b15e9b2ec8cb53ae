import { DateTime } from 'luxon';
import type { ChosenHandler, TicketForm } from '../../../core/service-proxies/ticket/ticket.records';
import type { EditedField } from './form-fields';
import { readTime, timeText } from './form-times';
import type { NextStep } from './next-step';

/** The form as it is sent, whether it creates a ticket or completes a step of one. */
export function ticketForm(
  { code, templateId, templateStepId }: Pick<TicketForm, 'code' | 'templateId' | 'templateStepId'>,
  formFields: Record<string, unknown>,
  { step, actionId }: NextStep,
  nextStepHandlers?: ChosenHandler[],
): TicketForm {
  return { code, templateId, templateStepId, templateStepActionId: actionId, formFields, templateNextStepId: step?.id, nextStepHandlers };
}

/** The values of a form as the service stores them: times in UTC, lists as JSON, all else as it is. */
export function savedValues(fields: Pick<EditedField, 'id' | 'type'>[], values: Record<string, unknown>): Record<string, unknown> {
  return Object.fromEntries(fields.map(({ id, type }) => [id, savedValue(type, values[id])]));
}

function savedValue(type: EditedField['type'], value: unknown): unknown {
  if (Array.isArray(value)) return JSON.stringify(value);
  // The kind decides, not the look: a text that reads like a time must come back as it was typed.
  if (type !== 'Time' && type !== 'DateTime') return value;
  return timeText(type, readTime(value)?.toUTC()) || value;
}

/** The code of a new ticket, by the time to its hundredths of a second. */
export function genernateTicketCode(): string {
  return `GD${DateTime.local().toFormat('yyyyMMddHHmmssuu')}`;
}
