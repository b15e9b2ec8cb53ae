import { Injectable } from '@angular/core';
import { TicketClient } from '../kit/families';
import { date } from '../kit/date';
import { list, number, text, value } from '../kit/field';
import { record } from '../kit/record';
import { path } from '../kit/request';
import { TicketDto, TicketForm } from './ticket.records';

/** `assignTo` is a JSON list of names. */
export class TicketLogDto extends record({ id: text, operatorId: text, operator: text, tickedId: text, tickedCode: text, stepId: text, stepName: text, actionId: text, actionName: text, details: value, creationTime: date, assignTo: text }) {}

/** The parts of an attachment's upload. Pages send it themselves, as a form, and get a `FileUploadResultDto`. */
export class Body extends record({ file: value, extraData: text }) {}
/** `name` is the stored name, by which the attachment is fetched; `originalName` the one that its sender knows. */
export class FileUploadResultDto extends record({ id: text, name: text, mimeType: text, size: number, url: value, callbackExtraData: value, originalName: text }) {}

@Injectable({ providedIn: 'root' })
export class TicketServiceProxy extends TicketClient {
  /** Completes a step. `stepId` is the ticket's own step, not the template's. */
  step(id: string, stepId: string, body?: TicketForm) {
    return this.patch(path('ticket/{id}/step/{stepId}', { id, stepId }), body);
  }

  /** Gives nothing: the file itself is fetched past this client. */
  fileGet(fileName?: string) {
    return this.get('ticket/file', { fileName });
  }

  fileDelete(fileName?: string) {
    return this.delete('ticket/file', { fileName }, value);
  }

  logs(id: string) {
    return this.get(path('ticket/{id}/logs', { id }), {}, list(TicketLogDto));
  }

  /** The unfinished tickets of these templates. */
  ticketsByTemplate(templateIds?: string[]) {
    return this.get('ticket/ticketsByTemplate', { templateIds }, list(TicketDto));
  }
}
