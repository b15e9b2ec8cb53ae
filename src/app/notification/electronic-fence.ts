export enum EnumDeviceAlarmState {
  Recovered = 0,
  Triggered = 1,
}

export enum EnumAlarmLevel {
  AlarmWarning = 0,
  AlarmMinor = 1,
  AlarmMajor = 2,
  AlarmCritical = 3,
}

/** The key of the state's name. Whatever isn't triggered has recovered. */
export function alarmStateKey(state: unknown): string {
  return `Notification.${EnumDeviceAlarmState[state === EnumDeviceAlarmState.Triggered ? state : EnumDeviceAlarmState.Recovered]}`;
}

/** The key of the level's name; nothing for one that has none. */
export function alarmLevelKey(level: unknown): string {
  const name = typeof level === 'number' ? EnumAlarmLevel[level] : undefined;
  return name ? `Notification.${name}` : '';
}
