import { inject, Injectable, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { GetCurrentLoginInformationsDto, SessionServiceProxy } from '../service-proxies/platform/session.service-proxy';
import { LeftBehind } from './left-behind';

/** Who has signed in, and to which tenant. Empty until the start has asked; templates that read it follow. */
@Injectable({ providedIn: 'root' })
export class AppSessionService {
  private readonly sessions = inject(SessionServiceProxy);
  private readonly leftBehind = inject(LeftBehind);
  private readonly held = signal(new GetCurrentLoginInformationsDto());
  private asked = 0;
  private answered = 0;

  get application() {
    return this.held().application;
  }
  get user() {
    return this.held().user;
  }
  get userId() {
    return this.user?.id;
  }
  get tenant() {
    return this.held().tenant;
  }
  get tenantId() {
    return this.tenant?.id;
  }
  get ostrelAlias() {
    return this.held().ostrelAlias;
  }
  get isSupportAdvancedCommunication() {
    return this.held().isSupportAdvancedCommunication;
  }
  get loginPageDisplayName() {
    return this.held().loginPageDisplayName;
  }

  async init(): Promise<true> {
    const question = ++this.asked;
    const session = await firstValueFrom(this.sessions.getCurrentLoginInformations());
    // What was asked before somebody signed in may be answered after it, and knows nothing of him.
    if (question > this.answered) {
      this.answered = question;
      this.held.set(session ?? new GetCurrentLoginInformationsDto());
      this.leftBehind.belongsTo(this.tenantId, this.userId);
    }
    return true;
  }
}
