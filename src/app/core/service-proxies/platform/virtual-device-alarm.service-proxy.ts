/*
 * Reads the current and past alarms of a virtual device and confirms one of them. The two read
 * methods wrap their rows in `items`. `getHistoryAlarms` is a field, not a method: `getBy` builds
 * it when the service is constructed, from a table that gives a kind for each parameter.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { date } from '../kit/date';
import { code, Id, id, list, map, number, text } from '../kit/field';
import { record } from '../kit/record';

/**
 * `uid` identifies the alarm and `virtualDeviceId` the device; a confirmation needs both, with
 * `dataSourceCode`.
 */
export class VirtualDeviceCurrentAlarmDto extends record({ uid: id, message: text, alarmMessage: text, lastTriggeredTime: date, triggeredTime: date, name: text, alarmState: code<VirtualDeviceCurrentAlarmDtoAlarmState>(), value: map(), virtualDeviceId: number, dataSourceCode: text, dataSourceName: text }) {}
export class IListResultOfVirtualDeviceCurrentAlarmDto extends record({ items: list(() => VirtualDeviceCurrentAlarmDto) }) {}
/**
 * The lone `id` is shorthand for a field named `id` of the kind `id`, so renaming the import would
 * rename the field on the wire. It stands for the virtual device, while the alarm is in
 * `alarmUid`.
 */
export class VirtualDeviceConfirmAlarmDto extends record({ dataSourceCode: text, alarmUid: number, id }) {}
export class VirtualDeviceHistoryAlarmDto extends record({ name: text, action: code<VirtualDeviceHistoryAlarmDtoAction>(), message: text, value: map(), timestamp: date }) {}
export class ListResultDtoOfVirtualDeviceHistoryAlarmDto extends record({ items: list(() => VirtualDeviceHistoryAlarmDto) }) {}

/** The ids asked for are those of virtual devices. */
@Injectable({ providedIn: 'root' })
export class VirtualDeviceAlarmServiceProxy extends PlatformClient {
  getCurrentAlarms(id?: Id) {
    return this.get('VirtualDeviceAlarm/GetCurrentAlarms', { Id: id }, IListResultOfVirtualDeviceCurrentAlarmDto);
  }

  confirmAlarm(input: VirtualDeviceConfirmAlarmDto) {
    return this.post('VirtualDeviceAlarm/ConfirmAlarm', input);
  }

  /** The newest of the time with a negative limit. */
  getHistoryAlarms = this.getBy('VirtualDeviceAlarm/GetHistoryAlarms', { dataSourceCode: text, alarmName: text, startDate: date, endDate: date, limit: number, id }, ListResultDtoOfVirtualDeviceHistoryAlarmDto);
}

/** 1 and 4 are active. */
export enum VirtualDeviceCurrentAlarmDtoAlarmState {
  _0 = 0,
  _1 = 1,
  _2 = 2,
  /**
   * The values are not consecutive, as 3 is left out, so do not use them as positions in a list.
   */
  _4 = 4,
}

/** 1 triggered, anything else recovered. */
export enum VirtualDeviceHistoryAlarmDtoAction {
  _0 = 0,
  _1 = 1,
  _2 = 2,
  _3 = 3,
}
