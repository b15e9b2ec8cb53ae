import { date } from '../kit/date';
import { code, list, map, text, value } from '../kit/field';
import { Json, record } from '../kit/record';

/** Who made a ticket: a user, or a rule of the service. */
export enum TicketTypeEnum {
  Manual = 'Manual',
  Auto = 'Auto',
}
/** The service's own spelling, in records, queries and counts alike. */
export enum TicketStateEnum {
  InProgress = 'InProgress',
  Finshed = 'Finshed',
}
/** Each template has one start step; it is the form that creates a ticket. */
export enum StepTypeEnum {
  Start = 'Start',
  Process = 'Process',
  End = 'End',
}
/** A ticket's first unprocessed step is the one to work on. An overridden one is shown nowhere: the ticket went back past it. */
export enum StepStateEnum {
  Unprocessed = 'Unprocessed',
  Processed = 'Processed',
  Overridden = 'Overridden',
}
export enum HandleStateEnum {
  Unhandled = 'Unhandled',
  Handover = 'Handover',
  Handled = 'Handled',
}

export class TicketDto extends record({ id: text, templateId: text, templateName: text, code: text, type: code<TicketTypeEnum>(), state: code<TicketStateEnum>(), currentStepId: text, currentStepName: text, creationTime: date, lastModificationTime: date }) {}

// The form, the actions and the settings of a step are JSON documents, kept as texts. So are the template's steps in a ticket.
export class TicketDetailsDto extends record({ id: text, templateId: text, code: text, type: code<TicketTypeEnum>(), state: code<TicketStateEnum>(), templateSettings: text, steps: list(() => TicketStepDto) }) {}
export class TicketStepDto extends record({ id: text, ticketId: text, templateStepId: text, name: text, type: code<StepTypeEnum>(), state: code<StepStateEnum>(), formFields: text, actions: text, handlerSettings: text, handlers: list(() => BsHandledResult), creationTime: date }) {}
export class BsHandledResult extends record({ id: text, userId: text, organizationId: text, tenantId: value, handleState: code<HandleStateEnum>(), actionId: text }) {}

export class SaveTicketDto extends record({ templateId: text, templateStepId: text, code: text, templateStepActionId: text, formFields: map(), templateNextStepId: text, nextStepHandlers: list(() => SaveHandlerDto) }) {}
export class SaveHandlerDto extends record({ id: text, userId: text, organizationId: text, tenantId: value }) {}

/** Somebody chosen for a step. The pages send this in place of `SaveHandlerDto`. */
export interface ChosenHandler {
  userId: string;
  userName: string;
  organizationId: string;
}
/** A filled-in form: it creates a ticket or completes a step. */
export type TicketForm = Partial<Omit<Json<SaveTicketDto>, 'nextStepHandlers'>> & { nextStepHandlers?: ChosenHandler[] };
