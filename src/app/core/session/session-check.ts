import { inject, Injectable } from '@angular/core';
import { Credentials } from '../../../abp/auth/credentials';
import { directReply } from '../../../abp/http/direct-request';
import { openEnvelope } from '../../../abp/http/envelope';
import { AppConsts } from '../../share/app-consts';
import { AppHelper } from '../../share/helpers/app-helper';
import { LeftBehind } from './left-behind';

/** How long the platform's word that a session holds stands, in milliseconds: a page asks several things at once. */
const validity = 20_000;

/**
 * Only the platform's session decides whether the user must sign in anew. Other servers, such as the hub, may refuse a token that
 * is as good as ever.
 */
@Injectable({ providedIn: 'root' })
export class SessionCheck {
  private readonly credentials = inject(Credentials);
  private readonly left = inject(LeftBehind);
  /** The token that the platform is being asked about, or has been lately. */
  private asked?: string;

  /** For a token that some server has refused: starts the app anew if its session is over. */
  readonly refused = async (token: string | null | undefined): Promise<void> => {
    // A late refusal of an older token says nothing about the one in force.
    if (!token || token !== this.credentials.accessToken || token === this.asked) return;
    this.asked = token;
    const forget = () => void (this.asked === token && (this.asked = undefined));
    try {
      if (await this.holds(token)) setTimeout(forget, validity);
      else if (token === this.credentials.accessToken) {
        // The start would ask with it again, and other servers may still take it there.
        this.credentials.expire(token);
        this.left.write();
        AppHelper.reload();
      }
    } catch (failure) {
      console.warn('Whether the session holds is asked again after the next refusal.', failure);
      forget();
    }
  };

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
