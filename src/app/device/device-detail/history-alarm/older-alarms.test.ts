/*
 * Pages through alarms with `olderAlarms` against a server played by an array, which filters by
 * time and cuts off at a limit. Joined together, the pages must give the whole array, in order and
 * without repeats.
 */
import { DateTime } from 'luxon';
import { lastValueFrom, of } from 'rxjs';
import { expect, test } from 'vitest';
import { olderAlarms } from './older-alarms';

/**
 * Alarms of one call share time and name, so only their count tells them apart.
 */
const at = (time: number, count = 1, name = String(time)) =>
  Array.from({ length: count }, () => ({ name, timestamp: DateTime.fromMillis(time) }));

test.each([
  // what there is, newest first, and how many the server gives at most
  ['thirty of one instant', [...at(9, 3), ...at(5, 30), ...at(4, 2)], Infinity],
  ['sixty alone', at(5, 60), Infinity],
  ['forty-five, of which some read alike', [...at(5, 20, 'alike'), ...at(5, 5), ...at(5, 20, 'alike')], Infinity],
  ['each at another time', Array.from({ length: 45 }, (_, index) => at(99 - index)).flat(), 20],
])('all past alarms are had once: %s', async (_, all, most) => {
  const held: typeof all = all.slice(0, 20);
  // Nine turns are more than any case needs: sixty alarms are complete after two, and the others
  // must add nothing.
  for (let pages = 0; pages < 9; pages++) {
    const next = olderAlarms(held, 20, (end, limit) => of(all.filter(alarm => alarm.timestamp <= end).slice(0, Math.min(limit, most))));
    held.push(...(await lastValueFrom(next)));
  }
  expect(held).toEqual(all);
});

test('those before the instant come even where the server never gives more than a page of it', async () => {
  const all = [...at(5, 30), ...at(4, 2)];
  const next = olderAlarms(all.slice(0, 20), 20, end => of(all.filter(alarm => alarm.timestamp <= end).slice(0, 20)));
  expect(await lastValueFrom(next)).toEqual(at(4, 2));
});
