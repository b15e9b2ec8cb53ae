import { VirtualDeviceMapState } from '../virtual-device/hub-records';

interface Marked {
  deviceState?: number;
  customStatus?: unknown;
  customColor?: unknown;
  iconByteString?: string;
}

interface StateMark {
  picture: string;
  /** The key of what it says, for people who can't see it; a status of the tenant's own is its own text. */
  text: string;
}

const marks: Record<number, StateMark | undefined> = {
  [VirtualDeviceMapState.Connected]: { picture: 'assets/svg/online.svg', text: 'Device.OnlineOfDeviceStatus' },
  [VirtualDeviceMapState.Disconnected]: { picture: 'assets/svg/offline.svg', text: 'Device.OfflineOfDeviceStatus' },
  [VirtualDeviceMapState.Alarming]: { picture: 'assets/svg/alarms.svg', text: 'Device.AlarmsOfDeviceStatus' },
  [VirtualDeviceMapState.Unbind]: { picture: 'assets/svg/unbind.svg', text: 'Device.UnBindOfDeviceStatus' },
};

/** Whether a device shows the status that people gave it, whatever its connection does: not every tenant may have such. */
export function hasOwnStatus({ customStatus, customColor }: Marked, isAllowed: boolean): boolean {
  return isAllowed && !!customStatus && !!customColor;
}

/** The picture of the status that people gave a device. */
export function ownStatusPicture({ iconByteString }: Marked): string {
  return iconByteString ? `data:image/jpeg;base64,${iconByteString}` : 'assets/svg/default-status.svg';
}

/** What stands before a device's name: its own status or, without one, its connection's state. */
export function stateMark(device: Marked, isAllowed: boolean): StateMark | undefined {
  if (!hasOwnStatus(device, isAllowed)) return marks[device.deviceState ?? 0];
  return { picture: ownStatusPicture(device), text: String(device.customStatus) };
}
