import { Look } from '../shared/look';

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
  { value: EnumAlarmLevel.AlarmWarning, name: 'Dashboard.AlarmWarning', color: 'var(--default-state-color5)' },
  { value: EnumAlarmLevel.AlarmMinor, name: 'Dashboard.AlarmMinor', color: 'var(--default-state-color3)' },
  { value: EnumAlarmLevel.AlarmMajor, name: 'Dashboard.AlarmMajor', color: 'var(--default-state-color2)' },
  { value: EnumAlarmLevel.AlarmCritical, name: 'Dashboard.AlarmCritical', color: 'var(--default-state-color1)' },
];

export const alarmStates: Look<EnumDisplayAlarmState>[] = [
  { value: EnumDisplayAlarmState.TriggerUnconfirmed, name: 'Dashboard.TriggerUnconfirmed', color: 'var(--default-state-color1)' },
  { value: EnumDisplayAlarmState.TriggerConfirmed, name: 'Dashboard.TriggerConfirmed', color: 'var(--default-state-color2)' },
  { value: EnumDisplayAlarmState.RecoveryUnconfirmed, name: 'Dashboard.RecoveryUnconfirmed', color: 'var(--default-state-color5)' },
  { value: EnumDisplayAlarmState.RecoveryConfirmed, name: 'Dashboard.RecoveryConfirmed', color: 'var(--default-state-color4)' },
];

/** What the table doesn't know passes for a minor alarm. */
export const levelLook = (level: unknown) => alarmLevels[Number(level ?? NaN)] ?? alarmLevels[EnumAlarmLevel.AlarmMinor];
/** What the table doesn't know passes for one that is up. */
export const stateLook = (state: unknown) => alarmStates[Number(state ?? NaN)] ?? alarmStates[EnumDisplayAlarmState.TriggerUnconfirmed];
