/*
 * Checks which addresses make a page cover the tabs, among them queries that hold slashes or the
 * name of a settings page and must not count.
 */
import { expect, test } from 'vitest';
import { isSubpage } from './tabs';

test.each([
  ['/main/device-center/group', false],
  ['/main/device-center/map/device-map', false],
  ['/main/work-center/groups/detail', true],
  ['/main/delete-account', false],
  ['/main/system-setting', true],
  ['/main/notifaction/notifacation-detail?title=Repair', true],
  ['/main/device-center/device-detail?name=Heating%20group%201&url=/main/device-center/map', true],
  ['/main/device-center?name=language-setting', false],
])('the page at %s covers the tabs: %s', (url, covers) => expect(isSubpage(url)).toBe(covers));
