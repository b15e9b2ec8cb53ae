/*
 * Goes through what a start needs first: a connection, a look for an update, the dictionary codes
 * and, at a local address, a tenant. Only the connection is waited for, since without one there is
 * nothing to ask. A later attempt may overtake this one during that wait, which then ends it
 * silently.
 */
import { inject, Injectable, Injector } from '@angular/core';
import { Credentials } from '../abp/auth/credentials';
import { CommonService } from './core/common/common.service';
import { DictionaryCodes } from './core/common/dictionary-codes';
import { beginAttempt } from './core/common/start-attempt';
import { DomainService } from './core/domain/domain.service';
import { onAndroid } from './core/phone/phone';
import { AppComponentBase } from './share/app-component-base';
import { AppConsts } from './share/app-consts';
import { AppHelper } from './share/helpers/app-helper';

/** What is looked at before the platform is asked who the user is. */
@Injectable({ providedIn: 'root' })
export class AppPreBootstrap extends AppComponentBase {
  private readonly credentials = inject(Credentials);
  private readonly domains = inject(DomainService);
  private readonly common = inject(CommonService);
  private readonly injector = inject(Injector);
  private readonly dictionaryCodes = inject(DictionaryCodes);

  /** `callback` is where it goes on when there is no connection or no platform. */
  async run(callback: () => void): Promise<void> {
    // Taken before the first wait, so that an attempt begun during it is noticed.
    const isOvertaken = beginAttempt();
    const hasNetwork = await AppHelper.hasNetwork();
    // Comes before the tip and the callback: an overtaken run must neither show a message nor lead
    // anywhere.
    if (isOvertaken()) return;
    if (!hasNetwork) {
      void AppHelper.showToastTip(this.l('BadConnection'));
      callback();
      return;
    }
    // Neither this nor the dictionary codes are awaited. If they fail, that is logged and the
    // start goes on.
    this.checkAppUpdate().catch(failure => console.error(failure));
    this.dictionaryCodes.getDictionaryCode().catch(failure => console.warn(failure));
    // A local address names no tenant.
    if (this.domains.isLocalhost) this.credentials.tenantId = 1;
    await this.common.setUserConfiguration(callback, isOvertaken);
  }

  /**
   * Does nothing without an address or off Android, so the update code is loaded only where it can
   * be used. The injector is asked because the class is known only after the import.
   */
  private async checkAppUpdate(): Promise<void> {
    const url = AppConsts.androidAppUpdateUrl;
    if (!url || !onAndroid()) return;
    const { AppUpdate } = await import('./core/phone/app-update');
    await this.injector.get(AppUpdate).check(url);
  }
}
