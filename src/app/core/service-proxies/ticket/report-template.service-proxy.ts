/*
 * Holds the records of report templates, a short one and one for lists with times and people, and
 * the call that changes the state of a template.
 */
import { Injectable } from '@angular/core';
import { TicketClient } from '../kit/families';
import { date } from '../kit/date';
import { boolean, text, value } from '../kit/field';
import { record } from '../kit/record';
import { path } from '../kit/request';

export class ReportTemplateDto extends record({ id: text, tenantId: value, name: text, enable: boolean, description: text, templateContent: text, createdBy: value, lastModifiedBy: value }) {}
export class ReportTemplateListDto extends record({ id: text, name: text, enable: boolean, description: text, templateContent: text, creationTime: date, creatorId: text, lastModificationTime: date, lastModifierId: text, creator: text, lastModifyor: text }) {}

@Injectable({ providedIn: 'root' })
export class ReportTemplateServiceProxy extends TicketClient {
  updateTemplateState(templateId: string, state?: string | number | boolean) {
    // The two `undefined` keep the places of the body and of the answer's kind. Without them
    // `state` would be taken for the body.
    return this.post(path('reportTemplate/{templateId}/updateTemplateState', { templateId }), undefined, undefined, { state });
  }
}
