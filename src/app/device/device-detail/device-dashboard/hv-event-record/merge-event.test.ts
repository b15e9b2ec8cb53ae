/*
 * Checks `mergeEvent` in two ways: where rows go and how they end, through a table of cases with a
 * limit of three rows, and how the hub's times are read, in a test of its own. Rows and results
 * share one short notation, so order and states are compared together.
 */
import { expect, test } from 'vitest';
import { HistoryEventDataDto } from '../../../../core/service-proxies/platform/history-event.service-proxy';
import { dateTimeText } from '../../../../share/dates';
import { mergeEvent } from './merge-event';

/**
 * A push with this time is about an event that is over; without one the event counts as triggered.
 */
const over = '2026-05-01T08:10:00Z';

// Each row is its id and its state: 1 going on, 0 over.
test.each([
  ['a new one comes first and takes the last row', '1:0 2:1 3:0', 4, undefined, '4:1 1:0 2:1'],
  ['one that is shown moves to the top, whatever its state', '1:0 2:1 3:0', 3, undefined, '3:1 1:0 2:1'],
  ['one that is over stays where it is', '1:1 2:1 3:0', 2, over, '1:1 2:0 3:0'],
  ['one that is not shown ends unseen', '1:1', 2, over, '1:1'],
])('of pushed events, %s', (_, before, id, recoveryTime, after) => {
  const rows = before.split(' ').map(row => {
    const [own, state] = row.split(':').map(Number);
    return new HistoryEventDataDto({ id: own, state: state as HistoryEventDataDto['state'] });
  });
  // The id is a text here and a number in the rows, so the cases also cover matching across the
  // two.
  const event = { id: String(id), eventName: '', eventContent: '', triggeredTime: '2026-05-01T08:00:00', recoveryTime };
  const merged = mergeEvent(rows, event, 3);
  expect(merged.map(row => `${row.id}:${row.state}`).join(' ')).toBe(after);
});

test('hub times without a zone are those of UTC', () => {
  const event = { id: '1', eventName: '', eventContent: '', triggeredTime: '2026-05-01T08:00:00' };
  const [row] = mergeEvent([], event, 3);
  // `Date.UTC` counts months from 0, so its 4 is the May of the text above. Milliseconds are the
  // same in whatever zone the test runs.
  expect(row.triggeredTime?.toMillis()).toBe(Date.UTC(2026, 4, 1, 8));
  // An event that goes on has no time of recovery, which has to come out as an empty cell.
  expect(dateTimeText(row.recoveryTime)).toBe('');
});
