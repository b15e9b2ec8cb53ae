/*
 * Puts up the consent alert that stands before the domain entry, and stores a yes so that
 * `isAccepted` can spare the user the question later. `showPrivacy` has to run first: it sets the
 * address from which both agreement texts are fetched, and keeps the open alert, by which a late
 * answer can tell whether it is still wanted. Agreeing stores the answer, starts loading the phone
 * bridge and calls back; disagreeing exits the app if the bridge is loaded.
 */
import { DOCUMENT, inject, Injectable } from '@angular/core';
import { directRequest, uncached } from '../../abp/http/direct-request';
import { LocalStorageUtilsService } from '../../abp/storage/local-storage-utils.service';
import { StorageKeys } from '../../abp/storage/storage-keys';
import { withTenantName } from '../core/domain/tenant-name';
import { JpushService } from '../core/jpush/j-push-service';
import { LocalizationService } from '../core/localization/localization.service';
import { PhoneBridge } from '../core/phone/phone-bridge';
import type { PrivacyContentDto } from '../core/service-proxies/platform/notification.service-proxy';
import { AppComponentBase } from '../share/app-component-base';
import { AppConsts } from '../share/app-consts';
import { failureText } from '../share/calls/failure-text';
import { AppHelper } from '../share/helpers/app-helper';
import { createAlert } from '../share/overlays/overlays';
import { SafePipe } from '../share/utils/safe.pipe';

/** Asks once, before anything else, whether the user accepts how his data is handled. */
@Injectable()
export class PrivacyAgreementService extends AppComponentBase {
  private readonly storage = inject(LocalStorageUtilsService);
  private readonly bridge = inject(PhoneBridge);
  private readonly jpush = inject(JpushService);
  private readonly safeHtml = inject(SafePipe);
  private readonly document = inject(DOCUMENT);
  /**
   * `showPrivacy` sets it before it draws the links that fetch from it; the public detail methods
   * need that call first.
   */
  private remoteServiceUrl = '';
  /**
   * Its `isConnected` turns false once the alert has left the page, which is how `showAgreement`
   * knows that the user has decided.
   */
  private consent?: HTMLIonAlertElement;

  get isAccepted(): boolean {
    // Anything but the stored text 'true', a missing value too, counts as not yet agreed.
    return this.storage.getCookieValue(StorageKeys.privacyAgreed) === 'true';
  }

  /** `remoteUrl` is where the default domain's platform is, `callbak` what follows once the user has agreed. */
  async showPrivacy(remoteUrl: string, callbak: () => void): Promise<void> {
    // The first label of the default domain is handed on as the tenant name: of 'demo.example.com'
    // that would be 'demo'.
    this.remoteServiceUrl = withTenantName(remoteUrl, AppConsts.DefaultDomainName.split('.')[0]);

    // The answer is stored before anything else happens, and `callbak` doesn't wait for the bridge
    // to load.
    const agree = () => {
      this.storage.setCookieValue(StorageKeys.privacyAgreed, 'true');
      void this.loadPhoneBridge();
      callbak();
    };
    const alert = await createAlert({
      header: this.l('PrivacyAgreement.Tips'),
      cssClass: 'agreement consent',
      // Without an answer there is nothing behind it to see.
      backdropDismiss: false,
      buttons: [
        { text: this.l('PrivacyAgreement.Disagree'), role: 'cancel', handler: () => void this.leave() },
        { text: this.l('PrivacyAgreement.Agree'), handler: agree },
      ],
    });
    // Built as nodes instead of markup, since the two links carry click handlers and the texts go
    // in as plain text.
    const first = this.document.createElement('p');
    const second = this.document.createElement('p');
    first.append(this.l('PrivacyAgreement.BriefPrivacyContentFirst'));
    second.append(
      this.l('PrivacyAgreement.BriefPrivacyContentSecond'),
      ...this.link('PrivacyAgreement.Privacy', () => this.showPrivacyDetail()),
      this.l('PrivacyAgreement.And'),
      ...this.link('PrivacyAgreement.UserAgreement', () => this.showUserAggreementDetail()),
      this.l('PrivacyAgreement.BriefPrivacyContentThird'),
    );
    // Filled in before `present`, as the alert was created without a message and would otherwise
    // open empty.
    messageOf(alert).replaceChildren(first, second);
    this.consent = alert;
    await alert.present();
  }

  showPrivacyDetail(): Promise<void> {
    return this.showAgreement('GetPrivacyContent', this.l('PrivacyAgreement.Privacy'));
  }

  showUserAggreementDetail(): Promise<void> {
    return this.showAgreement('GetUserAgreementContent', this.l('PrivacyAgreement.UserAgreement'));
  }

  /**
   * Gives a list to be spread into `append`: in Chinese the title stands in 《》 without blanks,
   * otherwise in quotes with a blank on either side.
   */
  private link(key: string, open: () => Promise<void>): (Node | string)[] {
    const link = this.document.createElement('button');
    link.type = 'button';
    link.textContent = LocalizationService.isChineseCulture() ? `《${this.l(key)}》` : `"${this.l(key)}"`;
    link.onclick = async () => {
      // A second tap can't open the same agreement twice while it loads. `showAgreement` catches a
      // failed request itself, so the button comes back then too.
      link.disabled = true;
      await open();
      link.disabled = false;
    };
    return LocalizationService.isChineseCulture() ? [link] : [' ', link, ' '];
  }

  private async showAgreement(operation: string, header: string): Promise<void> {
    const isZh = LocalizationService.isChineseCulture();
    const url = `${this.remoteServiceUrl}/api/services/mobile/Notification/${operation}?isZh=${isZh}`;
    try {
      const agreement = (await directRequest(url, { headers: uncached })) as PrivacyContentDto | null;
      // Whoever has decided meanwhile is typing by now.
      if (!this.consent?.isConnected) return;
      const alert = await createAlert({
        header,
        cssClass: 'agreement',
        buttons: [{ text: this.l('PrivacyAgreement.Back'), role: 'cancel' }],
      });
      // The content is HTML and passes through `SafePipe` before it is set. A null reply or empty
      // content shows the failure text instead.
      const message = messageOf(alert);
      message.classList.add('server-text');
      if (agreement?.content) message.innerHTML = this.safeHtml.clean(agreement.content);
      else message.textContent = this.l('Configure.LoadFailed');
      await alert.present();
    } catch (failure) {
      if (this.consent?.isConnected) await AppHelper.showAlartTip(this.l('Tip'), failureText(failure), this.l('Confirm'));
    }
  }

  private async leave(): Promise<void> {
    if (!this.bridge.isLoaded) return;
    const { App } = await import('@capacitor/app');
    await App.exitApp();
  }

  /**
   * Push is set up five seconds after the bridge has loaded. If loading rejects, the timer is not
   * set.
   */
  private async loadPhoneBridge(): Promise<void> {
    await this.bridge.load();
    setTimeout(() => void this.jpush.initJPush(), 5000);
  }
}

/** The toolkit shows a message as plain text only; what stands here isn't touched by it again. */
function messageOf(alert: HTMLElement): HTMLElement {
  // Needs the alert's inner elements, so both callers wait for `createAlert` first.
  return alert.querySelector<HTMLElement>('.alert-message')!;
}
