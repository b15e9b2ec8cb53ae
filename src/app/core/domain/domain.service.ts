import { inject, Injectable } from '@angular/core';
import { Credentials } from '../../../abp/auth/credentials';
import { directRequest } from '../../../abp/http/direct-request';
import { LocalStorageUtilsService } from '../../../abp/storage/local-storage-utils.service';
import { StorageKeys } from '../../../abp/storage/storage-keys';
import { AppConsts } from '../../share/app-consts';
import { beginAttempt, dropNotice, pageChosen } from '../common/start-attempt';
import { addressesOf, DomainAddresses, isLocal, schemeOf } from './domain-addresses';
import { DomainInfo } from './domain-info';

const addressKeys = {
  remoteServiceBaseUrl: StorageKeys.serviceUrl,
  remoteWorkServiceUrl: StorageKeys.workServiceUrl,
  appBaseUrl: StorageKeys.appUrl,
  androidAppUpdateUrl: StorageKeys.androidUpdateUrl,
  communicationServiceBaseUrl: StorageKeys.hubUrl,
} satisfies Record<keyof DomainAddresses, string>;

/** The tenant's domain and where its servers are, as they stand in the phone's storage. */
@Injectable({ providedIn: 'root' })
export class DomainService {
  private readonly storage = inject(LocalStorageUtilsService);
  private readonly credentials = inject(Credentials);

  private info!: { domain: string; addresses: DomainAddresses };

  constructor() {
    const stored = (key: string) => this.storage.getCookieValue(key) ?? '';
    this.setDomainCore({
      domain: stored(StorageKeys.domain),
      remoteServiceBaseUrl: stored(StorageKeys.serviceUrl),
      appBaseUrl: stored(StorageKeys.appUrl),
      androidAppUpdateUrl: stored(StorageKeys.androidUpdateUrl),
      communicationServiceBaseUrl: stored(StorageKeys.hubUrl),
    });
  }

  static getUrlCore(domain: string, relativeUrl: string): string {
    return `${schemeOf(domain)}${domain}/${relativeUrl}`;
  }

  get domain(): string {
    return this.info.domain;
  }
  get hasDomain(): boolean {
    return this.info.domain !== '';
  }
  get isLocalhost(): boolean {
    return isLocal(this.info.domain);
  }
  get addresses(): DomainAddresses {
    return this.info.addresses;
  }

  /** What the domain's configuration file says. Fails when there is none that names a server. */
  async getDomainInfo(domain: string): Promise<Omit<DomainInfo, 'domain'>> {
    if (!domain) throw new Error('The domain value can not be empty.');
    const uncached = Math.ceil(Math.random() * 100);
    const reply = await directRequest(DomainService.getUrlCore(domain, `assets/appconfig.json?t=${uncached}`));
    const info = reply as Omit<DomainInfo, 'domain'> | null;
    if (!info?.remoteServiceBaseUrl) throw new Error(`${domain} has no configuration of the platform.`);
    return info;
  }

  setDomainCore(info: DomainInfo): void {
    // Derived first: a template that can't be read must leave the domain in force as it is.
    const addresses = addressesOf(info);
    this.info = { domain: info.domain, addresses };
    if (!info.domain) {
      for (const key of [StorageKeys.domain, ...Object.values(addressKeys)]) this.storage.deleteCookie(key);
      return;
    }
    if (info.domain !== this.storage.getCookieValue(StorageKeys.domain)) {
      // These belong to the tenant left behind: the new one's servers must not see them, and know none of the filter's groups.
      this.credentials.forget();
      this.storage.deleteCookie(StorageKeys.tenantId);
      this.storage.deleteCookie(StorageKeys.deviceFilter);
    }
    this.storage.setCookieValue(StorageKeys.domain, info.domain);
    for (const name of Object.keys(addressKeys) as (keyof DomainAddresses)[]) {
      this.storage.setCookieValue(addressKeys[name], addresses[name]);
    }
  }

  /** For a phone that has lost the hub's address, or has never had it: the domain's configuration may know it by now. */
  async findHub(): Promise<void> {
    const { domain } = this;
    const info = await this.getDomainInfo(domain);
    if (!info.communicationServiceBaseUrl) throw new Error(`${domain} names no hub.`);
    if (domain !== this.domain) return;
    this.setDomainCore({ ...info, domain });
    AppConsts.communicationServiceBaseUrl = this.addresses.communicationServiceBaseUrl;
  }

  /** Forgets the domain, so that the user can name another. A start that still waits for the old one is over. */
  reset(): void {
    beginAttempt();
    dropNotice();
    pageChosen.set(true);
    this.setDomainCore({ domain: '' });
  }
}
