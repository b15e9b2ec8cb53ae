import { DateTime } from 'luxon';
import { VirtualDeviceCurrentAlarmDto } from '../../../core/service-proxies/platform/virtual-device-alarm.service-proxy';
import { DataSourceBindChange, VirtualDeviceAlarmModel } from '../../../share/virtual-device/hub-records';

type Alarms = VirtualDeviceCurrentAlarmDto[];

/** Whether an alarm is up still. */
export function isActive(state?: number): boolean {
  return state === 1 || state === 4;
}

export function orderByTriggeredTimeDesc(alarms: Alarms): Alarms {
  const time = ({ triggeredTime }: VirtualDeviceCurrentAlarmDto) => triggeredTime?.toMillis() || 0;
  return [...alarms].sort((one, other) => time(other) - time(one));
}

/** The device's alarms after one of them has been raised, changed or ended. */
export function withPush(alarms: Alarms, { uid: _, state, triggeredTime, ...pushed }: VirtualDeviceAlarmModel): Alarms {
  const isSame = (alarm: VirtualDeviceCurrentAlarmDto) => alarm.dataSourceCode === pushed.dataSourceCode && alarm.name === pushed.name;
  if (!isActive(state)) return alarms.filter(alarm => !isSame(alarm));
  // The hub's times are UTC without saying so.
  const time = triggeredTime && DateTime.fromISO(triggeredTime, { zone: 'utc' }).toISO();
  const now = VirtualDeviceCurrentAlarmDto.fromJS({ ...pushed, alarmState: state, triggeredTime: time });
  const isKnown = alarms.some(isSame);
  return isKnown ? alarms.map(alarm => (isSame(alarm) ? new VirtualDeviceCurrentAlarmDto({ ...alarm, ...now }) : alarm)) : [...alarms, now];
}

/** Nobody hears any more of the alarms of a data source that was unbound. */
export function withBinding(alarms: Alarms, { dataSourceCode, isBind }: DataSourceBindChange): Alarms {
  return isBind || dataSourceCode == null ? alarms : alarms.filter(alarm => alarm.dataSourceCode !== dataSourceCode);
}
