import { inject, Injectable, Injector } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { filter, firstValueFrom, from, Observable, timeout } from 'rxjs';
import { Credentials } from '../../../abp/auth/credentials';
import { LocalStorageUtilsService } from '../../../abp/storage/local-storage-utils.service';
import { StorageKeys } from '../../../abp/storage/storage-keys';
import { AppComponentBase } from '../../share/app-component-base';
import { AppConsts } from '../../share/app-consts';
import { enteredText } from '../../share/entry/entered-text';
import { AppHelper } from '../../share/helpers/app-helper';
import { lastView } from '../../share/last-view';
import { DomainService } from '../domain/domain.service';
import { onAndroid } from '../phone/phone';
import { PhoneBridge } from '../phone/phone-bridge';
import { AppSessionService } from '../session/app-session.service';
import { UserTraces } from '../session/user-traces';
import { showAppView } from './app-view';
import { ConfigurationLoader } from './configuration-loader';
import { DictionaryCodes } from './dictionary-codes';
import { hurry, keepTrying } from './keep-trying';
import { LaterSteps } from './later-steps';
import { beginAttempt, pageChosen, setNotice } from './start-attempt';

/** Opens the page that the platform's answer leads to. */
export type LeadOn = () => unknown;

const noTenant = new Error('The domain names no tenant.');

/** How long the platform may take for an answer, in milliseconds. */
const patience = 30_000;

/** The whole way to the first page, from the app's start or from a sign-in. */
@Injectable({ providedIn: 'root' })
export class CommonService extends AppComponentBase {
  private readonly storage = inject(LocalStorageUtilsService);
  private readonly credentials = inject(Credentials);
  private readonly domains = inject(DomainService);
  private readonly configurations = inject(ConfigurationLoader);
  private readonly session = inject(AppSessionService);
  private readonly traces = inject(UserTraces);
  private readonly dictionaryCodes = inject(DictionaryCodes);
  private readonly bridge = inject(PhoneBridge);
  private readonly laterSteps = inject(LaterSteps);
  private readonly injector = inject(Injector);
  private readonly router = inject(Router);
  private readonly nav = inject(NavController);
  private isUpdateChecked = false;
  /** Whether a start is under way that hasn't led on yet. */
  private isStarting = () => false;

  /** The app's start. It tries until it may lead on, unless somebody signs in or names another domain meanwhile. */
  async run(): Promise<void> {
    const isOver = beginAttempt();
    void showAppView();
    // The phone may be somebody else's by now. The platform isn't told: it could end a session that the leaver has begun since.
    if (this.traces.isLeaving()) void this.traces.remove();
    const hasAgreed = this.storage.getCookieValue(StorageKeys.privacyAgreed) === 'true';
    if (!hasAgreed || (AppConsts.IsMultiTenants && !this.domains.hasDomain)) {
      this.credentials.forget();
      return this.open('/domain');
    }
    // A local address names no tenant. Whoever signs in before the platform has answered needs one, too.
    if (this.domains.isLocalhost) this.credentials.tenantId = 1;
    let hasLedOn = false;
    this.isStarting = () => !hasLedOn && !isOver();
    const leadOn = await keepTrying({
      ask: async failed => {
        if (!AppConsts.IsMultiTenants && (failed || !this.domains.hasDomain)) {
          const following = this.followDomain(AppConsts.DefaultDomainName);
          // Until it has addresses, there is nobody else to ask.
          if (!this.domains.hasDomain) await following;
        }
        void this.checkAppUpdate();
        this.dictionaryCodes.getDictionaryCode().catch(failure => console.warn(failure));
        // Whoever waits at the splash screen hears soon that something is amiss. From then on, a slow line gets its time.
        return this.ask(Math.min(AppConsts.timeout * 2 ** failed, patience), isOver, 'Account.SessionEnded');
      },
      tell: (failure, words) => (failure === noTenant ? this.openDomain('Domain.InCorrect') : this.openFailed(words)),
      isOccupied: () => this.isOccupied(),
      isOver,
    });
    await leadOn?.();
    hasLedOn = true;
  }

  /** For a domain that is named while it is in force. Its start only has to go on, at once: a new one would begin with the least patience. */
  goOn(): void {
    setNotice('/domain', this.l('StillTrying'));
    if (!this.isStarting()) void this.run();
    // Until the field has been drawn empty, it would still hold the start back.
    else setTimeout(() => hurry.next());
    void this.followDomain(this.domains.domain);
  }

  /** How to go on after a sign-in, whose token is stored by now. It tries until it knows, for as long as somebody listens. */
  setUserConfiguration(): Observable<LeadOn> {
    return new Observable(listener => {
      const isOvertaken = beginAttempt();
      const isOver = () => listener.closed || isOvertaken();
      const answer = keepTrying<LeadOn>({
        ask: () =>
          this.ask(patience, isOver, 'UnexpectedError').catch(failure => {
            if (failure !== noTenant) throw failure;
            return () => {
              this.credentials.forget();
              return this.openDomain('Domain.InCorrect');
            };
          }),
        // The button that waits says so itself.
        tell: () => undefined,
        isOccupied: () => false,
        isOver,
      });
      from(answer).pipe(filter(Boolean)).subscribe(listener);
    });
  }

  /** Has the platform say who the user is. `refusal` is the key of the words for whom it doesn't know by his token. */
  private async ask(limit: number, isOver: () => boolean, refusal: string): Promise<LeadOn> {
    const document = await this.configurations.getUserConfiguration(limit);
    // Whoever has signed in meanwhile has rights of his own.
    if (!isOver()) this.configurations.configure(document);
    await firstValueFrom(from(this.session.init()).pipe(timeout(patience)));
    if (!this.session.tenant) throw noTenant;
    void this.bridge.load();
    if (this.session.user) return this.landing();
    void this.laterSteps.begin();
    return () => {
      const hadToken = this.credentials.accessToken !== null;
      this.credentials.forget();
      return this.open('/login', hadToken ? refusal : '');
    };
  }

  private async landing(): Promise<LeadOn> {
    // Live data is loaded with the first user. Without it the pages still work, only nothing moves by itself.
    const live = await import('../../share/virtual-device/virtual-device-signalr.service').catch(failure => console.error(failure));
    return () => {
      void this.laterSteps.begin();
      if (live) this.injector.get(live.VirtualDeviceSignalRService).init();
      return this.open(lastView(this.storage));
    };
  }

  /** Whoever isn't signed in can sign in whatever the start has met. So he stays at the form for it, unless he is about to name a domain. */
  private openFailed(notice: string): Promise<void> {
    const canSignIn = this.domains.hasDomain && !this.credentials.accessToken && this.router.url !== '/domain';
    return canSignIn ? this.open('/login', notice) : this.openDomain(notice);
  }

  /** Where another domain can be named, if there are others. */
  private openDomain(notice: string): Promise<void> {
    return this.open(AppConsts.IsMultiTenants || !this.domains.hasDomain ? '/domain' : '/login', notice);
  }

  private async open(path: string, notice = ''): Promise<void> {
    setNotice(path, notice && this.l(notice));
    await this.nav.navigateRoot(path, { animated: false, replaceUrl: true });
    pageChosen.set(true);
  }

  /** Whether somebody has gone on from the first page, say to sign up, or has begun to type there. No start leads him elsewhere. */
  private isOccupied(): boolean {
    return /^\/(login\/|reset-password)/.test(this.router.url) || enteredText() !== '';
  }

  /** Starts the app anew if the domain has other addresses by now, unless those in force have led on meanwhile. */
  private async followDomain(domain: string): Promise<void> {
    try {
      const { DomainEntry } = await import('../domain/domain-entry');
      const hasMoved = await this.injector.get(DomainEntry).enter(domain);
      if (!hasMoved || !this.isStarting()) return;
    } catch (failure) {
      if (!this.domains.hasDomain) throw failure;
      return;
    }
    // Also who is typing could only send it to where nobody answers any more.
    AppHelper.reload();
    await new Promise<never>(() => undefined);
  }

  /** Offers an update once. */
  private async checkAppUpdate(): Promise<void> {
    const url = AppConsts.androidAppUpdateUrl;
    if (!url || !onAndroid() || this.isUpdateChecked) return;
    this.isUpdateChecked = true;
    try {
      const { AppUpdate } = await import('../phone/app-update');
      await this.injector.get(AppUpdate).check(url);
    } catch (failure) {
      console.error(failure);
      this.isUpdateChecked = false;
    }
  }
}
