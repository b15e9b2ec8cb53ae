import { Injectable } from '@angular/core';
import { TicketClient } from '../kit/families';
import { date } from '../kit/date';
import { boolean, list, text, value } from '../kit/field';
import { record } from '../kit/record';
import { path } from '../kit/request';

/** A rule by which the service makes tickets itself. */
export class AutoTriggerDto extends record({ id: text, name: text, enable: boolean, description: text, creationTime: date, createdBy: value, lastModificationTime: date, lastModifiedBy: value, creator: text, lastModifyor: text, deviceSettings: value, conditionSettings: value, retriggerInterval: value }) {}
export class SaveAutoTriggerDto extends record({ id: text, name: text, enable: boolean, description: text, deviceSettings: value, conditionSettings: value, retriggerInterval: value }) {}
export class AutoTriggerDetailsDto extends record({ id: text, name: text, enable: boolean, description: text, deviceSettings: value, conditionSettings: value, retriggerInterval: value, ticketSettings: list(() => AutoTriggerTicketSettingsDto) }) {}
export class AutoTriggerTicketSettingsDto extends record({ id: text, templateId: text, autoTriggerId: text, startForm: value, templateSettings: value }) {}

@Injectable({ providedIn: 'root' })
export class AutoTriggerServiceProxy extends TicketClient {
  updateAutoTriggerState(autoTriggerId: string, state?: string | number | boolean) {
    return this.post(path('autoTrigger/{autoTriggerId}/updateAutoTriggerState', { autoTriggerId }), undefined, undefined, { state });
  }
}
