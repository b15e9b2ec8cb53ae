import { Field, list, map, one, value } from '../kit/field';
import { record } from '../kit/record';
import { ObjectExtensionsDto } from './object-extension.records';

/** What the service tells about itself and its caller. */
export class ApplicationConfigurationDto extends record({
  localization: one(() => ApplicationLocalizationConfigurationDto),
  auth: one(() => ApplicationAuthConfigurationDto),
  setting: one(() => ApplicationSettingConfigurationDto),
  currentUser: one(() => CurrentUserDto),
  features: one(() => ApplicationFeatureConfigurationDto),
  globalFeatures: one(() => ApplicationGlobalFeatureConfigurationDto),
  multiTenancy: one(() => MultiTenancyInfoDto),
  currentTenant: one(() => CurrentTenantDto),
  timing: one(() => TimingDto),
  clock: one(() => ClockDto),
  objectExtensions: one(() => ObjectExtensionsDto),
  extraProperties: map(),
}) {}
export class ApplicationAuthConfigurationDto extends record({ grantedPolicies: map() }) {}
export class ApplicationSettingConfigurationDto extends record({ values: map() }) {}
export class ApplicationFeatureConfigurationDto extends record({ values: map() }) {}
export class ApplicationGlobalFeatureConfigurationDto extends record({ enabledFeatures: list(value) }) {}
export class CurrentUserDto extends record({
  isAuthenticated: value,
  id: value,
  tenantId: value,
  impersonatorUserId: value,
  impersonatorTenantId: value,
  impersonatorUserName: value,
  impersonatorTenantName: value,
  userName: value,
  name: value,
  surName: value,
  email: value,
  emailVerified: value,
  phoneNumber: value,
  phoneNumberVerified: value,
  roles: list(value),
}) {}
export class ClockDto extends record({ kind: value }) {}

export class MultiTenancyInfoDto extends record({ isEnabled: value }) {}
export class CurrentTenantDto extends record({ id: value, name: value, isAvailable: value }) {}
export class FindTenantResultDto extends record({ success: value, tenantId: value, name: value, isActive: value }) {}

export class TimingDto extends record({ timeZone: one(() => TimeZone) }) {}
export class TimeZone extends record({ iana: one(() => IanaTimeZone), windows: one(() => WindowsTimeZone) }) {}
export class IanaTimeZone extends record({ timeZoneName: value }) {}
export class WindowsTimeZone extends record({ timeZoneId: value }) {}

export class NameValue extends record({ name: value, value }) {}
const pairs = list(() => NameValue);
/** A key without a list has an empty one. */
const pairsOrNone: Field<NameValue[] | undefined> = { ...pairs, read: json => pairs.read(json, []) };

export class ApplicationLocalizationConfigurationDto extends record({
  values: map(),
  resources: map(() => ApplicationLocalizationResourceDto),
  languages: list(() => LanguageInfo),
  currentCulture: one(() => CurrentCultureDto),
  defaultResourceName: value,
  languagesMap: map(pairsOrNone),
  languageFilesMap: map(pairsOrNone),
}) {}
export class ApplicationLocalizationDto extends record({ resources: map(() => ApplicationLocalizationResourceDto) }) {}
export class ApplicationLocalizationResourceDto extends record({ texts: map(), baseResources: list(value) }) {}
export class LanguageInfo extends record({ cultureName: value, uiCultureName: value, displayName: value, twoLetterISOLanguageName: value, flagIcon: value }) {}
export class CurrentCultureDto extends record({ displayName: value, englishName: value, threeLetterIsoLanguageName: value, twoLetterIsoLanguageName: value, isRightToLeft: value, cultureName: value, name: value, nativeName: value, dateTimeFormat: one(() => DateTimeFormatDto) }) {}
export class DateTimeFormatDto extends record({ calendarAlgorithmType: value, dateTimeFormatLong: value, shortDatePattern: value, fullDateTimePattern: value, dateSeparator: value, shortTimePattern: value, longTimePattern: value }) {}
