import { inject, Injectable } from '@angular/core';
import { Credentials } from '../../../abp/auth/credentials';
import { directReply } from '../../../abp/http/direct-request';
import { openEnvelope } from '../../../abp/http/envelope';
import { AppConsts } from '../../share/app-consts';
import { AppHelper } from '../../share/helpers/app-helper';
import { LeftBehind } from './left-behind';
import { UserTraces } from './user-traces';

/** How long the platform's word that a session holds stands, in milliseconds: a page asks several things at once. */
const validity = 20_000;

/**
 * Only the platform's session decides whether the user must sign in anew. Other servers, such as the hub, may refuse a token that
 * is as good as ever.
 */
@Injectable({ providedIn: 'root' })
export class SessionCheck {
  private readonly credentials = inject(Credentials);
  private readonly leftBehind = inject(LeftBehind);
  private readonly traces = inject(UserTraces);
  /** What the platform is being asked, or has been lately. */
  private asked?: { token: string; answer: Promise<void> };
  /** Whether a session may be over. Then a refusal is none of what was asked for. */
  isInDoubt = false;

  /** For a token that some server has refused: starts the app anew if its session is over. Done when that is known. */
  readonly refused = async (token: string | null | undefined): Promise<void> => {
    // A late refusal of an older token says nothing about the one in force.
    if (!token || token !== this.credentials.accessToken) return;
    if (token !== this.asked?.token) this.asked = { token, answer: this.check(token) };
    await this.asked.answer;
  };

  private async check(token: string): Promise<void> {
    const forget = () => void (this.asked?.token === token && (this.asked = undefined));
    this.isInDoubt = true;
    try {
      if (await this.holds(token)) setTimeout(forget, validity);
      else if (token === this.credentials.accessToken) return await this.end(token);
    } catch (failure) {
      console.warn('Whether the session holds is asked again after the next refusal.', failure);
      forget();
    }
    this.isInDoubt = false;
  }

  private async end(token: string): Promise<void> {
    if (this.traces.isLeaving()) await this.traces.remove();
    else {
      // The start would ask with it again, and other servers may still take it there.
      this.credentials.expire(token);
      this.leftBehind.write();
    }
    AppHelper.reload();
  }

  /** Past the API clients, whose refusals lead here. */
  private async holds(token: string): Promise<boolean> {
    const reply = await directReply(`${AppConsts.remoteServiceBaseUrl}/api/services/mobile/Session/GetCurrentLoginInformations`, {
      headers: { Authorization: `Bearer ${token}`, 'Abp.TenantId': String(this.credentials.tenantId) },
    });
    if (reply.status === 401) return false;
    const session = openEnvelope(reply).data as { user?: unknown } | null;
    if (!session) throw new Error('The platform said nothing of the session.');
    return Boolean(session.user);
  }
}
