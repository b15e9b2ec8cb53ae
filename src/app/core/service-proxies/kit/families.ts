import { inject, InjectionToken } from '@angular/core';
import { HttpReply } from '../../../../abp/http/http-reply';
import { ApiClient } from './api-client';
import { list, map, one, text } from './field';
import { record } from './record';

// Each address is read once, when the first client of its family is made: choosing another tenant reloads the app.
export const API_BASE_URL = new InjectionToken<string>('API_BASE_URL');
export const CUSTOM_API_BASE_URL = new InjectionToken<string>('API_BASE_URL');
export const FSM_API_BASE_URL = new InjectionToken<string>('FSM_API_BASE_URL');
export const Work_API_BASE_URL = new InjectionToken<string>('Work_API_BASE_URL');

/** Operations of the platform. */
export abstract class PlatformClient extends ApiClient {
  constructor() {
    super(inject(API_BASE_URL, { optional: true }), '/api/services/mobile/');
  }
}

/** Operations of the field service, which lives on the platform's server. */
export abstract class FieldServiceClient extends ApiClient {
  constructor() {
    super(inject(FSM_API_BASE_URL, { optional: true }), '/api/services/fsm/');
  }
}

export class RemoteServiceValidationErrorInfo extends record({ message: text, members: list(text) }) {}
export class RemoteServiceErrorInfo extends record({
  code: text,
  message: text,
  details: text,
  data: map(),
  validationErrors: list(() => RemoteServiceValidationErrorInfo),
}) {}
export class RemoteServiceErrorResponse extends record({ error: one(() => RemoteServiceErrorInfo) }) {}

/** Operations of the ticket service, which answers without envelope and says in a body of its own why it refuses. */
export abstract class TicketClient extends ApiClient {
  constructor() {
    super(inject(Work_API_BASE_URL, { optional: true }), '/api/app/');
  }

  protected override failure(answer: HttpReply): unknown {
    if (![400, 401, 403, 404, 500, 501].includes(answer.status)) return super.failure(answer);
    try {
      return Object.assign(RemoteServiceErrorResponse.fromJS(answer.data), { status: answer.status });
    } catch {
      // A server in between has its own pages for such answers.
      return super.failure(answer);
    }
  }
}
