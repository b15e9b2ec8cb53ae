import { Injectable } from '@angular/core';
import { TicketClient } from '../kit/families';
import { list, value } from '../kit/field';
import { path } from '../kit/request';

@Injectable({ providedIn: 'root' })
export class AutoTriggersServiceProxy extends TicketClient {
  /** Whether the name is taken. */
  checkAutoTriggerName(id: string, autoTriggerName?: string) {
    return this.get(path('autoTriggers/{id}/checkAutoTriggerName', { id }), { autoTriggerName }, value);
  }

  autoTriggerByTemplate(templateId: string) {
    return this.get(path('autoTriggers/{templateId}/autoTriggerByTemplate', { templateId }), {}, list(value));
  }
}
