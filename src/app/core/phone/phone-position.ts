import { Injectable } from '@angular/core';
import type { Place } from '../../share/map/map-view';

/** How long the phone may take to find itself, in milliseconds. */
const patience = 4000;
const switchedOff = 'OS-PLUG-GLOC-0007';

/** Where the phone is, for what the user is just doing. Whoever hasn't decided yet is asked whether the app may know. */
@Injectable({ providedIn: 'root' })
export class PhonePosition {
  /** `off`: the user has switched it off, or doesn't let the app know. `unknown`: the phone can't find itself, say indoors. */
  async find(): Promise<Place | 'off' | 'unknown'> {
    const { Geolocation } = await import('@capacitor/geolocation');
    try {
      if ((await Geolocation.checkPermissions()).coarseLocation === 'denied') return 'off';
      // Unless asked for more, newer phones tell only which part of the town it is.
      const { coords } = await Geolocation.getCurrentPosition({ timeout: patience, enableHighAccuracy: true });
      return { longitude: coords.longitude, latitude: coords.latitude };
    } catch (failure) {
      return (failure as { code?: unknown }).code === switchedOff ? 'off' : 'unknown';
    }
  }

  /** Where the user can change that. A browser has no such page. */
  async openSettings(): Promise<void> {
    const { AndroidSettings, IOSSettings, NativeSettings } = await import('capacitor-native-settings');
    await NativeSettings.open({ optionAndroid: AndroidSettings.Location, optionIOS: IOSSettings.App });
  }
}
