import { NavController } from '@ionic/angular/nav-controller';
import { DeviceListDto } from '../../core/service-proxies/platform/device.service-proxy';

/** Opens a device's page on top of this one, to which its back button returns. */
export function openDevice(nav: NavController, { id, virtualDeviceId, name, deviceState, configureId }: DeviceListDto): void {
  const queryParams = { deviceId: id, virtualDeviceId, name, virtualDeviceState: deviceState, configureId, isIonRouter: true };
  void nav.navigateForward(['/main/device-center/device-detail'], { queryParams });
}
