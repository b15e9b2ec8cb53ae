import { Injectable } from '@angular/core';
import { DateTime } from 'luxon';
import { PlatformClient } from '../kit/families';
import { code, date, Id, id, list, number, text, value } from '../kit/field';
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
  getCurrentAlarms(virtualDeviceId?: Id, alarmName?: string, alarmNames?: string[], sorting?: string, maxResultCount?: number, skipCount?: number) {
    return this.get('HistoryAlarm/GetCurrentAlarms', { VirtualDeviceId: virtualDeviceId, AlarmName: alarmName, AlarmNames: alarmNames, Sorting: sorting, MaxResultCount: maxResultCount, SkipCount: skipCount }, PagedResultDtoOfHistoryAlarmDataDto);
  }

  getHistoryAlarms(virtualDeviceId?: Id, triggeredStartTime?: DateTime, triggeredEndTime?: DateTime, state?: State, alarmLevel?: AlarmLevel, alarmNames?: string[], sorting?: string, maxResultCount?: number, skipCount?: number) {
    return this.get(
      'HistoryAlarm/GetHistoryAlarms',
      { VirtualDeviceId: virtualDeviceId, TriggeredStartTime: triggeredStartTime, TriggeredEndTime: triggeredEndTime, State: state, AlarmLevel: alarmLevel, AlarmNames: alarmNames, Sorting: sorting, MaxResultCount: maxResultCount, SkipCount: skipCount },
      PagedResultDtoOfHistoryAlarmDataDto,
    );
  }
}

/** 0 triggered, 1 triggered and confirmed, 2 recovered, 3 recovered and confirmed. */
export enum State {
  _0 = 0,
  _1 = 1,
  _2 = 2,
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
