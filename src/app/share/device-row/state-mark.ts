import { DeviceStateInfo } from '../device-filter/device-state-info';

interface Marked {
  deviceState?: number;
  customStatus?: unknown;
  customColor?: unknown;
  iconByteString?: string;
}

export interface StateMark {
  picture: string;
  /** The key of what it says, for people who can't see it; a status of the tenant's own is its own text. */
  text: string;
}

const marks: Record<number, StateMark | undefined> = {
  [DeviceStateInfo.Online]: { picture: 'assets/svg/online.svg', text: 'Device.OnlineOfDeviceStatus' },
  [DeviceStateInfo.Offline]: { picture: 'assets/svg/offline.svg', text: 'Device.OfflineOfDeviceStatus' },
  [DeviceStateInfo.Alarming]: { picture: 'assets/svg/alarms.svg', text: 'Device.AlarmsOfDeviceStatus' },
  [DeviceStateInfo.Unbound]: { picture: 'assets/svg/unbind.svg', text: 'Device.UnBindOfDeviceStatus' },
};

/** What stands before a device's name: its connection's state or, where the tenant may have its own, the status given to it. */
export function stateMark(device: Marked, hasCustomStatusPermission: boolean): StateMark | undefined {
  if (!hasCustomStatusPermission || !device.customStatus || !device.customColor) return marks[device.deviceState ?? 0];
  const picture = device.iconByteString ? `data:image/jpeg;base64,${device.iconByteString}` : 'assets/svg/default-status.svg';
  return { picture, text: String(device.customStatus) };
}
