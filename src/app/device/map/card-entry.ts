/*
 * Shapes what the map's card can show: a device, flattened from its list row, or a person. The
 * row's fields are copied when the entry is made, but the state is read through a signal and so
 * stays live.
 */
import { Signal } from '@angular/core';
import { DeviceListForMapDto } from '../../core/service-proxies/platform/device-map.service-proxy';

/** A device as the map's card tells of it. */
export interface DeviceDetailConfig {
  deviceId: number;
  virtualDeviceId: number;
  deviceSerialNumber: string;
  deviceName: string;
  deviceModelName: string;
  /** Of the moment, as it is read. */
  readonly virtualDeviceState: number;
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

export function deviceEntry(row: DeviceListForMapDto, state: Signal<number>): DeviceDetailConfig {
  const { id, virtualDeviceId, serialNumber, name, deviceModel } = row;
  const { customStatus, customColor, iconByteString, latitude, longitude, address } = row;
  return {
    deviceId: id,
    virtualDeviceId,
    deviceSerialNumber: serialNumber,
    deviceName: name,
    deviceModelName: deviceModel?.name ?? '',
    // A getter, since a copied number would freeze the state at the moment of the tap.
    // Destructuring or spreading the entry takes the number of that moment.
    get virtualDeviceState() {
      return state();
    },
    customStatus,
    customColor,
    iconByteString,
    latitude,
    longitude,
    address,
  };
}
