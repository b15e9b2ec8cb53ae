/*
 * Checks how a notification's name decides its look, content and target, how texts are shortened
 * to the screen, and how fence states and alarm levels become keys.
 */
import { expect, test } from 'vitest';
import { alarmLevelKey, alarmStateKey } from './electronic-fence';
import { lookOf, messageOf, truncated } from './notification-kinds';

// Looks mostly go by the beginning of a name, but messages by the whole of it. The alarm look is
// an exception that needs the exact name, so `Device.AlarmTriggeredAgain` falls through to the
// system look.
test.each([
  ['Repair.RepairAccepted', 'repair', { key: 'Repair.Repair' }, 'description', true],
  // Whatever the platform adds later still looks like its kind.
  ['Repair.Unheard', 'repair', { key: 'Repair.Repair' }, 'Message', false],
  ['WorkOrder.TodoTicket', 'workorder', { key: 'WorkOrder.WorkOrder' }, 'description', false],
  ['Device.AlarmTriggered', 'alarm', { property: '0' }, '1', true],
  ['Device.AlarmTriggeredAgain', 'system', { key: 'System' }, 'Message', false],
  [undefined, 'system', { key: 'System' }, 'Message', false],
])('%s', (notificationName, icon, title, content, leadsOn) => {
  expect(lookOf({ notificationName })).toMatchObject({ icon, title });
  expect(messageOf({ notificationName }).content).toBe(content);
  expect(messageOf({ notificationName }).target !== undefined).toBe(leadsOn);
});

// A width of 375 allows round(295 / 12) = 25 characters, so 26 become 22 and three dots. At 100
// the limit is 2, which leaves two dots alone.
test.each([
  [375, 25, 'x'.repeat(25)],
  [375, 26, 'x'.repeat(22) + '...'],
  [414, 29, 'x'.repeat(25) + '...'],
  [100, 5, '..'],
])('on %i pixels, a text of %i characters reads %s', (width, length, shown) => expect(truncated('x'.repeat(length), width)).toBe(shown));

// Numbers sent as text do not count: `'1'` reads as recovered and `'3'` has no level.
test.each([
  [1, 3, 'Triggered', 'AlarmCritical'],
  ['1', '3', 'Recovered', undefined],
  [5, 9, 'Recovered', undefined],
])('a fence in state %s with an alarm of level %s', (state, level, stateName, levelName) => {
  expect([alarmStateKey(state), alarmLevelKey(level)]).toEqual([`Notification.${stateName}`, levelName ? `Notification.${levelName}` : '']);
});
