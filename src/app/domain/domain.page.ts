import { Component, inject, OnDestroy, signal, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { defer, firstValueFrom, retry, Subscription, timeout } from 'rxjs';
import { environment } from '../../environments/environment';
import { directRequest, uncached } from '../../abp/http/direct-request';
import { LocalStorageUtilsService } from '../../abp/storage/local-storage-utils.service';
import { StorageKeys } from '../../abp/storage/storage-keys';
import { DomainService } from '../core/domain/domain.service';
import { LoadingService } from '../core/loading/loading.service';
import { AppComponentBase } from '../share/app-component-base';
import { AppConsts } from '../share/app-consts';
import { AppVersionComponent } from '../share/app-version/app-version.component';
import { busyGuard } from '../share/calls/busy';
import { failureText } from '../share/calls/failure-text';
import { EntryFormDirective } from '../share/entry/entry-form.directive';
import { SubmitButtonComponent } from '../share/entry/submit-button.component';
import { TextFieldComponent } from '../share/entry/text-field.component';
import { AppHelper } from '../share/helpers/app-helper';
import { DomainHistory } from './domain-history';
import { PrivacyAgreementService } from './privacy-agreement.service';
import { getTenantNameByUrlSegment, withTenantName } from './tenant-name';

/** How long a domain may take to prove itself, in milliseconds: an address without a machine would hold the page for minutes. */
const patience = 15_000;

/** Where the user names his tenant. Until he has accepted the privacy agreement it shows nothing. */
@Component({
  selector: 'page-domain',
  imports: [AppVersionComponent, EntryFormDirective, IonContent, SubmitButtonComponent, TextFieldComponent],
  templateUrl: './domain.page.html',
  styleUrl: './domain.page.scss',
})
export class DomainPage extends AppComponentBase implements OnDestroy {
  private readonly domains = inject(DomainService);
  private readonly history = inject(DomainHistory);
  private readonly privacy = inject(PrivacyAgreementService);
  private readonly loading = inject(LoadingService);
  private readonly storage = inject(LocalStorageUtilsService);
  private readonly nav = inject(NavController);
  private readonly field = viewChild(TextFieldComponent);
  private entry?: Subscription;

  protected readonly scheme = environment.enableHttps ? 'https://' : 'http://';
  protected readonly canEnterApp = signal(false);
  protected readonly domainUrl = signal('');
  protected readonly domainUrls = this.history.domains;
  protected readonly isFilter = signal(false);
  protected readonly searchDomainUrls = signal<string[]>([]);
  protected readonly checking = busyGuard();

  ionViewWillEnter(): void {
    this.initDomainInfo();
  }

  ionViewWillLeave(): void {
    this.entry?.unsubscribe();
  }

  ngOnDestroy(): void {
    this.entry?.unsubscribe();
  }

  /** The default domain's platform knows the agreements, so nothing goes on without it. */
  private initDomainInfo(): void {
    this.entry?.unsubscribe();
    this.entry = defer(() => this.domains.getDomainInfo(AppConsts.DefaultDomainName))
      .pipe(retry({ delay: 500 }))
      .subscribe(info => void this.privacy.showPrivacy(info.remoteServiceBaseUrl!, () => this.enter()));
  }

  private enter(): void {
    this.domainUrl.set('');
    this.canEnterApp.set(true);
    if (!AppConsts.IsMultiTenants) void this.enterDefaultDomain();
  }

  private async enterDefaultDomain(): Promise<void> {
    this.storage.setCookieValue(StorageKeys.typedDomain, AppConsts.DefaultDomainName);
    if (!(await this.nav.navigateForward('/login'))) return;
    // Until it has passed there is nothing to sign in to.
    defer(() => this.doNextCore(AppConsts.DefaultDomainName))
      .pipe(retry({ delay: 5000 }))
      .subscribe();
  }

  protected next(): void {
    this.isFilter.set(false);
    this.checking(() => this.doNext(this.domainUrl()));
  }

  private async doNext(domain: string): Promise<void> {
    this.loading.showLoading();
    const hasNetwork = await AppHelper.hasNetwork();
    this.loading.dismissLoading();
    if (!hasNetwork) return AppHelper.showToastTip(this.l('BadConnection'));
    try {
      await this.doNextCore(domain);
    } catch (failure) {
      const { cause } = failure as Error;
      // Where the tenant's own server has said why, both belong in one place: a tip would cover it.
      const words = this.l('Domain.InCorrect');
      const telling = cause ? AppHelper.showAlartTip(words, failureText(cause), this.l('Confirm')) : AppHelper.showToastTip(words);
      void telling.then(() => this.field()?.focus());
      return;
    }
    // The page is about to go; until then no press may start another check.
    await new Promise<never>(() => undefined);
  }

  /** Nothing is stored before the domain has passed: a refused one must not replace the one in use. */
  private async doNextCore(domain: string): Promise<void> {
    const info = await firstValueFrom(defer(() => this.checkDomain(domain)).pipe(timeout(patience)));
    this.domains.setDomainCore({ ...info, domain });
    this.history.add(domain);
    AppHelper.reload();
  }

  private async checkDomain(domain: string) {
    const info = await this.domains.getDomainInfo(domain);
    if (!(await this.checkTenant(domain, info.remoteServiceBaseUrl!))) throw new Error('There is no such tenant.');
    return info;
  }

  private async checkTenant(domain: string, remoteServiceServerUrlTemplate: string): Promise<boolean> {
    if (!remoteServiceServerUrlTemplate.includes('{')) return true;
    const name = getTenantNameByUrlSegment(domain, remoteServiceServerUrlTemplate);
    if (!name) return false;
    const server = withTenantName(remoteServiceServerUrlTemplate, name);
    const url = `${server}/api/services/mobile/Tenant/IsTenantOrHostNameValid`;
    try {
      return Boolean(await directRequest(url, { method: 'POST', headers: uncached, body: JSON.stringify({ name }) }));
    } catch (cause) {
      throw new Error('The tenant could not be checked.', { cause });
    }
  }

  protected getCurrentItems(text: string): void {
    this.isFilter.set(text !== '');
    const wanted = text.toLowerCase();
    if (!text) this.searchDomainUrls.set(this.domainUrls);
    // Blanks alone search for nothing.
    else if (text.trim()) this.searchDomainUrls.set(this.domainUrls.filter(domain => domain.toLowerCase().includes(wanted)));
  }

  protected getHistoryDomainUrls(): void {
    this.searchDomainUrls.set(this.domainUrls);
    this.isFilter.update(open => !open);
  }

  protected selectDomainUrl(domain: string): void {
    this.domainUrl.set(domain);
    this.isFilter.set(false);
  }

  protected clear(): void {
    this.selectDomainUrl('');
    this.field()?.focus();
  }
}
