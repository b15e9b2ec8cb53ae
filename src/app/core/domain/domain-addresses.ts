import { environment } from '../../../environments/environment';
import { AppConsts } from '../../share/app-consts';
import { DomainInfo } from './domain-info';
import { SubdomainTenancyNameFinder } from './subdomain-tenancy-name-finder';
import { getTenantNameByUrlSegment } from './tenant-name';

/** Where a tenant's servers are: the templates of its configuration with its name filled in. */
export interface DomainAddresses {
  remoteServiceBaseUrl: string;
  remoteWorkServiceUrl: string;
  appBaseUrl: string;
  androidAppUpdateUrl: string;
  communicationServiceBaseUrl: string;
}

/** Development machines are told by how their address begins; they speak http only. */
export function isLocal(domain: string): boolean {
  return /^(localhost|192\.168|172\.20)/i.test(domain);
}

/** Without a domain, what all but local ones speak. */
export function schemeOf(domain = '', https = environment.enableHttps): string {
  return https && !isLocal(domain) ? 'https://' : 'http://';
}

export function addressesOf(info: DomainInfo, https = environment.enableHttps): DomainAddresses {
  const own = schemeOf(info.domain, https) + info.domain;
  const given = info.appBaseUrl || own;
  const appBaseUrl = own.startsWith('https:') ? given.replace(/^http:/, 'https:') : given;
  const tenancyName = info.appBaseUrl
    ? new SubdomainTenancyNameFinder().getCurrentTenancyNameOrNull(appBaseUrl, `${own}/`)
    : getTenantNameByUrlSegment(info.domain, info.remoteServiceBaseUrl ?? '');
  return {
    remoteServiceBaseUrl: formatDomainUrl(tenancyName, info.remoteServiceBaseUrl ?? ''),
    remoteWorkServiceUrl: environment.ticketServiceUrl,
    appBaseUrl: formatDomainUrl(tenancyName, appBaseUrl),
    androidAppUpdateUrl: info.androidAppUpdateUrl ?? '',
    communicationServiceBaseUrl: info.communicationServiceBaseUrl ?? '',
  };
}

/** Fills in the tenant's name; without one, the host's own address remains. */
export function formatDomainUrl(tenancyName: string | null, urlFormat: string): string {
  const placeholder = AppConsts.tenancyNamePlaceHolderInUrl;
  return tenancyName ? urlFormat.replace(placeholder, () => tenancyName) : urlFormat.replace(`${placeholder}.`, '');
}
