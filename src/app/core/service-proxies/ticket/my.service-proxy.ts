import { Injectable } from '@angular/core';
import { TicketClient } from '../kit/families';
import { date } from '../kit/date';
import { code, json, named, number, text } from '../kit/field';
import { Json, record } from '../kit/record';
import { StepStateEnum, TicketStateEnum, TicketTypeEnum } from './ticket.records';

export class TicketHandledStateDto extends record({ id: text, templateId: text, templateName: text, code: text, type: code<TicketTypeEnum>(), state: code<TicketStateEnum>(), currentStepId: text, currentStepName: text, creationTime: date, lastModificationTime: date, actionId: text, actionName: text }) {}

export type MyTicket = Json<TicketHandledStateDto> & { creator: string };
/** The user's own tickets, as the server's JSON: a page of them, and how many there are in each state. */
export interface MyTickets {
  items: MyTicket[];
  totalCount: number;
  finshed: number;
  inProgress: number;
}

@Injectable({ providedIn: 'root' })
export class MyServiceProxy extends TicketClient {
  /** `state` is that of the user's step: unprocessed is to do, processed is done. `sorting` is "lastModificationTime ASC" or "… DESC". */
  tickets = this.getBy('my/tickets', { Keywords: text, templateId: text, state: code<StepStateEnum>(), creationTime: date, completedAt: date, ticketState: named('ticketState', code<TicketStateEnum>()), sorting: text, skipCount: number, maxResultCount: number }, json<MyTickets>());
}
