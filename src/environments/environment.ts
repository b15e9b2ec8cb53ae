/*
 * Gives the shipped app its settings: tenant mode and default domain come from a JSON file, the
 * rest is fixed here.
 */
import config from '../assets/config/config.json';
import { Environment } from './environment-type';

export const environment: Environment = {
  production: true,
  config,
  fallbackDomain: 'cloud.halvane.example',
  ticketServiceUrl: 'https://tickets.halvane.example:22788',
  enableHttps: true,
  checkConnectivitySite: 'www.halvane.example/assets/utils/check-connection.svg',
  mapService: { scriptUrl: 'https://webapi.amap.com/maps', key: '' },
  videoPlayerUrl: '',
  contactEmail: 'support@halvane.example',
};
