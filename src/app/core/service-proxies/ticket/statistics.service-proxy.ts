/*
 * Offers one query that counts tickets under filters much like those of a ticket list. It is a
 * field built by `getBy`, so the table of members is the place where a filter is added or dropped.
 */
import { Injectable } from '@angular/core';
import { TicketClient } from '../kit/families';
import { date } from '../kit/date';
import { boolean, code, map, named, number, text } from '../kit/field';
import { TicketStateEnum, TicketTypeEnum } from './ticket.records';

@Injectable({ providedIn: 'root' })
export class StatisticsServiceProxy extends TicketClient {
  /** How many tickets are in each state, by `TicketStateEnum`. */
  state = this.getBy('tickets/statistics/state', { keywords: text, type: code<TicketTypeEnum>(), state: code<TicketStateEnum>(), templateId: text, creationTime: date, completedAt: date, sorting: text, skipCount: number, maxResultCount: number, byMe: named('byMe', boolean) }, map(number));
}
