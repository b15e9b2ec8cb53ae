import { inject, Injectable } from '@angular/core';
import { directRequest, uncached } from '../../../abp/http/direct-request';
import { DomainHistory } from './domain-history';
import { DomainService } from './domain.service';
import { getTenantNameByUrlSegment, withTenantName } from './tenant-name';

/** Puts a domain in force once it has proven to be one. */
@Injectable({ providedIn: 'root' })
export class DomainEntry {
  private readonly domains = inject(DomainService);
  private readonly history = inject(DomainHistory);
  private newest = '';

  /**
   * Tells whether the domain or one of its addresses differs from what was in force; only a reload brings that about.
   * Nothing is stored before the domain has passed: a refused one must not replace the one in use, nor a late one what was named after it.
   */
  async enter(domain: string): Promise<boolean> {
    const inForce = () => JSON.stringify([this.domains.domain, this.domains.addresses]);
    const before = inForce();
    this.newest = domain;
    const info = await this.checkDomain(domain);
    if (domain !== this.newest) return false;
    this.domains.setDomainCore({ ...info, domain });
    this.history.add(domain);
    return inForce() !== before;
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
    return Boolean(await directRequest(url, { method: 'POST', headers: uncached, body: JSON.stringify({ name }) }));
  }
}
