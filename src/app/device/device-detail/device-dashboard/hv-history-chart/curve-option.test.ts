/*
 * Checks which data and symbols `curveOption` makes of raw values of mixed types, given in either
 * order of time.
 */
import { expect, test } from 'vitest';
import { HistoricalCurveDataDto } from '../../../../core/service-proxies/platform/history-variable-data.service-proxy';
import { curveOption } from './curve-option';

test('a curve runs forward whichever way its points come, and a value that stands alone is a dot', () => {
  const times = ['2026-05-04T03:00:00Z', '2026-05-04T03:01:00Z', '2026-05-04T03:02:00Z', '2026-05-04T03:03:00Z'];
  const draw = (...values: unknown[]) =>
    curveOption(
      [{ name: 'level', points: values.map((value, index) => new HistoricalCurveDataDto({ timeStamp: times[index], value })) }],
      [],
    ).series;
  const at = times.map(time => Date.parse(time));
  const dot = { value: [at[0], 5], symbol: 'circle' };
  expect(draw(5)).toMatchObject([{ symbol: 'none', data: [dot] }]);
  // Neither 'off' nor '' is a number, so both leave gaps, while true counts as 1. That leaves 5
  // and 1 without neighbours, and each becomes a dot.
  expect(draw(5, 'off', true, '')).toMatchObject([{ data: [dot, [at[1], null], { value: [at[2], 1] }, [at[3], null]] }]);
  const curve = [{ data: [dot, [at[1], null], [at[2], 1], [at[3], 2]] }];
  expect(draw(5, null, 1, 2)).toMatchObject(curve);
  // `draw` reads `times` at each call, so turning it round in place makes the points come latest
  // first. `at` was made before and still runs forward.
  times.reverse();
  expect(draw(2, 1, null, 5)).toMatchObject(curve);
});
