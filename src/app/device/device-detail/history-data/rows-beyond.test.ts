import { expect, test } from 'vitest';
import { VirtualDeviceHistoryDataRowDto } from '../../../core/service-proxies/platform/virtual-device-history-data.service-proxy';
import { rowsBeyond } from './rows-beyond';

/** What a server holds that logs to a fraction of a millisecond: a row is its minute, and which one of that minute it is. */
const log = ['1a', '2a', '3a', '3b', '3c', '3d', '4a', '5a'];
const rowOf = (text: string) => VirtualDeviceHistoryDataRowDto.fromJS({ time: `2026-05-04T03:0${text[0]}:00.0000001Z`, values: [text] });

/** The row at the start comes even where it is to be left out, as it was logged a little after that millisecond. */
function ask({ startTime, endTime, limit = 0, timeRange = 0 }: ReturnType<typeof rowsBeyond>['part']) {
  const minuteOf = (time: typeof startTime) => time?.toUTC().minute;
  const found = log.filter(text => {
    const minute = Number(text[0]);
    return minute >= (minuteOf(startTime) ?? 0) && (timeRange & 1 ? minute <= (minuteOf(endTime) ?? 9) : minute < (minuteOf(endTime) ?? 9));
  });
  return (limit > 0 ? found.slice(0, limit) : found.slice(limit)).map(rowOf);
}

test.each([
  ['later ones', '1a 2a', true, '3a'],
  ['later ones, where the newest come first', '2a 1a', true, '3a'],
  ['later ones, where the page ended among those of one time', '3a 3b', true, '3c 3d'],
  ['later ones than all of one time', '3a 3b 3c 3d', true, '4a 5a'],
  ['later ones at the end', '4a 5a', true, ''],
  ['earlier ones', '4a 5a', false, '3c 3d'],
  ['earlier ones, where the page ended among those of one time', '3d 3c', false, '3a 3b'],
  ['earlier ones at the start', '1a 2a', false, ''],
])('beyond the logged rows held lie %s', (_, held, isLater, expected) => {
  const { part, fresh } = rowsBeyond(held.split(' ').map(rowOf), isLater, 2);
  const answer = fresh(ask(part));
  expect(answer.map(({ values }) => values?.[0]).join(' ')).toBe(expected);
});
