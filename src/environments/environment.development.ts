/*
 * Points the app at a platform and a ticket service on this machine, over plain http.
 */
import { Environment } from './environment-type';

// The ports of the local platform, put in by the build.
declare const PLATFORM_PORT: number;
/**
 * `declare` only informs the compiler: unless the build replaces both names, loading this module
 * throws a ReferenceError.
 */
declare const TICKET_PORT: number;

export const environment: Environment = {
  production: false,
  config: { IsMultiTenants: true, DefaultDomainName: `localhost:${PLATFORM_PORT}` },
  fallbackDomain: '',
  ticketServiceUrl: `http://localhost:${TICKET_PORT}`,
  enableHttps: false,
  checkConnectivitySite: `localhost:${PLATFORM_PORT}/assets/utils/check-connection.svg`,
  mapService: { scriptUrl: `http://localhost:${PLATFORM_PORT}/assets/map.js`, key: '0123456789abcdef0123456789abcdef' },
  videoPlayerUrl: '',
  contactEmail: 'support@halvane.example',
};
