/*
 * Works one pushed alarm into the rows of the alarm table and returns the rows to show next. A
 * push doesn't say whether the alarm was confirmed, so on recovery the row's old state decides
 * which recovered state follows.
 */
import { DateTime } from 'luxon';
import { HistoryAlarmDataDto } from '../../../../core/service-proxies/platform/history-alarm.service-proxy';
import { HistoryAlarmWithAppid } from '../../../../share/virtual-device/hub-records';
import { putFirst } from '../shared/live-rows';
import { EnumAlarmState, EnumDisplayAlarmState as State } from './alarm-looks';

/**
 * Serves twice: as the step a state takes on recovery and, since its keys are just the triggered
 * states, as the test for a row that is still triggered.
 */
const recovered: Partial<Record<State, State>> = {
  [State.TriggerUnconfirmed]: State.RecoveryUnconfirmed,
  [State.TriggerConfirmed]: State.RecoveryConfirmed,
};

/** A triggered alarm comes first, unless it is shown as triggered already: the server repeats itself. One that recovers stays where it is. */
export function mergeAlarm(rows: HistoryAlarmDataDto[], alarm: HistoryAlarmWithAppid['alarm'], limit: number): HistoryAlarmDataDto[] {
  const shown = rows.find(({ id, state }) => String(id) === String(alarm.id) && state in recovered);
  if (alarm.state !== EnumAlarmState.AlarmStateTriggered) {
    // Without a match `shown` is undefined and equals no row, so the rows keep their contents.
    return rows.map(row => (row === shown ? new HistoryAlarmDataDto({ ...row, state: recovered[row.state] }) : row));
  }
  // Adding it again would turn a confirmed alarm back into an unconfirmed one.
  if (shown) return rows;
  const { id, name, message, alarmLevel } = alarm;
  // A time without a zone is read as UTC, not as the browser's local time.
  const triggeredTime = DateTime.fromISO(alarm.triggeredTime, { zone: 'utc' });
  const row = { id, name, message, alarmLevel: alarmLevel as HistoryAlarmDataDto['alarmLevel'], triggeredTime };
  return putFirst(rows, new HistoryAlarmDataDto({ ...row, state: State.TriggerUnconfirmed }), limit);
}
