import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { date } from '../kit/date';
import { boolean, code, Id, id, list, map, named, number, one, RecordType, text, value } from '../kit/field';
import { record } from '../kit/record';
import { HdataChannel } from './history-channel.records';
import { DeviceForPunchTheClockDto } from './punch-the-clock.records';

export class DeviceModelListDto extends record({ name: text, industry: value, remark: text, configId: named('ConfigId', id), permissionCategory: code<DeviceModelListDtoPermissionCategory>(), id }) {}
export class BoxViewDto extends record({ serialNumber: text }) {}
export class DeviceListDto extends record({
  name: text,
  serialNumber: text,
  devicePattern: text,
  deviceModel: one(() => DeviceModelListDto),
  box: one(() => BoxViewDto),
  state: code<DeviceListDtoState>(),
  customStatus: value,
  customColor: value,
  iconByteString: text,
  orderNumber: value,
  alarmCount: number,
  companyName: text,
  deviceState: code<DeviceListDtoDeviceState>(),
  ostrelState: code<DeviceListDtoOstrelState>(),
  isBound: boolean,
  virtualDeviceId: number,
  configureId: number,
  thumbnailFilePath: text,
  id: number,
}) {}
export class PagedResultDtoOfDeviceListDto extends record({ totalCount: number, items: list(() => DeviceListDto) }) {}
export class GetGroupedDevicesResultDto extends record({ groupId: id, groupName: text, devices: list(() => DeviceListDto), subGroups: list((): RecordType<GetGroupedDevicesResultDto> => GetGroupedDevicesResultDto) }) {}
export class DeviceGroupFilterDto extends record({ deviceGroupId: id, deviceGroupName: text, parentGroupId: id, selected: boolean }) {}
export class DeviceModelFilterDto extends record({ id, name: text, selected: boolean }) {}
export class PagedResultDtoOfDeviceForPunchTheClockDto extends record({ totalCount: number, items: list(() => DeviceForPunchTheClockDto) }) {}
export class UpdateDeviceAddressDto extends record({ longitude: number, latitude: number, publishTime: date, id: number }) {}
export class GetDeviceModelsOutputDto extends record({ id, name: text }) {}
export class DeviceAddressDto extends record({ cityId: id, districtId: id, provinceId: id }) {}
export class CreateDeviceFromAppInputDto extends record({
  deviceGroupId: id,
  deviceModelId: id,
  deviceName: text,
  serialNumber: text,
  devicePattern: text,
  locationAcquisitionMode: code<CreateDeviceFromAppInputDtoLocationAcquisitionMode>(),
  locationSourceType: code<CreateDeviceFromAppInputDtoLocationSourceType>(),
  deviceAddress: one(() => DeviceAddressDto),
  longitude: number,
  latitude: number,
  address: text,
  approximateAddress: text,
  isGaode: boolean,
}) {}
export class CreateDeviceFromAppResultDto extends record({ deviceId: id, virtualDeviceId: id }) {}
export class UpdateDeviceFromAppInputDto extends record({
  id,
  deviceGroupId: id,
  deviceModelId: id,
  deviceName: text,
  serialNumber: text,
  devicePattern: text,
  deviceAddress: one(() => DeviceAddressDto),
  longitude: number,
  latitude: number,
  address: text,
  approximateAddress: text,
  locationAcquisitionMode: code<UpdateDeviceFromAppInputDtoLocationAcquisitionMode>(),
  locationSourceType: code<UpdateDeviceFromAppInputDtoLocationSourceType>(),
  isGaode: boolean,
}) {}
export class CurrentAlarmDto extends record({ uid: id, alarmMessage: text, lastTriggeredTime: date, name: text, alarmState: code<CurrentAlarmDtoAlarmState>(), value: map(), deviceId: id, dataSourceCode: text, dataSourceName: text }) {}
export class IListResultOfCurrentAlarmDto extends record({ items: list(() => CurrentAlarmDto) }) {}
export class ConfirmAlarmDto extends record({ dataSourceCode: text, alarmUid: id, id }) {}
export class HistoryAlarmDto extends record({ name: text, action: code<HistoryAlarmDtoAction>(), message: text, value: map(), timestamp: date }) {}
export class ListResultDtoOfHistoryAlarmDto extends record({ items: list(() => HistoryAlarmDto) }) {}
export class DeviceHistoryDataItemDto extends record({ uid: id, name: text, boxId: id, channels: list(() => HdataChannel) }) {}
/** A positive limit asks for the rows after the start, a negative one for those before the end. */
export class GetDeviceHistoryDataDto extends record({ deviceId: id, dataSourceCode: text, startTime: date, endTime: date, limit: number, hdataItemName: text, channelNames: list(text), timeRange: code<GetDeviceHistoryDataDtoTimeRange>() }) {}
export class DeviceHistoryDataRowDto extends record({ time: date, values: list(value) }) {}
export class DeviceRowHistoryDataDto extends record({ rows: list(() => DeviceHistoryDataRowDto), errorMessage: text }) {}
export class OemDeviceInfoDto extends record({
  name: text,
  deviceModelName: text,
  serialNumber: text,
  companyName: text,
  address: text,
  commDeviceSn: text,
  remark: text,
  deviceGroupId: id,
  deviceGroup: text,
  devicePattern: text,
  commDeviceType: code<OemDeviceInfoDtoCommDeviceType>(),
  longitude: number,
  latitude: number,
  deviceModelId: id,
  virtualDeviceId: id,
  approximateAddress: text,
  locationAcquisitionMode: code<OemDeviceInfoDtoLocationAcquisitionMode>(),
  locationSourceType: code<OemDeviceInfoDtoLocationSourceType>(),
  provinceId: id,
  cityId: id,
  districtId: id,
  id,
}) {}
export class DeviceIdDto extends record({ id }) {}
export class DeviceForMonitorDto extends record({ configureId: id, boxSerialNumber: text }) {}
export class DeviceInfoDto extends record({ name: text, serialNumber: text, orderNumber: value, state: code<DeviceInfoDtoState>(), address: text, deviceModelName: text, boxSerialNumber: text, commDeviceSn: text, remark: text, devicePattern: text, id }) {}

@Injectable({ providedIn: 'root' })
export class DeviceServiceProxy extends PlatformClient {
  updateDeviceAddress(input: UpdateDeviceAddressDto) {
    return this.put('Device/UpdateDeviceAddress', input);
  }

  getDevicesV2(serialNumber?: string, boxSerialNumber?: string) {
    return this.get('Device/GetDevicesV2', { SerialNumber: serialNumber, BoxSerialNumber: boxSerialNumber }, list(DeviceListDto));
  }

  getDeviceModelsV2(deviceModelName?: string) {
    return this.get('Device/GetDeviceModelsV2', { DeviceModelName: deviceModelName }, list(GetDeviceModelsOutputDto));
  }

  createDeviceFromApp(input: CreateDeviceFromAppInputDto) {
    return this.post('Device/CreateDeviceFromApp', input, CreateDeviceFromAppResultDto);
  }

  updateDeviceFromApp(input: UpdateDeviceFromAppInputDto) {
    return this.put('Device/UpdateDeviceFromApp', input);
  }

  getGroupedDevices = this.getBy('Device/GetGroupedDevices', { filter: text, selectedDeviceModelIds: list(id), selectedDeviceGroupId: id, deviceState: list(code<DeviceState>()), isUnGroup: boolean, sorting: text, maxResultCount: number, skipCount: number }, list(GetGroupedDevicesResultDto));

  getDevices = this.getBy('Device/GetDevices', { filter: text, selectedDeviceModelIds: list(id), selectedDeviceGroupId: id, deviceState: list(code<DeviceState2>()), isUnGroup: boolean, sorting: text, maxResultCount: number, skipCount: number }, PagedResultDtoOfDeviceListDto);

  getDeviceForRepair(id?: Id) {
    return this.get('Device/GetDeviceForRepair', { Id: id }, DeviceListDto);
  }

  getDeviceForPunchTheClock = this.getBy('Device/GetDeviceForPunchTheClock', { selectedDeviceId: id, filter: text, sorting: text, maxResultCount: number, skipCount: number }, PagedResultDtoOfDeviceForPunchTheClockDto);

  /** @deprecated `VirtualDeviceServiceProxy` took its place. */
  isDeviceBound(input: DeviceIdDto) {
    return this.post('Device/IsDeviceBound', input, boolean);
  }

  /** @deprecated `VirtualDeviceAlarmServiceProxy` took its place. */
  getCurrentAlarms(id?: Id) {
    return this.get('Device/GetCurrentAlarms', { Id: id }, IListResultOfCurrentAlarmDto);
  }

  /** @deprecated `VirtualDeviceAlarmServiceProxy` took its place. */
  confirmAlarm(input: ConfirmAlarmDto) {
    return this.post('Device/ConfirmAlarm', input);
  }

  /** @deprecated `VirtualDeviceAlarmServiceProxy` took its place. */
  getHistoryAlarms = this.getBy('Device/GetHistoryAlarms', { dataSourceCode: text, alarmName: text, startDate: date, endDate: date, limit: number, id }, ListResultDtoOfHistoryAlarmDto);

  getDeviceForMonitor(id?: Id) {
    return this.get('Device/GetDeviceForMonitor', { Id: id }, DeviceForMonitorDto);
  }

  getUserNotificationsUnreadCount() {
    return this.get('Device/GetUserNotificationsUnreadCount', {}, number);
  }

  /** @deprecated `VirtualDeviceHistoryDataServiceProxy` took its place. */
  postByRowHistoryData(input: GetDeviceHistoryDataDto) {
    return this.post('Device/PostByRowHistoryData', input, DeviceRowHistoryDataDto);
  }

  /** @deprecated `VirtualDeviceHistoryDataServiceProxy` took its place. */
  pullHistoryData(input: GetDeviceHistoryDataDto) {
    return this.post('Device/PullHistoryData', input, DeviceRowHistoryDataDto);
  }

  getDeviceInfo(id?: Id) {
    return this.get('Device/GetDeviceInfo', { Id: id }, DeviceInfoDto);
  }

  /** @deprecated `VirtualDeviceHistoryDataServiceProxy` took its place. */
  getHistoryDataItems(dataSourceCode?: string, id?: Id) {
    return this.get('Device/GetHistoryDataItems', { DataSourceCode: dataSourceCode, Id: id }, list(DeviceHistoryDataItemDto));
  }

  getOemDeviceInfo(id?: Id) {
    return this.get('Device/GetOemDeviceInfo', { Id: id }, OemDeviceInfoDto);
  }

  getDeviceGroups() {
    return this.get('Device/GetDeviceGroups', {}, list(DeviceGroupFilterDto));
  }

  getDeviceModels() {
    return this.get('Device/GetDeviceModels', {}, list(DeviceModelFilterDto));
  }
}

/** 1 online, 3 offline, 4 alarming, 5 unbound. */
export enum DeviceState {
  _1 = 1,
  _3 = 3,
  _4 = 4,
  _5 = 5,
}

/** 1 online, 3 offline, 4 alarming, 5 unbound. */
export enum DeviceState2 {
  _1 = 1,
  _3 = 3,
  _4 = 4,
  _5 = 5,
}

/** 1 in stock, 2 shipped, 3 awaiting installation, 4 installed, 5 awaiting test, 6 out of service, 7 faulty. */
export enum DeviceListDtoState {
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
export enum DeviceListDtoDeviceState {
  _1 = 1,
  _3 = 3,
  _4 = 4,
  _5 = 5,
}

/** 1 online, 3 offline, 4 alarming, 5 unbound. */
export enum DeviceListDtoOstrelState {
  _1 = 1,
  _3 = 3,
  _4 = 4,
  _5 = 5,
}

export enum DeviceModelListDtoPermissionCategory {
  _0 = 0,
  _1 = 1,
}

/** Whether the position is acquired by itself: 0 no, 1 yes. */
export enum CreateDeviceFromAppInputDtoLocationAcquisitionMode {
  _0 = 0,
  _1 = 1,
}

export enum CreateDeviceFromAppInputDtoLocationSourceType {
  _0 = 0,
  _1 = 1,
}

/** Whether the position is acquired by itself: 0 no, 1 yes. */
export enum UpdateDeviceFromAppInputDtoLocationAcquisitionMode {
  _0 = 0,
  _1 = 1,
}

export enum UpdateDeviceFromAppInputDtoLocationSourceType {
  _0 = 0,
  _1 = 1,
}

/** 1 and 4 are active. */
export enum CurrentAlarmDtoAlarmState {
  _0 = 0,
  _1 = 1,
  _2 = 2,
  _4 = 4,
}

/** 1 triggered, anything else recovered. */
export enum HistoryAlarmDtoAction {
  _0 = 0,
  _1 = 1,
  _2 = 2,
  _3 = 3,
}

/** Which ends of the time belong to it: 0 neither, 1 the end, 2 the start, 3 both. */
export enum GetDeviceHistoryDataDtoTimeRange {
  _0 = 0,
  _1 = 1,
  _2 = 2,
  _3 = 3,
}

export enum OemDeviceInfoDtoCommDeviceType {
  _1 = 1,
  _2 = 2,
}

/** Whether the position is acquired by itself: 0 no, 1 yes. */
export enum OemDeviceInfoDtoLocationAcquisitionMode {
  _0 = 0,
  _1 = 1,
}

export enum OemDeviceInfoDtoLocationSourceType {
  _0 = 0,
  _1 = 1,
}

/** 1 in stock, 2 shipped, 3 awaiting installation, 4 installed, 5 awaiting test, 6 out of service, 7 faulty. */
export enum DeviceInfoDtoState {
  _0 = 0,
  _1 = 1,
  _2 = 2,
  _3 = 3,
  _4 = 4,
  _5 = 5,
  _6 = 6,
  _7 = 7,
}
