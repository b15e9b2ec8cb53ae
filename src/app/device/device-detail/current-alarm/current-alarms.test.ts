/*
 * Tries pushes, bindings and sorting on plain lists, without a page or a hub. The cases share one
 * starting list and compare uid and message, which show both which alarms are left and which were
 * overwritten.
 */
import { Settings } from 'luxon';
import { expect, test } from 'vitest';
import { VirtualDeviceCurrentAlarmDto } from '../../../core/service-proxies/platform/virtual-device-alarm.service-proxy';
import { orderByTriggeredTimeDesc, withBinding, withPush } from './current-alarms';

/**
 * The uid joins name and source, so the two alarms called `Hot` can be told apart as `Hot1` and
 * `Hot2`.
 */
const alarm = (name: string, dataSourceCode = '1', minute?: number) =>
  VirtualDeviceCurrentAlarmDto.fromJS({
    uid: `${name}${dataSourceCode}`,
    name,
    dataSourceCode,
    message: 'old',
    triggeredTime: minute === undefined ? undefined : `2026-05-04T03:0${minute}:00Z`,
  });
/**
 * The uid `pushed` must never turn up: `withPush` drops it, so a known alarm keeps its own and a
 * new one shows `undefined`.
 */
const push = (name: string, state: number, dataSourceCode = '1') =>
  ({ name, state, dataSourceCode, uid: 'pushed', message: 'new' }) as never;
const held = [alarm('Hot'), alarm('Hot', '2'), alarm('Low')];
const told = (alarms: VirtualDeviceCurrentAlarmDto[]) => alarms.map(({ uid, message }) => `${uid} ${message}`);

// States 1 and 4 mean active, 0 and 2 ended. `hot` is unknown because names are compared with
// their case.
test.each([
  ['a new one', [push('Dry', 1)], ['Hot1 old', 'Hot2 old', 'Low1 old', 'undefined new']],
  ['one that is known', [push('Hot', 4)], ['Hot1 new', 'Hot2 old', 'Low1 old']],
  ['its end', [push('Hot', 0)], ['Hot2 old', 'Low1 old']],
  ['the end of an unknown one', [push('hot', 2)], ['Hot1 old', 'Hot2 old', 'Low1 old']],
  ['one raised, raised again and ended', [push('Dry', 1), push('Dry', 4), push('Dry', 0)], ['Hot1 old', 'Hot2 old', 'Low1 old']],
])('alarms after %s', (_, pushed, left) => expect(told(pushed.reduce(withPush, held))).toEqual(left));

test.each([
  ['2', false, ['Hot1 old', 'Low1 old']],
  ['2', true, ['Hot1 old', 'Hot2 old', 'Low1 old']],
  [null, false, ['Hot1 old', 'Hot2 old', 'Low1 old']],
])('alarms once data source %s has its binding set to %s', (dataSourceCode, isBind, left) =>
  expect(told(withBinding(held, { dataSourceCode, isBind } as never))).toEqual(left),
);

test('a pushed time is one of UTC', () => {
  // Eight hours ahead of UTC, so a time wrongly read as local would miss the expected one.
  Settings.defaultZone = 'Asia/Shanghai';
  const [{ triggeredTime }] = withPush([], { name: 'Dry', state: 1, triggeredTime: '2026-05-04T03:00:00.5' } as never);
  Settings.defaultZone = 'system';
  expect(triggeredTime?.toMillis()).toBe(Date.UTC(2026, 4, 4, 3, 0, 0, 500));
});

test('the newest stand first, those without a readable time last', () => {
  // Minute 99 makes an unreadable time and `E` has none; both count as 0. Equal times keep their
  // given order: `C` before `D`, `B` before `E`.
  const alarms = [alarm('A', '1', 1), alarm('B', '1', 99), alarm('C', '1', 5), alarm('D', '1', 5), alarm('E')];
  expect(orderByTriggeredTimeDesc(alarms).map(({ name }) => name)).toEqual(['C', 'D', 'A', 'B', 'E']);
});
