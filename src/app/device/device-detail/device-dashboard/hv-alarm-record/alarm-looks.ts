import { Look, stateColour } from '../shared/look';

export enum EnumAlarmLevel {
  AlarmWarning = 0,
  AlarmMinor = 1,
  AlarmMajor = 2,
  AlarmCritical = 3,
}

/** The states in which an alarm is recorded. */
export enum EnumDisplayAlarmState {
  TriggerUnconfirmed = 0,
  TriggerConfirmed = 1,
  RecoveryUnconfirmed = 2,
  RecoveryConfirmed = 3,
}

/** What the hub says of an alarm, and all that there is to say of an event. */
export enum EnumAlarmState {
  AlarmStateRecovered = 0,
  AlarmStateTriggered = 1,
}

export const alarmLevels: Look<EnumAlarmLevel>[] = [
  { value: EnumAlarmLevel.AlarmWarning, name: 'Dashboard.AlarmWarning', colour: stateColour(5) },
  { value: EnumAlarmLevel.AlarmMinor, name: 'Dashboard.AlarmMinor', colour: stateColour(3) },
  { value: EnumAlarmLevel.AlarmMajor, name: 'Dashboard.AlarmMajor', colour: stateColour(2) },
  { value: EnumAlarmLevel.AlarmCritical, name: 'Dashboard.AlarmCritical', colour: stateColour(1) },
];

export const alarmStates: Look<EnumDisplayAlarmState>[] = [
  { value: EnumDisplayAlarmState.TriggerUnconfirmed, name: 'Dashboard.TriggerUnconfirmed', colour: stateColour(1) },
  { value: EnumDisplayAlarmState.TriggerConfirmed, name: 'Dashboard.TriggerConfirmed', colour: stateColour(2) },
  { value: EnumDisplayAlarmState.RecoveryUnconfirmed, name: 'Dashboard.RecoveryUnconfirmed', colour: stateColour(5) },
  { value: EnumDisplayAlarmState.RecoveryConfirmed, name: 'Dashboard.RecoveryConfirmed', colour: stateColour(4) },
];

/** What the table doesn't know passes for a minor alarm. */
export const levelLook = (level: unknown) => alarmLevels[Number(level ?? NaN)] ?? alarmLevels[EnumAlarmLevel.AlarmMinor];
/** What the table doesn't know passes for one that is up. */
export const stateLook = (state: unknown) => alarmStates[Number(state ?? NaN)] ?? alarmStates[EnumDisplayAlarmState.TriggerUnconfirmed];
