/*
 * Pins the action for each kind of address. The row with `login%20pump` has a tab's path at the
 * end of its query and still goes back, because only what stands before the `?` counts.
 */
import { expect, test } from 'vitest';
import { backActionOf } from './back-action';

test.each([
  ['/main/device-center', 'leave at second press'],
  ['/main/device-center/map', 'leave at second press'],
  ['/main/device-center/group', 'go back'],
  ['/main/device-center/device-detail?name=login%20pump&url=/main/device-center', 'go back'],
  ['/login', 'open sign-in'],
  ['/login/send-code?userId=4', 'open sign-in'],
  ['/reset-password?userId=3', 'open sign-in'],
  ['/domain', 'leave'],
  ['/', 'leave'],
])('back on %s: %s', (url, action) => expect(backActionOf(url)).toBe(action));
