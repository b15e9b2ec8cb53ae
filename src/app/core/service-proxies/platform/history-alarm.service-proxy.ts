/*
 * Asks the platform for current and for past alarms and reads both answers into the same paged
 * record. The two query fields are set once, when the service is constructed, from a path, the
 * kinds of the parameters and the class of the answer. Queries and records have separate enums
 * with equal numbers, which TypeScript treats as unrelated types.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { date } from '../kit/date';
import { code, id, list, number, text, value } from '../kit/field';
import { record } from '../kit/record';

export class HistoryAlarmDataDto extends record({
  id,
  deviceName: text,
  devicePattern: value,
  name: text,
  message: text,
  state: code<HistoryAlarmDataDtoState>(),
  triggeredTime: date,
  value,
  malfunctionCode: value,
  alarmLevel: code<HistoryAlarmDataDtoAlarmLevel>(),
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
}) {}
export class PagedResultDtoOfHistoryAlarmDataDto extends record({ totalCount: number, items: list(() => HistoryAlarmDataDto) }) {}

@Injectable({ providedIn: 'root' })
export class HistoryAlarmServiceProxy extends PlatformClient {
  /**
   * Takes no times, state or level; only `getHistoryAlarms` has those filters.
   */
  getCurrentAlarms = this.getBy('HistoryAlarm/GetCurrentAlarms', { virtualDeviceId: id, alarmName: text, alarmNames: list(text), sorting: text, maxResultCount: number, skipCount: number }, PagedResultDtoOfHistoryAlarmDataDto);

  getHistoryAlarms = this.getBy('HistoryAlarm/GetHistoryAlarms', { virtualDeviceId: id, triggeredStartTime: date, triggeredEndTime: date, state: code<State>(), alarmLevel: code<AlarmLevel>(), alarmNames: list(text), sorting: text, maxResultCount: number, skipCount: number }, PagedResultDtoOfHistoryAlarmDataDto);
}

/** 0 triggered, 1 triggered and confirmed, 2 recovered, 3 recovered and confirmed. */
export enum State {
  _0 = 0,
  _1 = 1,
  _2 = 2,
  /**
   * 3 is 2 + 1: the 2 says recovered and the 1 confirmed, so `state & 1` finds the confirmed
   * alarms, 1 and 3 alike.
   */
  _3 = 3,
}

/** 0 warning, 1 minor, 2 major, 3 critical. */
export enum AlarmLevel {
  _0 = 0,
  _1 = 1,
  _2 = 2,
  _3 = 3,
}

/** 0 triggered, 1 triggered and confirmed, 2 recovered, 3 recovered and confirmed. */
export enum HistoryAlarmDataDtoState {
  _0 = 0,
  _1 = 1,
  _2 = 2,
  _3 = 3,
}

/** 0 warning, 1 minor, 2 major, 3 critical. */
export enum HistoryAlarmDataDtoAlarmLevel {
  _0 = 0,
  _1 = 1,
  _2 = 2,
  _3 = 3,
}
