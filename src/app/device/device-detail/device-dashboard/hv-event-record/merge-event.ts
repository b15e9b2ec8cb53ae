/*
 * Works one pushed event into the rows of the event table and returns the rows to show next. The
 * time of recovery decides the way: with one, a row that is still going on is marked as over in
 * its place; without one, a new row is handed to `putFirst` together with the limit.
 */
import { DateTime } from 'luxon';
import { HistoryEventDataDto } from '../../../../core/service-proxies/platform/history-event.service-proxy';
import { HistoryEventWithAppid } from '../../../../share/virtual-device/hub-records';
import { EnumAlarmState } from '../hv-alarm-record/alarm-looks';
import { putFirst } from '../shared/live-rows';

/**
 * Applies to times that name no zone; one with an offset of its own keeps its moment.
 */
const utc = (time: string) => DateTime.fromISO(time, { zone: 'utc' });

/** A triggered event comes first, in place of an older row of it. One that is over stays where it is. */
export function mergeEvent(rows: HistoryEventDataDto[], event: HistoryEventWithAppid['event'], limit: number): HistoryEventDataDto[] {
  const { id, eventName, eventContent, triggeredTime, recoveryTime } = event;
  if (recoveryTime) {
    const over = { state: EnumAlarmState.AlarmStateRecovered, recoveryTime: utc(recoveryTime) } as const;
    // A row that is over already doesn't match, so a repeated push leaves its time of recovery
    // alone. Ids and states may be texts or numbers on either side.
    const isGoingOn = (row: HistoryEventDataDto) =>
      String(row.id) === String(id) && Number(row.state) === EnumAlarmState.AlarmStateTriggered;
    return rows.map(row => (isGoingOn(row) ? new HistoryEventDataDto({ ...row, ...over }) : row));
  }
  // Built from the push alone: when event 3 is shown as over and triggers again, its new row has
  // no time of recovery.
  const row = { id, eventName, eventContent, state: EnumAlarmState.AlarmStateTriggered, triggeredTime: utc(triggeredTime) } as const;
  return putFirst(rows, new HistoryEventDataDto(row), limit);
}
