/** Every key that the app keeps in the phone's storage. Their names are fixed: phones in use hold values under them. */
export const StorageKeys = {
  domain: 'hv.domain',
  serviceUrl: 'hv.domain.service.url',
  workServiceUrl: 'hv.domain.work.service.url',
  appUrl: 'hv.domain.url',
  androidUpdateUrl: 'hv.domain.android.update.url',
  hubUrl: 'hv.ws.url',
  authToken: 'Abp.AuthToken',
  encryptedAuthToken: 'enc_auth_token',
  tenantId: 'Abp.TenantId',
  culture: 'Abp.Localization.CultureName',
  language: 'language',
  privacyAgreed: 'HaveAgreePrivacy',
  domainHistory: 'historyDomainUrls',
  typedDomain: 'halvane_app_user_domain',
  lastView: 'lastViewPath',
  leftAlias: 'leftPushAlias',
  deviceFilter: 'deviceFilterCondition',
  deviceSorting: 'device_sorting',
  // These two follow the ids of whose choice it is.
  chartVariables: 'lastHistoryChartFilterVariable',
  dataVariables: 'lastHistoryDataFilterVariable',
} as const;
