import { environment } from '../../environments/environment';

export class AppConsts {
  static readonly tenancyNamePlaceHolderInUrl = '{TENANCY_NAME}';
  static readonly DefaultDomainName = environment.config.DefaultDomainName || environment.fallbackDomain;
  static readonly IsMultiTenants = environment.config.IsMultiTenants;
  /** How long the user's configuration may take at the first try of a start, in milliseconds. Further ones wait longer. */
  static readonly timeout = 4000;
  /** Seconds until another verification code can be asked for. */
  static readonly defaultRemainingSeconds = 60;
  static readonly twoFactorProviders = { email: 'Email', phone: 'Phone' };
  static readonly defaultPath = '/main/device-center';
  static readonly deviceModePaths = { List: '/main/device-center', Map: '/main/device-center/map', Group: '/main/device-center/group' };

  // The addresses in force. The start fills them in; they hold for the whole run, since choosing another domain reloads the app.
  static remoteServiceBaseUrl = '';
  static remoteWorkServiceUrl = '';
  static appBaseUrl = '';
  static androidAppUpdateUrl = '';
  static communicationServiceBaseUrl = '';
}
