import { inject, Injectable } from '@angular/core';
import { AppSessionService } from '../core/session/app-session.service';
import { VirtualDeviceSignalRService } from '../share/virtual-device/virtual-device-signalr.service';

const period = 10_000;
/** How long the phone may take to find itself, in milliseconds. */
const patience = 2000;

/** Tells the hub where the user is, if he wants it told. Once begun it goes on until the app starts afresh. */
@Injectable({ providedIn: 'root' })
export class LocationReport {
  private readonly session = inject(AppSessionService);
  private readonly hub = inject(VirtualDeviceSignalRService);
  private timer?: ReturnType<typeof setInterval>;
  private hasAsked = false;

  begin(): void {
    if (this.timer || !this.isWanted) return;
    void this.report();
    this.timer = setInterval(() => void this.report(), period);
  }

  private get isWanted(): boolean {
    return this.session.user?.isLocationEnabled === true;
  }

  private async report(): Promise<void> {
    if (!this.isWanted) return;
    const { Geolocation } = await import('@capacitor/geolocation');
    try {
      // Where it isn't allowed or is switched off, the phone asks the user each time. Once is enough.
      if (this.hasAsked && (await Geolocation.checkPermissions()).coarseLocation !== 'granted') return;
      this.hasAsked = true;
      const { coords } = await Geolocation.getCurrentPosition({ timeout: patience });
      this.hub.reportMyLocationAsync(coords);
    } catch {
      // A phone that can't find itself now may do so next time.
    }
  }
}
