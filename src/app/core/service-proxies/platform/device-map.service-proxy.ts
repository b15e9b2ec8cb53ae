import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { boolean, code, list, number, one, text, value } from '../kit/field';
import { record } from '../kit/record';

export class DeviceModelNameDto extends record({ name: text }) {}
export class DeviceListForMapDto extends record({
  name: text,
  serialNumber: text,
  deviceModel: one(() => DeviceModelNameDto),
  orderNumber: value,
  state: code<DeviceListForMapDtoState>(),
  longitude: number,
  latitude: number,
  boxSerialNumber: value,
  boxState: code<DeviceListForMapDtoBoxState>(),
  customStatus: value,
  customColor: value,
  iconByteString: text,
  commDeviceSn: text,
  isGaode: boolean,
  devieCommunicationState: code<DeviceListForMapDtoDevieCommunicationState>(),
  isBound: boolean,
  virtualDeviceId: number,
  locationAcquisitionMode: code<DeviceListForMapDtoLocationAcquisitionMode>(),
  locationModel: code<DeviceListForMapDtoLocationModel>(),
  longitudeVariableName: text,
  latitudeVariableName: text,
  address: text,
  id: number,
}) {}
export class ListResultDtoOfDeviceListForMapDto extends record({ items: list(() => DeviceListForMapDto) }) {}
/** The map's centre travels as text. */
export class UpdateUserMapInfoDto extends record({ zoomLevel: number, longitude: text, latitude: text }) {}

@Injectable({ providedIn: 'root' })
export class DeviceMapServiceProxy extends PlatformClient {
  getDevicesForMap() {
    return this.get('DeviceMap/GetDevicesForMap', {}, ListResultDtoOfDeviceListForMapDto);
  }

  getDevicesForGaodeMap() {
    return this.get('DeviceMap/GetDevicesForGaodeMap', {}, ListResultDtoOfDeviceListForMapDto);
  }

  updateUserMapInfo(input: UpdateUserMapInfoDto) {
    return this.put('DeviceMap/UpdateUserMapInfo', input);
  }

  getCurrentUserMapOption() {
    return this.get('DeviceMap/GetCurrentUserMapOption', {}, UpdateUserMapInfoDto);
  }

  /** In milliseconds. */
  getMapDeviceRefreshTime() {
    return this.get('DeviceMap/GetMapDeviceRefreshTime', {}, number);
  }
}

/** 1 in stock, 2 shipped, 3 awaiting installation, 4 installed, 5 awaiting test, 6 out of service, 7 faulty. */
export enum DeviceListForMapDtoState {
  _0 = 0,
  _1 = 1,
  _2 = 2,
  _3 = 3,
  _4 = 4,
  _5 = 5,
  _6 = 6,
  _7 = 7,
}

/** 1 online, 3 offline, 4 alarming, 5 unbound. */
export enum DeviceListForMapDtoBoxState {
  _1 = 1,
  _3 = 3,
  _4 = 4,
  _5 = 5,
}

/** 1 online, 3 offline, 4 alarming, 5 unbound. */
export enum DeviceListForMapDtoDevieCommunicationState {
  _1 = 1,
  _3 = 3,
  _4 = 4,
  _5 = 5,
}

/** Whether the position is acquired by itself: 0 no, 1 yes. */
export enum DeviceListForMapDtoLocationAcquisitionMode {
  _0 = 0,
  _1 = 1,
}

/** 0 base station, 1 GPS. */
export enum DeviceListForMapDtoLocationModel {
  _0 = 0,
  _1 = 1,
}
