import { DOCUMENT, inject, Injectable, Injector } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { Credentials } from '../../../abp/auth/credentials';
import { clock } from '../../../abp/clock/clock';
import { directReply } from '../../../abp/http/direct-request';
import { openEnvelope } from '../../../abp/http/envelope';
import { LostConnection } from '../../../abp/http/lost-connection';
import { LocalStorageUtilsService } from '../../../abp/storage/local-storage-utils.service';
import { StorageKeys } from '../../../abp/storage/storage-keys';
import { UserConfiguration, UserConfigurationDocument } from '../../../abp/user-configuration/user-configuration';
import { AppComponentBase } from '../../share/app-component-base';
import { AppConsts } from '../../share/app-consts';
import { AppHelper } from '../../share/helpers/app-helper';
import { lastView } from '../../share/last-view';
import { DomainService } from '../domain/domain.service';
import { JpushService } from '../jpush/j-push-service';
import { onAndroid } from '../phone/phone';
import { PhoneBridge } from '../phone/phone-bridge';
import { AppSessionService } from '../session/app-session.service';
import { showAppView } from './app-view';
import { DictionaryCodes } from './dictionary-codes';
import { beginAttempt, pageChosen, startNotice } from './start-attempt';

const offline = new LostConnection('The phone has no connection.');
const noTenant = new Error('The domain names no tenant.');

/** What the user reads of a failed start. Any other failure is the platform's. */
const notices = new Map<unknown, string>([
  [offline, 'BadConnection'],
  [noTenant, 'Domain.InCorrect'],
]);

/** Milliseconds from a failed start to the next. Where only the platform can help, the pauses grow, so that it can recover. */
const pause = 5000;
const longestPause = 60_000;

/** The whole way to the first page, from the app's start or from a sign-in. */
@Injectable({ providedIn: 'root' })
export class CommonService extends AppComponentBase {
  private static pushTimer?: ReturnType<typeof setTimeout>;

  private readonly storage = inject(LocalStorageUtilsService);
  private readonly credentials = inject(Credentials);
  private readonly domains = inject(DomainService);
  private readonly configuration = inject(UserConfiguration);
  private readonly session = inject(AppSessionService);
  private readonly dictionaryCodes = inject(DictionaryCodes);
  private readonly jpush = inject(JpushService);
  private readonly bridge = inject(PhoneBridge);
  private readonly injector = inject(Injector);
  private readonly router = inject(Router);
  private readonly nav = inject(NavController);
  private readonly document = inject(DOCUMENT);
  private updateCheck?: Promise<void>;

  /** The app's start, and each further one after `failed` ones. */
  async run(failed = 0): Promise<void> {
    const isOvertaken = beginAttempt();
    void showAppView();
    const hasAgreed = this.storage.getCookieValue(StorageKeys.privacyAgreed) === 'true';
    if (!hasAgreed || (AppConsts.IsMultiTenants && !this.domains.hasDomain)) {
      this.credentials.forget();
      return this.open('/domain');
    }
    // A local address names no tenant. Whoever signs in before the platform has answered needs one, too.
    if (this.domains.isLocalhost) this.credentials.tenantId = 1;
    const isLeft = () => isOvertaken() || this.isOccupied();
    try {
      if (!AppConsts.IsMultiTenants && (failed || !this.domains.hasDomain) && (await this.hasDomainMoved())) return AppHelper.reload();
      if (!(await AppHelper.hasNetwork())) throw offline;
      this.updateCheck ??= this.checkAppUpdate().catch(failure => console.error(failure));
      this.dictionaryCodes.getDictionaryCode().catch(failure => console.warn(failure));
      await this.enter(isLeft, this.l('Account.SessionEnded'));
    } catch (failure) {
      if (isLeft()) pageChosen.set(true);
      else await this.showFailure(failure, isLeft, failed);
    }
  }

  /** Goes on after a sign-in, whose token is stored by now. */
  async setUserConfiguration(): Promise<void> {
    const isOvertaken = beginAttempt();
    try {
      await this.enter(isOvertaken, this.l('UnexpectedError'));
    } catch (failure) {
      if (isOvertaken()) return;
      this.credentials.forget();
      await this.showFailure(failure, () => isOvertaken() || this.isOccupied());
    }
  }

  /**
   * From the platform's word on who the user is to his first page; `refusal` is for whom it doesn't know by his token. Whoever has
   * gone another way meanwhile still gets what the pages before sign-in show of the tenant.
   */
  private async enter(isLeft: () => boolean, refusal: string): Promise<void> {
    const document = await this.getUserConfiguration();
    if (!isLeft()) this.configure(document);
    await this.session.init();
    if (!this.session.tenant) throw noTenant;
    void this.bridge.load();
    if (isLeft()) return pageChosen.set(true);
    if (this.session.user) return this.showLanding(isLeft);
    const hadToken = this.credentials.accessToken !== null;
    this.credentials.forget();
    await this.open('/login', hadToken ? refusal : '');
  }

  /** The one place that decides what a failed start shows, and whether it is tried again. */
  private async showFailure(failure: unknown, isLeft: () => boolean, failed = 0): Promise<void> {
    // The user reads less than whoever has set up a build must know, such as that its domain names no tenant.
    console.warn('The start has failed.', failure);
    void this.jpush.deleteAlias(this.session.userId, this.session.tenantId);
    const { IsMultiTenants } = AppConsts;
    const notice = this.l(notices.get(failure) ?? 'ServerException');
    await this.open(IsMultiTenants || !this.domains.hasDomain ? '/domain' : '/login', notice);
    // A tenant who can't be served now may be left for another one, where there are others.
    if (IsMultiTenants && !(failure instanceof LostConnection)) return;
    const wait = IsMultiTenants ? pause : Math.min(pause * 2 ** failed, longestPause);
    setTimeout(() => void (isLeft() || this.run(failed + 1)), wait);
  }

  /** Whether somebody has gone on from the first page, say to sign up, or has begun to type there. No start leads him elsewhere. */
  private isOccupied(): boolean {
    const fields = [...this.document.querySelectorAll<HTMLInputElement>('input:not([type=checkbox], [type=hidden])')];
    return /^\/(login\/|reset-password)/.test(this.router.url) || fields.some(field => field.value !== '');
  }

  /** For builds that know one domain only: whether its addresses are others than those in force. */
  private async hasDomainMoved(): Promise<boolean> {
    const { DomainEntry } = await import('../domain/domain-entry');
    try {
      return await this.injector.get(DomainEntry).enter(AppConsts.DefaultDomainName);
    } catch (failure) {
      if (!this.domains.hasDomain) throw failure;
      return false;
    }
  }

  private async checkAppUpdate(): Promise<void> {
    const url = AppConsts.androidAppUpdateUrl;
    if (!url || !onAndroid()) return;
    const { AppUpdate } = await import('../phone/app-update');
    await this.injector.get(AppUpdate).check(url);
  }

  private async getUserConfiguration(): Promise<UserConfigurationDocument> {
    const { accessToken, tenantId } = this.credentials;
    const culture = this.storage.getCookieValue(StorageKeys.culture);
    const reply = await directReply(`${AppConsts.remoteServiceBaseUrl}/UserConfiguration/GetAll`, {
      headers: {
        ...(accessToken && { Authorization: `Bearer ${accessToken}` }),
        'Abp.TenantId': String(tenantId),
        ...(culture && { 'Accept-Language': culture }),
      },
      signal: AbortSignal.timeout(AppConsts.timeout),
    });
    if (reply.status === 401 && accessToken) {
      this.credentials.expire(accessToken);
      return this.getUserConfiguration();
    }
    const document = openEnvelope(reply).data;
    if (!document || typeof document !== 'object') throw new Error('The platform sent no user configuration.');
    return document;
  }

  private configure(document: UserConfigurationDocument): void {
    this.configuration.merge(document);
    // Only the platform's UTC clock knows users in several zones; with any other, times are the phone's.
    if (document.clock?.provider === 'utcClockProvider') {
      clock.set({ zone: this.configuration.document.timing?.timeZoneInfo?.iana?.timeZoneId });
    }
  }

  private async showLanding(isLeft: () => boolean): Promise<void> {
    void this.loadPhoneBridge();
    // Without the hub the pages still work, only nothing moves by itself.
    await this.startHub().catch(failure => console.error(failure));
    if (isLeft()) pageChosen.set(true);
    else await this.open(lastView(this.storage));
  }

  /** Live data is loaded with the first user, and its line comes up behind the page. */
  private async startHub(): Promise<void> {
    const { VirtualDeviceSignalRService } = await import('../../share/virtual-device/virtual-device-signalr.service');
    this.injector.get(VirtualDeviceSignalRService).init();
  }

  private async open(path: string, notice = ''): Promise<void> {
    startNotice.set(notice);
    await this.nav.navigateRoot(path, { animated: false, replaceUrl: true });
    pageChosen.set(true);
  }

  private async reportPhone(): Promise<void> {
    const { PhoneReport } = await import('./phone-report');
    await this.injector.get(PhoneReport).sendDeviceInfo();
  }

  /** Push waits until the app has settled; then the platform learns how to reach the user and on which phone. */
  private async loadPhoneBridge(): Promise<void> {
    await this.bridge.load();
    clearTimeout(CommonService.pushTimer);
    CommonService.pushTimer = setTimeout(() => {
      void this.jpush.initJPush();
      CommonService.pushTimer = setTimeout(() => {
        void this.jpush.setAlias(this.session.userId, this.session.tenantId);
        this.reportPhone().catch(failure => console.warn('The phone could not be reported.', failure));
      }, 8000);
    }, 5000);
  }
}
