/*
 * Reads ticket templates and their steps, and changes a template's state. A template and its steps
 * are fetched apart: `detail` gives the template alone, `steps` what belongs to it.
 * `TicketTemplateConfigDto` is the record that puts the two together.
 */
import { Injectable } from '@angular/core';
import { TicketClient } from '../kit/families';
import { date } from '../kit/date';
import { boolean, code, list, map, number, one, text, value } from '../kit/field';
import { record } from '../kit/record';
import { path } from '../kit/request';
import { StepTypeEnum } from './ticket.records';

export class TicketTemplateListDto extends record({ id: text, name: text, enable: boolean, description: text, type: value, creationTime: date, creatorId: text, lastModificationTime: date, lastModifierId: text, creator: text, lastModifyor: text }) {}
export class TicketTemplateStepDto extends record({ id: text, name: text, templateId: text, type: code<StepTypeEnum>(), formFields: text, actions: text, handlerSettings: text, order: number }) {}

export class TicketTemplateConfigDto extends record({ templateDto: one(() => TicketTemplateDto), stepDto: list(() => SaveTicketTemplateStepDto) }) {}
export class TicketTemplateDto extends record({ id: text, name: text, enable: boolean, description: text, type: value }) {}
/**
 * Has the same members as `TicketTemplateStepDto`; a member added to one does not reach the other
 * by itself.
 */
export class SaveTicketTemplateStepDto extends record({ id: text, name: text, templateId: text, type: code<StepTypeEnum>(), formFields: text, actions: text, handlerSettings: text, order: number }) {}

@Injectable({ providedIn: 'root' })
export class TicketTemplateServiceProxy extends TicketClient {
  /**
   * `state` goes in the fourth place, after a body that is left out and the kind of the answer, a
   * list whose items no record describes.
   */
  updateTemplateState(templateId: string, state?: string | number | boolean) {
    return this.post(path('TicketTemplate/{templateId}/updateTemplateState', { templateId }), undefined, list(value), { state });
  }

  /** Whether the name is taken. */
  checkTemplateName(templateId: string, templateName?: string) {
    return this.get(path('TicketTemplate/{templateId}/checkTemplateName', { templateId }), { templateName }, value);
  }

  /**
   * Answers with the same record as a row of the list, so it brings the times and the people but
   * no steps.
   */
  detail(templateId: string) {
    return this.get(path('TicketTemplate/{templateId}/detail', { templateId }), {}, TicketTemplateListDto);
  }

  /**
   * The answer is a map of texts, not a list: look names up by key and don't count on positions.
   */
  names(name?: string, enable?: boolean) {
    return this.get('TicketTemplate/names', { name, enable }, map(text));
  }

  steps(id: string) {
    return this.get(path('TicketTemplate/{id}/steps', { id }), {}, list(TicketTemplateStepDto));
  }
}
