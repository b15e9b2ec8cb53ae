/*
 * Checks that `rowCurves` turns rows into points of rising time, with numbers for texts and gaps
 * for nulls.
 */
import { expect, test } from 'vitest';
import { VirtualDeviceHistoryDataRowDto } from '../../../core/service-proxies/platform/virtual-device-history-data.service-proxy';
import { rowCurves } from './row-curves';

test('curves run forward whichever way the rows do, and show what stands alone between gaps', () => {
  // The times fall from 03:09 to 03:05. The 5 comes last, behind the gap at 03:08, so it needs a
  // symbol to be seen.
  const rows = [5, null, '2.5', 1, null].map((value, index) =>
    VirtualDeviceHistoryDataRowDto.fromJS({ time: `2026-05-04T03:0${9 - index}:00Z`, values: [value] }),
  );
  const at = (minute: number) => Date.UTC(2026, 4, 4, 3, minute);
  expect(rowCurves(rows, ['level'], []).series).toMatchObject([
    { name: 'level', data: [[at(5), null], [at(6), 1], [at(7), 2.5], [at(8), null], { value: [at(9), 5], symbol: 'circle' }] },
  ]);
});
