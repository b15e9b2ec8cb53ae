import { DateTime } from 'luxon';
import { AlarmPage, AlarmRow, GetAlarmsArgs, GetHistoryDataArgs, HistoryDataModel, HistoryDataValue } from '../public_api';

const minute = 60_000;
/** Between one row and the next: a whole day fits into a curve's page. */
const interval = 3 * minute;
const day = 24 * 60 * minute;

/** Rows of a machine's past, each channel a wave of its own. Two items hold none, and one none of the last hour. */
export function readHistory(args: GetHistoryDataArgs): HistoryDataModel {
  const { dataItemName, channelNames = [], startTime, endTime, limit = 0, rangeType = 0 } = args;
  if (dataItemName === 'unbound' || dataItemName === 'empty') return new HistoryDataModel(undefined, dataItemName === 'unbound', []);
  const [start, end] = [
    startTime!.toMillis(),
    Math.min(endTime!.toMillis(), dataItemName === 'past' ? Date.now() - 60 * minute : Infinity),
  ];
  const times: number[] = [];
  for (let time = Math.ceil(start / interval) * interval; time <= end; time += interval) {
    // The range's number holds a bit for each end that belongs to it.
    if ((time > start || rangeType & 2) && (time < end || rangeType & 1)) times.push(time);
  }
  if (limit < 0) times.reverse();
  const rows = times.slice(0, Math.abs(limit)).map(time => {
    const values = channelNames.map((_, index) => 50 + 40 * Math.sin((time / minute / 20) * (index + 1)));
    return new HistoryDataValue(DateTime.fromMillis(time), values);
  });
  return new HistoryDataModel(undefined, false, rows);
}

const pastAlarms: AlarmRow[] = Array.from({ length: 40 }, (_, index) => ({
  name: ['High temperature', 'Low pressure', 'Pump blocked'][index % 3],
  message: `Event ${index + 1} of the last days`,
  alarmLevel: index % 4,
  triggeredTime: DateTime.fromMillis(Math.floor(Date.now() / minute) * minute - index * (day / 5)),
}));

export function readAlarms(current: AlarmRow[] | undefined, args: GetAlarmsArgs): AlarmPage {
  const { alarmNames = [], triggeredStartTime, triggeredEndTime, skipCount = 0, maxResultCount = 10 } = args;
  const items = (current ?? pastAlarms).filter(
    ({ name, triggeredTime = DateTime.now() }) =>
      alarmNames.includes(name) &&
      !(triggeredStartTime && triggeredTime < triggeredStartTime) &&
      !(triggeredEndTime && triggeredTime > triggeredEndTime),
  );
  return { totalCount: items.length, items: items.slice(skipCount, skipCount + maxResultCount) };
}
