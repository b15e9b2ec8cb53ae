/*
 * Fetches the user's configuration with the token, tenant and culture at hand, and puts it in
 * force in a second, separate step. getUserConfiguration returns the document without applying it;
 * configure merges it into the shared UserConfiguration and may then set the clock.
 */
import { inject, Injectable } from '@angular/core';
import { Credentials } from '../../../abp/auth/credentials';
import { clock } from '../../../abp/clock/clock';
import { directReply } from '../../../abp/http/direct-request';
import { openEnvelope } from '../../../abp/http/envelope';
import { LocalStorageUtilsService } from '../../../abp/storage/local-storage-utils.service';
import { StorageKeys } from '../../../abp/storage/storage-keys';
import { UserConfiguration, UserConfigurationDocument } from '../../../abp/user-configuration/user-configuration';
import { AppConsts } from '../../share/app-consts';

/** Has the platform say what the user may do, and puts that in force. */
@Injectable({ providedIn: 'root' })
export class ConfigurationLoader {
  private readonly storage = inject(LocalStorageUtilsService);
  private readonly credentials = inject(Credentials);
  private readonly configuration = inject(UserConfiguration);

  async getUserConfiguration(patience: number): Promise<UserConfigurationDocument> {
    const { accessToken, tenantId } = this.credentials;
    const culture = this.storage.getCookieValue(StorageKeys.culture);
    // Without a token or a culture the header is left out altogether; the tenant's is sent in
    // either case.
    const headers = {
      ...(accessToken && { Authorization: `Bearer ${accessToken}` }),
      'Abp.TenantId': String(tenantId),
      ...(culture && { 'Accept-Language': culture }),
    };
    const reply = await directReply(`${AppConsts.remoteServiceBaseUrl}/UserConfiguration/GetAll`, { headers }, patience);
    // A refused token is expired and the request made again with credentials read afresh, and with
    // the full patience once more. A 401 to a request without a token isn't repeated but goes on
    // to openEnvelope.
    if (reply.status === 401 && accessToken) {
      this.credentials.expire(accessToken);
      return this.getUserConfiguration(patience);
    }
    const document = openEnvelope(reply).data;
    if (!document || typeof document !== 'object') throw new Error('The platform sent no user configuration.');
    return document;
  }

  configure(document: UserConfigurationDocument): void {
    // Must come before the clock is set: the zone is read from the merged configuration, not from
    // the document passed in.
    this.configuration.merge(document);
    // Only the platform's UTC clock knows users in several zones; with any other, times are the phone's.
    if (document.clock?.provider === 'utcClockProvider') {
      clock.set({ zone: this.configuration.document.timing?.timeZoneInfo?.iana?.timeZoneId });
    }
  }
}
