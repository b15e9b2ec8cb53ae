/*
 * Asks the server for figures about tickets and describes the rows that come back. The methods
 * send their filters as a query and name the kind of the answer, in most cases a list of one of
 * the records above the class. The filters are optional and go by position, so whoever wants only
 * a later one passes `undefined` for those before it.
 */
import { Injectable } from '@angular/core';
import { DateTime } from 'luxon';
import { TicketClient } from '../kit/families';
import { date } from '../kit/date';
import { code, list, number, text, value } from '../kit/field';
import { record } from '../kit/record';
import { HandleStateEnum, StepTypeEnum, TicketStateEnum, TicketTypeEnum } from './ticket.records';

export class TemplatesDto extends record({ templateId: text, templateName: text }) {}
export class TemplateStepsDto extends record({ stepId: text, stepName: text }) {}
export class TicketStatisticCount extends record({ totalCount: number, argHandleDuration: value }) {}
export class TicketCountByStatusDto extends record({ templateId: text, templateName: text, ticketCount: number }) {}
/**
 * Both counts belong to the one date in the row, so a list of these can be read as a series over
 * time.
 */
export class TicketStatusCountDto extends record({ finishedTicketCount: number, inProgressTicketCount: number, statisticsDate: date }) {}
export class HandlerTicketStepCountDto extends record({ ticketStepCount: number, handlerId: text, handlerName: text, argHandleDuration: value }) {}
/**
 * A row joins a ticket with one of its steps and that step's handler. `state` takes the codes of a
 * ticket, `handleState` those of a handler's part, and the two must not be compared with each
 * other.
 */
export class TicketStatisticArg extends record({
  id: text,
  ticketId: text,
  state: code<TicketStateEnum>(),
  templateId: text,
  templateName: text,
  stepId: text,
  stepName: text,
  handlerId: text,
  stepHandleDuration: value,
  ticketHandleDuration: value,
  ticketCreationTime: date,
  statisticsDate: date,
  tenantId: value,
  handleState: code<HandleStateEnum>(),
  ticketType: code<TicketTypeEnum>(),
  stepType: code<StepTypeEnum>(),
}) {}

@Injectable({ providedIn: 'root' })
export class ReportServiceProxy extends TicketClient {
  /**
   * The record can be named without an arrow function here, since a method's body runs only after
   * the classes above exist.
   */
  templates() {
    return this.get('report/templates', {}, list(TemplatesDto));
  }

  templateSteps(templateId?: string) {
    return this.get('report/templateSteps', { templateId }, list(TemplateStepsDto));
  }

  /**
   * `state` takes the enumeration's values as plain texts, in the service's spelling: 'Finshed'
   * compiles, 'Finished' does not. To filter by template alone, call `ticketCount(undefined,
   * undefined, templateId)`.
   */
  ticketCount(startTime?: DateTime, state?: `${TicketStateEnum}`, templateId?: string) {
    return this.get('report/ticketCount', { startTime, state, templateId }, TicketStatisticCount);
  }

  ticketCountByStatus(startTime?: DateTime, endTime?: DateTime, state?: `${TicketStateEnum}`, templateId?: string) {
    return this.get('report/ticketCountByStatus', { startTime, endTime, state, templateId }, list(TicketCountByStatusDto));
  }

  ticketStatusCount(startTime?: DateTime, endTime?: DateTime, templateId?: string) {
    return this.get('report/ticketStatusCount', { startTime, endTime, templateId }, list(TicketStatusCountDto));
  }

  /**
   * The path begins with a capital, unlike the method's name, so neither can be derived from the
   * other.
   */
  hanlerTicketCount(startTime?: DateTime, endTime?: DateTime, templateId?: string, stepId?: string) {
    return this.get('report/HanlerTicketCount', { startTime, endTime, templateId, stepId }, list(HandlerTicketStepCountDto));
  }

  ticketReport(startTime?: DateTime) {
    return this.get('report/ticketReport', { startTime }, list(TicketStatisticArg));
  }

  generateTicketStatistic(startTime?: DateTime) {
    return this.get('report/generateTicketStatistic', { startTime }, value);
  }
}
