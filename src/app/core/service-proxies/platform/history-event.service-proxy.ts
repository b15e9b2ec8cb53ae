/*
 * Pages through past events and lists the names of event groups, one of the filters for those
 * pages. Unlike alarms, events can also be filtered by the time they recovered. The records carry
 * no confirmation, just a trigger and a recovery.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { date } from '../kit/date';
import { code, Id, id, list, number, text, value } from '../kit/field';
import { record } from '../kit/record';

export class HistoryEventDataDto extends record({
  id,
  deviceName: text,
  eventName: text,
  eventContent: text,
  eventGroupName: text,
  halvaneVariableName: text,
  state: code<HistoryEventDataDtoState>(),
  value,
  unit: text,
  triggerRuleType: code<HistoryEventDataDtoTriggerRuleType>(),
  delaySeconds: value,
  deadBand: value,
  triggeredRuleDesp: text,
  triggeredTime: date,
  recoveryTime: date,
  recoveryValue: value,
}) {}
export class PagedResultDtoOfHistoryEventDataDto extends record({ totalCount: number, items: list(() => HistoryEventDataDto) }) {}

@Injectable({ providedIn: 'root' })
export class HistoryEventServiceProxy extends PlatformClient {
  getHistoryEvents = this.getBy(
    'HistoryEvent/GetHistoryEvents',
    { virtualDeviceId: id, triggeredStartTime: date, triggeredEndTime: date, state: code<State2>(), eventGroupName: text, recoveryStartTime: date, recoveryEndTime: date, sorting: text, maxResultCount: number, skipCount: number },
    PagedResultDtoOfHistoryEventDataDto,
  );

  /**
   * The id goes out as `ConfigureId`; it isn't the `virtualDeviceId` that `getHistoryEvents`
   * takes, though both have the type `Id`.
   */
  getEventGroupNames(configureId?: Id) {
    return this.get('HistoryEvent/GetEventGroupNames', { ConfigureId: configureId }, list(text));
  }
}

/** 0 restored, 1 triggering. */
export enum State2 {
  /**
   * The sense is the reverse of the alarms' `State`: 0 means over here, but still triggered there.
   */
  _0 = 0,
  _1 = 1,
}

/** 0 restored, 1 triggering. */
export enum HistoryEventDataDtoState {
  _0 = 0,
  _1 = 1,
}

export enum HistoryEventDataDtoTriggerRuleType {
  _0 = 0,
  _1 = 1,
  _2 = 2,
  _3 = 3,
  _4 = 4,
}
