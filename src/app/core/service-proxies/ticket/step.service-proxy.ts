import { Injectable } from '@angular/core';
import { TicketClient } from '../kit/families';
import { value } from '../kit/field';
import { path } from '../kit/request';
import { ChosenHandler } from './ticket.records';

@Injectable({ providedIn: 'root' })
export class StepServiceProxy extends TicketClient {
  /** Refused with code T001 or T002 when the step is no longer the user's to give away. */
  handover(id: string, stepId: string, body?: ChosenHandler[]) {
    return this.patch(path('ticket/{id}/step/{stepId}/handover', { id, stepId }), body, value);
  }
}
