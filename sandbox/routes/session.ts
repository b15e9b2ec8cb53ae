/*
 * Answers what the app asks around signing in: the server addresses, whether a tenant name is
 * valid, the permissions and features, who is signed in, the agreements and the pictures. The host
 * of the request decides the tenant, and `tenantName` reads it for both the configuration and the
 * login information. The open handlers cope with a missing user, while the picture handler relies
 * on one. Agreements are read from disk on each call; the rest comes from constants and the call
 * itself.
 */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { Answer } from '../answer';
import { discPicture } from '../data/picture';
import { tenant } from '../data/world';
import type { Call, OpenRoutes, Routes } from './kit/route';

/**
 * The whole list is sent as the existing permissions, and sent again as the granted ones if the
 * user has `mayDoEverything`. A name that is not listed here shows up in neither.
 */
const permissions = [
  'Pages.Device.Devices.ForceSyncData',
  'Pages.Device.DevicesMonitor.AppDataChart',
  'Pages.Device.DevicesMonitor.AppDataChart.AlarmRecord',
  'Pages.Device.DevicesMonitor.AppDataChart.EventRecord',
  'Pages.Device.DevicesMonitor.AppDataChart.HistoricalCurve',
  'Pages.Device.DevicesMonitor.AppDataChart.HistoricalDataTable',
  'Pages.Device.DevicesMonitor.AppDataChart.RealTimeDataTable',
  'Pages.Device.DevicesMonitor.CurrentAlarm',
  'Pages.Device.DevicesMonitor.HistoryAlarm',
  'Pages.Device.DevicesMonitor.HistoryData',
  'Pages.Device.OperationCenter.View.MapPeoplePosition',
  'Pages.WorkCenter',
  'Pages.WorkCenter.DemandManage.Repair.Manage',
  'Pages.WorkCenter.DemandManage.RepairList.View',
  'Pages.WorkCenter.MyRepair.View',
  'Pages.WorkCenter.MyWorkOrder.View',
];
const features = ['Dealer', 'OEM', 'Device.CustomStatus', 'VariableStorageManage'];

/** What the app asks before it shows a page. */
export const openRoutes: OpenRoutes = {
  '/assets/appconfig.json': ({ host }) => {
    // Below localhost a first label names the tenant; without one there is only the one tenant.
    const address = tenantName(host) === undefined ? `http://${host}` : `http://{TENANCY_NAME}.${host.replace(/^[^.]+\./, '')}`;
    return Answer.json({
      remoteServiceBaseUrl: address,
      appBaseUrl: address,
      androidAppUpdateUrl: '',
      communicationServiceBaseUrl: `http://${host}`,
    });
  },
  'Tenant/IsTenantOrHostNameValid': ({ body }) => body().name?.toLowerCase() === tenant.tenancyName,
  '/TenantCustomization/GetAppLogo': () => Answer.svg(logo),

  '/UserConfiguration/GetAll': ({ world, user }) => {
    // The values are the text 'true', not booleans. Without a user, or for one who may not do
    // everything, the granted set below is empty, while the full set is still sent.
    const all = Object.fromEntries(permissions.map(name => [name, 'true']));
    return {
      auth: { allPermissions: all, grantedPermissions: user?.mayDoEverything ? all : {} },
      features: { allFeatures: Object.fromEntries(features.map(name => [name, { value: 'true' }])) },
      session: { userId: user?.id ?? null, tenantId: tenant.id },
      clock: { provider: 'utcClockProvider' },
      timing: { timeZoneInfo: { iana: { timeZoneId: world.timeZone } } },
      localization: { values: {} },
      appRecordNumber: 'ICP 00000000-1A',
    };
  },
  'Session/GetCurrentLoginInformations': ({ user, host }) => ({
    user: user && {
      name: user.name,
      surname: user.surname,
      userName: user.userName,
      emailAddress: user.emailAddress,
      profilePictureId: null,
      isLocationEnabled: user.isLocationEnabled,
      phoneNumber: user.phoneNumber,
      id: user.id,
    },
    tenant: (tenantName(host) ?? tenant.tenancyName) === tenant.tenancyName ? tenant : null,
    application: { version: '6.2.0', releaseDate: '2026-03-02T00:00:00Z' },
    ostrelAlias: 'Ostrel',
    isSupportAdvancedCommunication: true,
    loginPageDisplayName: 'Acme Remote Care',
  }),
  'DataDictionary/GetDictionaryCodeObject': () => ({ faultTypeCode: 'FaultType', serviceRequestTypeCode: 'ServiceRequestType' }),

  'Notification/GetPrivacyContent': call => agreement(call, 'privacy'),
  'Notification/GetUserAgreementContent': call => agreement(call, 'user'),
};

/**
 * `portrait` is declared further down. That works because the handler reads it only when called,
 * after the module has loaded; reading it while this object is being built would throw.
 */
export const routes: Routes = {
  'AppUserDeviceInfo/Create': () => undefined,
  'Profile/GetProfilePicture': ({ user }) => ({ profilePicture: user.userName === 'viewer' ? '' : portrait }),
};

/**
 * Gives the label before "localhost" in lower case: "Acme.localhost:4200" gives "acme". Plain
 * "localhost", other domains and hosts with two labels in front give undefined, which the login
 * information treats as the one tenant. Only a label that differs from `tenancyName` makes it send
 * null for the tenant.
 */
function tenantName(host: string) {
  return /^([^.]+)\.localhost(:\d+)?$/i.exec(host)?.[1].toLowerCase();
}

/**
 * `name` is one of the two words fixed in the handlers above; the request only chooses the
 * language, as in "privacy-zh.html" or "privacy-en.html".
 */
async function agreement({ query }: Call, name: string) {
  const file = `../data/agreements/${name}-${query.flag('isZh') ? 'zh' : 'en'}.html`;
  // The path starts from this module's folder, so it doesn't matter where the process was started.
  return { content: await readFile(join(import.meta.dirname, file), 'utf8') };
}

const portrait = discPicture(23, 105, 170, 120);

/**
 * `textLength` fits the word into 84 units whatever font is at hand. It begins at 82 and so ends
 * at 166, just inside the right edge of the view box at 168.
 */
const logo = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="8 0 160 80" width="160" height="80">
  <circle cx="40" cy="40" r="28" fill="none" stroke="#1769aa" stroke-width="8"/><path d="M28 52 40 24l12 28" fill="none" stroke="#f28c28" stroke-width="7"/>
  <text x="82" y="51" font-family="sans-serif" font-size="32" font-weight="600" fill="#1c2b39"
    textLength="84" lengthAdjust="spacingAndGlyphs">Acme</text></svg>`;
