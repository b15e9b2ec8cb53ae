/*
 * Fetches the dictionary codes for the tenant in the credentials and keeps the promise rather than
 * the result, so that callers who come while the request is under way share it.
 */
import { inject, Injectable } from '@angular/core';
import { Credentials } from '../../../abp/auth/credentials';
import { directRequest, uncached } from '../../../abp/http/direct-request';
import { AppConsts } from '../../share/app-consts';
import type { DictionaryCode } from '../service-proxies/platform/data-dictionary.service-proxy';

/** Under which codes the platform keeps its lists of choices. */
@Injectable({ providedIn: 'root' })
export class DictionaryCodes {
  private readonly credentials = inject(Credentials);
  private asked?: Promise<DictionaryCode>;

  /** Asked for once; again when the last try failed. */
  getDictionaryCode(): Promise<DictionaryCode> {
    // The failure is thrown on after the field is cleared: those who wait on this request see it,
    // while the next call finds nothing kept and asks anew.
    return (this.asked ??= this.ask().catch(failure => {
      this.asked = undefined;
      throw failure;
    }));
  }

  private async ask(): Promise<DictionaryCode> {
    const url = `${AppConsts.remoteServiceBaseUrl}/api/services/mobile/DataDictionary/GetDictionaryCodeObject`;
    const headers = { ...uncached, 'Abp.TenantId': String(this.credentials.tenantId) };
    return (await directRequest(url, { headers })) as DictionaryCode;
  }
}
