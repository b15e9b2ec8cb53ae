import { inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { DeviceListDto } from '../../core/service-proxies/platform/device.service-proxy';
import { ReleasedScreens } from './released-screens';

/** Opens a device's page on top of this one, to which its back button returns. */
export function deviceOpener() {
  const nav = inject(NavController);
  const screens = inject(ReleasedScreens);
  return ({ id, virtualDeviceId, name, deviceState, configureId }: DeviceListDto) => {
    screens.askAhead(virtualDeviceId ?? id);
    const queryParams = { deviceId: id, virtualDeviceId, name, virtualDeviceState: deviceState, configureId, isIonRouter: true };
    void nav.navigateForward(['/main/device-center/device-detail'], { queryParams });
  };
}
