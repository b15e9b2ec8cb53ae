/*
 * Describes the messages about alarms and events that a subscriber gets, and posts a body to the
 * callback for them. The two records differ in their times: an alarm has a state and one time, an
 * event has a recovery time instead of a state.
 */
import { Injectable } from '@angular/core';
import { TicketClient } from '../kit/families';
import { code, id, text, value } from '../kit/field';
import { record } from '../kit/record';
import { EnumAlarmLevels } from './device.records';

/**
 * The numbers come from the order: `Recovered` is 0 and `Triggered` is 1. A member put before them
 * would shift both, and a bare truth test takes `Recovered` for no state.
 */
export enum AlarmState {
  Recovered,
  Triggered,
}

// Their times stay texts.
export class SubscribedAlarmMessage extends record({ subscriber: value, virtualDeviceId: id, deviceId: id, deviceName: text, name: text, message: text, state: code<AlarmState>(), triggeredTime: text, alarmLevel: code<EnumAlarmLevels>(), alarmGroupName: text, value, triggeredRuleDesp: text }) {}
export class SubscribedEventMessage extends record({ subscriber: value, virtualDeviceId: id, deviceName: text, name: text, message: text, eventGroupName: text, triggeredTime: text, recoveryTime: text, variableName: text, value, triggeredRuleDesp: text }) {}

@Injectable({ providedIn: 'root' })
export class SubscribedServiceProxy extends TicketClient {
  callbackPost(body?: unknown) {
    return this.post('/api/alarm/subscribed/callback', body);
  }
}
