import { date } from '../kit/date';
import { code, id, list, number, text, value } from '../kit/field';
import { Json, record } from '../kit/record';

/** The link of a device. There is no 2. */
export enum VirtualDeviceCommunicationState {
  Online = 1,
  Offline = 3,
  Alarming = 4,
  Unbound = 5,
}
export enum EnumAlarmLevels {
  Warning,
  Minor,
  Major,
  Critical,
}
export enum EnumShowAlarmState {
  TriggerUnconfirmed,
  TriggerConfirmed,
  RecoveryUnconfirmed,
  RecoveryConfirmed,
}
export enum EnumEventState {
  Recovery,
  Trigger,
}
/** The rule that raised an event. */
export enum EnumTriggerRuleType {
  Threshold,
  Deviance,
  ChangeRate,
  Change,
  BitIndex,
}

export class DeviceDto extends record({
  id,
  name: text,
  deviceModelId: id,
  deviceModelName: text,
  serialNumber: text,
  communicationDeviceSns: list(text),
  deviceCommunicateState: code<VirtualDeviceCommunicationState>(),
  deviceGroupId: id,
  groupName: text,
  address: text,
  creatorName: text,
  creationTime: date,
  orderNumber: value,
  deviceDeliveryDate: date,
  virtualDeviceId: id,
  devicePattern: text,
  remark: text,
  deviceProductionDate: date,
  provinceId: id,
  cityId: id,
  districtId: id,
}) {}
/** A row of the device list. What its record doesn't know is there when the device has a picture or a status of its own. */
export type DeviceRow = Json<DeviceDto> & { thumbnailFilePath?: string; customStatus?: string; customColor?: string; iconByteString?: string };

export class HistoryAlarmDto extends record({
  id,
  deviceName: text,
  devicePattern: text,
  name: text,
  message: text,
  state: code<EnumShowAlarmState>(),
  triggeredTime: date,
  value,
  malfunctionCode: value,
  alarmLevel: code<EnumAlarmLevels>(),
  alarmGroupName: text,
  unit: text,
  halvaneVariableName: text,
  triggeredRuleDesp: text,
  delaySeconds: value,
  deadBand: value,
  recoveryValue: value,
  recoveryTime: date,
  confirmUserName: text,
  confirmTime: date,
  deviceGroupName: text,
}) {}
export class HistoryEventDto extends record({
  id,
  deviceName: text,
  eventName: text,
  eventContent: text,
  eventGroupName: text,
  halvaneVariableName: text,
  state: code<EnumEventState>(),
  value,
  unit: text,
  triggerRuleType: code<EnumTriggerRuleType>(),
  delaySeconds: value,
  deadBand: value,
  triggeredRuleDesp: text,
  triggeredTime: date,
  recoveryTime: date,
  recoveryValue: value,
}) {}

export class DeviceModelDto extends record({ deviceModelId: id, deviceModelName: text }) {}
export class DeviceGroupDto extends record({ deviceGroupId: id, parentId: id, displayName: text }) {}
export class DeviceRegionDto extends record({ regionId: id, name: text, parentId: id, shortName: text, levelType: value, cityCode: value, zipCode: value, mergerName: text, longitude: number, latitude: number, pinyin: text }) {}
export class DeviceStateCountDto extends record({ onlineDeviceNum: number, offlineDeviceNum: number, alarmingNum: number, unboundNum: number }) {}
