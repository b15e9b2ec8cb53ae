import { Component, inject, OnDestroy, signal, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { defer, finalize, retry, Subscription, timer } from 'rxjs';
import { CommonService } from '../core/common/common.service';
import { dropNotice, noticeOn, setNotice } from '../core/common/start-attempt';
import { schemeOf } from '../core/domain/domain-addresses';
import { DomainEntry } from '../core/domain/domain-entry';
import { DomainHistory } from '../core/domain/domain-history';
import { DomainService } from '../core/domain/domain.service';
import { AppComponentBase } from '../share/app-component-base';
import { AppConsts } from '../share/app-consts';
import { AppVersionComponent } from '../share/app-version/app-version.component';
import { busyGuard } from '../share/calls/busy';
import { sayWhile } from '../share/calls/say-while';
import { EntryFormDirective } from '../share/entry/entry-form.directive';
import { SubmitButtonComponent } from '../share/entry/submit-button.component';
import { TextFieldComponent } from '../share/entry/text-field.component';
import { AppHelper } from '../share/helpers/app-helper';
import { domainFault } from './domain-fault';
import { PrivacyAgreementService } from './privacy-agreement.service';

/** Where the user names his tenant, once he has accepted the privacy agreement. In a build for one tenant it only asks for that. */
@Component({
  selector: 'page-domain',
  imports: [AppVersionComponent, EntryFormDirective, IonContent, SubmitButtonComponent, TextFieldComponent],
  templateUrl: './domain.page.html',
  styleUrl: './domain.page.scss',
})
export class DomainPage extends AppComponentBase implements OnDestroy {
  private readonly common = inject(CommonService);
  private readonly domains = inject(DomainService);
  private readonly domainEntry = inject(DomainEntry);
  private readonly history = inject(DomainHistory);
  private readonly privacy = inject(PrivacyAgreementService);
  private readonly field = viewChild(TextFieldComponent);
  private entry?: Subscription;

  protected readonly scheme = schemeOf();
  protected readonly notice = noticeOn('/domain');
  protected readonly canEnterApp = signal(false);
  protected readonly domainUrl = signal('');
  protected readonly domainUrls = this.history.domains;
  protected readonly isFilter = signal(false);
  protected readonly searchDomainUrls = signal<string[]>([]);
  protected readonly checking = busyGuard();
  private readonly isComing = signal(false);

  constructor() {
    super();
    sayWhile(this.isComing);
  }

  ionViewWillEnter(): void {
    this.initDomainInfo();
  }

  ionViewWillLeave(): void {
    this.entry?.unsubscribe();
  }

  ngOnDestroy(): void {
    this.entry?.unsubscribe();
  }

  private initDomainInfo(): void {
    this.entry?.unsubscribe();
    if (this.privacy.isAccepted) return this.canEnterApp.set(AppConsts.IsMultiTenants);
    // The default domain's platform knows the agreements, so nobody is asked without it.
    this.isComing.set(true);
    this.entry = defer(() => this.domains.getDomainInfo(AppConsts.DefaultDomainName))
      .pipe(
        retry({
          delay: () => {
            setNotice('/domain', this.l('BadConnection'));
            return timer(500);
          },
        }),
        finalize(() => this.isComing.set(false)),
      )
      .subscribe(info => {
        setNotice('/domain', '');
        void this.privacy.showPrivacy(info.remoteServiceBaseUrl!, () => this.enter());
      });
  }

  private enter(): void {
    if (AppConsts.IsMultiTenants) return this.canEnterApp.set(true);
    // Nothing else shows on this page until the start has led on.
    this.isComing.set(true);
    void this.common.run();
  }

  protected next(): void {
    this.isFilter.set(false);
    // The second of two quick presses comes before the button has been drawn anew.
    if (this.domainUrl()) this.checking(() => this.doNext(namedDomain(this.domainUrl())));
  }

  private async doNext(domain: string): Promise<void> {
    if (domain && domain === this.domains.domain) {
      // What stands there would hold back a start that may lead on by now.
      this.domainUrl.set('');
      return this.common.goOn();
    }
    // Why the start has failed would read as if this had.
    dropNotice();
    try {
      await this.domainEntry.enter(domain);
    } catch (failure) {
      const { words, reason } = await domainFault(failure);
      // Where the tenant's own server has said why, both belong in one place: a tip would cover it.
      const telling = reason ? AppHelper.showAlartTip(this.l(words), reason, this.l('Confirm')) : AppHelper.showToastTip(this.l(words));
      void telling.then(() => this.field()?.focus());
      return;
    }
    AppHelper.reload();
    // The page is about to go; until then no press may start another check.
    await new Promise<never>(() => undefined);
  }

  protected getCurrentItems(text: string): void {
    const wanted = text.toLowerCase();
    if (!text) this.searchDomainUrls.set(this.domainUrls);
    // Blanks alone search for nothing.
    else if (text.trim()) this.searchDomainUrls.set(this.domainUrls.filter(domain => isLonger(domain.toLowerCase(), wanted)));
    this.isFilter.set(text !== '' && this.searchDomainUrls().length > 0);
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

/** Copied out of a mail or a browser, it brings blanks along, or is a whole link. */
function namedDomain(typed: string): string {
  return typed
    .trim()
    .replace(/^https?:\/\//i, '')
    .replace(/\/$/, '');
}

/** Whether a domain completes what is typed. The one that stands there already would only lie over "Next". */
function isLonger(domain: string, typed: string): boolean {
  return domain !== typed && domain.includes(typed);
}
