/*
 * Gathers what the device, the network, the app and the session tell into one record and sends it
 * in a single call. Away from a phone it does nothing.
 */
import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { appInfo } from '../phone/app-info';
import { onPhone } from '../phone/phone';
import { AppUserDeviceInfoDto, AppUserDeviceInfoServiceProxy } from '../service-proxies/platform/app-user-device-info.service-proxy';
import { AppSessionService } from '../session/app-session.service';

/** The platform's words for the phone's connection types. */
const connectionTexts: Record<string, string> = {
  unknown: 'Unknown connection',
  ethernet: 'Ethernet connection',
  wifi: 'WiFi connection',
  '2g': 'Cell 2G connection',
  '3g': 'Cell 3G connection',
  '4g': 'Cell 4G connection',
  cellular: 'Cell generic connection',
  none: 'No network connection',
};

/** Tells the platform which phone the user has. */
@Injectable({ providedIn: 'root' })
export class PhoneReport {
  private readonly session = inject(AppSessionService);
  private readonly reports = inject(AppUserDeviceInfoServiceProxy);

  async sendDeviceInfo(): Promise<void> {
    if (!onPhone()) return;
    // Loaded here rather than at the top, so that the plugins are fetched only once it is clear
    // that this is a phone.
    const [{ Device }, { Network }] = await Promise.all([import('@capacitor/device'), import('@capacitor/network')]);
    const [device, network, app] = await Promise.all([Device.getInfo(), Network.getStatus(), appInfo()]);
    // Read after the waiting, so the report names whoever is in the session by then. Without a
    // user or tenant their fields stay undefined, as does `netType` for a connection type that the
    // table lacks.
    const { user, tenant } = this.session;
    const report = new AppUserDeviceInfoDto({
      tenantId: tenant?.id,
      tenantFullName: tenant?.name,
      tenancyDomainName: tenant?.tenancyName,
      userId: user?.id,
      userName: user?.userName,
      emailOrPhone: user?.emailAddress,
      appVersion: app?.version,
      platform: device.platform,
      manufacturer: device.manufacturer,
      version: device.osVersion,
      netType: connectionTexts[network.connectionType],
    });
    // Subscribes to the call and waits for its first value; an error rejects sendDeviceInfo, and
    // the caller has to handle it.
    await firstValueFrom(this.reports.create(report));
  }
}
