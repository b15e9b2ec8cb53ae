import { inject, Injectable, Injector } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { Credentials } from '../../../abp/auth/credentials';
import { directRequest } from '../../../abp/http/direct-request';
import { unexpectedErrorMessage } from '../../../abp/http/envelope';
import { LocalStorageUtilsService } from '../../../abp/storage/local-storage-utils.service';
import { StorageKeys } from '../../../abp/storage/storage-keys';
import { UserConfiguration, UserConfigurationDocument } from '../../../abp/user-configuration/user-configuration';
import { AppComponentBase } from '../../share/app-component-base';
import { AppConsts } from '../../share/app-consts';
import { setDefaultTimeZone } from '../../share/dates';
import { AppHelper } from '../../share/helpers/app-helper';
import { JpushService } from '../jpush/j-push-service';
import { PhoneBridge } from '../phone/phone-bridge';
import { AppSessionService } from '../session/app-session.service';
import { showAppView } from './app-view';
import { PhoneReport } from './phone-report';
import { beginAttempt, pageChosen } from './start-attempt';

/** From the platform's word on who the user is to the page that he sees first. */
@Injectable({ providedIn: 'root' })
export class CommonService extends AppComponentBase {
  private static pushTimer?: ReturnType<typeof setTimeout>;

  private readonly storage = inject(LocalStorageUtilsService);
  private readonly credentials = inject(Credentials);
  private readonly configuration = inject(UserConfiguration);
  private readonly session = inject(AppSessionService);
  private readonly jpush = inject(JpushService);
  private readonly bridge = inject(PhoneBridge);
  private readonly phoneReport = inject(PhoneReport);
  private readonly injector = inject(Injector);
  private readonly router = inject(Router);
  private readonly nav = inject(NavController);

  /** `callback` is where it goes on when the platform doesn't answer or knows no tenant. */
  async setUserConfiguration(callback: () => void, isOvertaken = beginAttempt()): Promise<void> {
    let document: UserConfigurationDocument;
    try {
      document = await this.getUserConfiguration();
    } catch {
      if (isOvertaken()) return;
      void AppHelper.showToastTip(this.l('ServerException'));
      callback();
      return;
    }
    if (isOvertaken()) return;
    this.configuration.merge(document);
    // Only the platform's UTC clock knows users in several zones; with any other, times are the phone's.
    if (document.clock?.provider === 'utcClockProvider') {
      setDefaultTimeZone(this.configuration.document.timing?.timeZoneInfo?.iana?.timeZoneId);
    }
    await this.initSession(callback, isOvertaken);
  }

  private async getUserConfiguration(): Promise<UserConfigurationDocument> {
    const { accessToken, tenantId } = this.credentials;
    const culture = this.storage.getCookieValue(StorageKeys.culture);
    const document = await directRequest(`${AppConsts.remoteServiceBaseUrl}/UserConfiguration/GetAll`, {
      headers: {
        ...(accessToken && { Authorization: `Bearer ${accessToken}` }),
        'Abp.TenantId': String(tenantId),
        ...(culture && { 'Accept-Language': culture }),
      },
      signal: AbortSignal.timeout(AppConsts.timeout),
    });
    if (!document || typeof document !== 'object') throw new Error('The platform sent no user configuration.');
    return document;
  }

  private async initSession(callback: () => void, isOvertaken: () => boolean): Promise<void> {
    const isLoaded = await this.session.init().catch(() => false);
    if (isOvertaken()) return;
    if (!isLoaded || !this.session.tenant) callback();
    else if (!this.session.user) await this.showSignIn();
    else await this.showLanding(isOvertaken);
  }

  private async showSignIn(): Promise<void> {
    this.credentials.forget();
    void showAppView();
    void this.bridge.load();
    // After the start, only somebody who has just signed in comes here: his token names nobody.
    if (pageChosen()) void AppHelper.showToastTip(unexpectedErrorMessage);
    // Whoever has gone on from there already, say to sign up or to a demanded new password, stays where he is.
    else if (/^\/(login\/|reset-password)/.test(this.router.url)) return pageChosen.set(true);
    await this.open('/login');
  }

  private async showLanding(isOvertaken: () => boolean): Promise<void> {
    void this.loadPhoneBridge();
    // Without the hub the pages still work, only nothing moves by itself.
    await this.startHub().catch(failure => console.error(failure));
    if (isOvertaken()) return;
    void showAppView();
    await this.open(this.storage.getCookieValue(StorageKeys.lastView) || AppConsts.defaultPath);
  }

  /** Live data is loaded with the first user, and its line comes up behind the page. */
  private async startHub(): Promise<void> {
    const { VirtualDeviceSignalRService } = await import('../../share/virtual-device/virtual-device-signalr.service');
    this.injector.get(VirtualDeviceSignalRService).init();
  }

  private async open(path: string): Promise<void> {
    await this.nav.navigateRoot(path, { animated: false, replaceUrl: true });
    pageChosen.set(true);
  }

  /** Push waits until the app has settled; then the platform learns how to reach the user and on which phone. */
  private async loadPhoneBridge(): Promise<void> {
    await this.bridge.load();
    clearTimeout(CommonService.pushTimer);
    CommonService.pushTimer = setTimeout(() => {
      void this.jpush.initJPush();
      CommonService.pushTimer = setTimeout(() => {
        void this.jpush.setAlias(this.session.userId, this.session.tenantId);
        this.phoneReport.sendDeviceInfo().catch(failure => console.warn('The phone could not be reported.', failure));
      }, 8000);
    }, 5000);
  }
}
