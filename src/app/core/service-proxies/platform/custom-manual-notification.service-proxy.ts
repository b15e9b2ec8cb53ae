import { inject, Injectable } from '@angular/core';
import { HttpReply } from '../../../../abp/http/http-reply';
import { ApiClient } from '../kit/api-client';
import { CUSTOM_API_BASE_URL } from '../kit/families';
import { Id, text } from '../kit/field';

/** Reads what notifications hold besides their text: markup, which is no JSON. */
@Injectable({ providedIn: 'root' })
export class CustomManualNotificationServiceProxy extends ApiClient {
  constructor() {
    super(inject(CUSTOM_API_BASE_URL, { optional: true }), '/api/services/mobile/');
  }

  getNotificationGraphicContent(id?: Id) {
    return this.get('Notification/GetNotificationGraphicContent', { Id: id }, text);
  }

  protected override content(answer: HttpReply) {
    return answer.text || null;
  }
}
