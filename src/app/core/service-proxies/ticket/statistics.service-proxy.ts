import { Injectable } from '@angular/core';
import { DateTime } from 'luxon';
import { TicketClient } from '../kit/families';
import { map, number } from '../kit/field';
import { TicketStateEnum, TicketTypeEnum } from './ticket.records';

@Injectable({ providedIn: 'root' })
export class StatisticsServiceProxy extends TicketClient {
  /** How many tickets are in each state, by `TicketStateEnum`. */
  state(keywords?: string, type?: `${TicketTypeEnum}`, state?: `${TicketStateEnum}`, templateId?: string, creationTime?: DateTime, completedAt?: DateTime, sorting?: string, skipCount?: number, maxResultCount?: number, byMe?: boolean) {
    return this.get('tickets/statistics/state', { Keywords: keywords, Type: type, State: state, TemplateId: templateId, CreationTime: creationTime, CompletedAt: completedAt, Sorting: sorting, SkipCount: skipCount, MaxResultCount: maxResultCount, byMe }, map(number));
  }
}
