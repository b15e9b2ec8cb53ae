/*
 * Checks `mergeAlarm` with a table of cases in which rows and results are written as short texts.
 * Each case parses its rows, applies one push with a limit of three rows and compares the outcome
 * in the same notation, so order, length and states are checked at once.
 */
import { expect, test } from 'vitest';
import { HistoryAlarmDataDto } from '../../../../core/service-proxies/platform/history-alarm.service-proxy';
import { mergeAlarm } from './merge-alarm';

// Each row is its id and its state: 0 triggered, 1 triggered and confirmed, 2 recovered, 3 recovered and confirmed.
test.each([
  ['a new one comes first and takes the last row', '1:2 2:0 3:0', '4 triggers', '4:0 1:2 2:0'],
  ['a short page keeps its last row', '1:2', '4 triggers', '4:0 1:2'],
  ['one that is up already stays as it is', '1:2 2:1 3:0', '2 triggers', '1:2 2:1 3:0'],
  ['one that comes up again moves to the top', '1:2 2:0 3:3', '3 triggers', '3:0 1:2 2:0'],
  ['recovers where it stands', '1:0 2:0 3:0', '2 recovers', '1:0 2:2 3:0'],
  ['recovers as confirmed as it was', '1:0 2:1', '2 recovers', '1:0 2:3'],
  ['one that is not shown recovers unseen', '1:0 2:3', '7 recovers', '1:0 2:3'],
])('of pushed alarms, %s', (_, before, push, after) => {
  const rows = before.split(' ').map(row => {
    const [id, state] = row.split(':').map(Number);
    return new HistoryAlarmDataDto({ id, state: state as HistoryAlarmDataDto['state'] });
  });
  // The id stays a text while those of the rows are numbers, so a match has to work across both.
  const [id, way] = push.split(' ');
  // A push has codes of its own: here 1 is triggered and 0 recovered, whereas 0 in a row means
  // triggered and unconfirmed.
  const alarm = { id, name: '', message: '', state: way === 'triggers' ? 1 : 0, triggeredTime: '2026-05-01T08:00:00', alarmLevel: 2 };
  const merged = mergeAlarm(rows, alarm, 3);
  expect(merged.map(row => `${row.id}:${row.state}`).join(' ')).toBe(after);
});
