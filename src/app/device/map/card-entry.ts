import { DeviceListForMapDto } from '../../core/service-proxies/platform/device-map.service-proxy';

/** A device as the map's card tells of it. */
export interface DeviceDetailConfig {
  deviceId: number;
  virtualDeviceId: number;
  deviceSerialNumber: string;
  deviceName: string;
  deviceModelName: string;
  virtualDeviceState: number;
  customStatus: unknown;
  customColor: unknown;
  iconByteString: string;
  latitude: number;
  longitude: number;
  address: string;
}

export interface PersonEntry {
  userId: number;
  userName?: string;
  phoneNumber?: string;
}

export type CardEntry = DeviceDetailConfig | PersonEntry;

export function deviceEntry(row: DeviceListForMapDto): DeviceDetailConfig {
  const { id, virtualDeviceId, serialNumber, name, deviceModel, devieCommunicationState } = row;
  const { customStatus, customColor, iconByteString, latitude, longitude, address } = row;
  return {
    deviceId: id,
    virtualDeviceId,
    deviceSerialNumber: serialNumber,
    deviceName: name,
    deviceModelName: deviceModel?.name ?? '',
    virtualDeviceState: devieCommunicationState,
    customStatus,
    customColor,
    iconByteString,
    latitude,
    longitude,
    address,
  };
}
