/** A tenant's domain, as the user typed it, with the addresses that its configuration file gives. */
export interface DomainInfo {
  domain: string;
  remoteServiceBaseUrl?: string;
  appBaseUrl?: string;
  androidAppUpdateUrl?: string;
  communicationServiceBaseUrl?: string;
}
