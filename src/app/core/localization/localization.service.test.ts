/*
 * Checks how the language is chosen at the start and by the user, what is stored of that choice,
 * and how a key becomes a text. The language files are the real ones, served by a replaced
 * `fetch`, so changing the texts quoted here breaks these tests.
 */
import { DOCUMENT } from '@angular/core';
import { beforeEach, expect, test, vi } from 'vitest';
import en from '../../../assets/localization/en.json';
import zh from '../../../assets/localization/zh.json';
import { StorageKeys } from '../../../abp/storage/storage-keys';
import { rootInjector } from '../../../testing/root-injector';
import { LocalizationService } from './localization.service';

let localization: LocalizationService;

beforeEach(() => {
  // Any path other than the Chinese one gets the English texts.
  vi.stubGlobal('fetch', async (path: string) => Response.json(path === './assets/localization/zh.json' ? zh : en));
  localization = rootInjector(LocalizationService, { provide: DOCUMENT, useValue: { documentElement: {} } }).get(LocalizationService);
});

// Null means that nothing was stored. An empty choice counts as none, so the phone decides; an
// unknown one such as `xx` gives English, even on a Chinese phone.
test.each([
  { picked: null, phone: 'zh-Hant-TW', culture: 'zh-Hans', text: '取消' },
  { picked: null, phone: 'xx-XX', culture: 'en', text: 'Cancel' },
  { picked: '', phone: 'zh-CN', culture: 'zh-Hans', text: '取消' },
  { picked: 'xx', phone: 'zh-CN', culture: 'en', text: 'Cancel' },
  { picked: 'zh', phone: 'en-US', culture: 'zh-Hans', text: '取消' },
])('a phone in $phone where "$picked" was picked speaks $culture', async ({ picked, phone, culture, text }) => {
  vi.stubGlobal('navigator', { language: phone });
  if (picked !== null) localStorage.setItem(StorageKeys.language, picked);
  await localization.initDefaultLanguage();
  expect(localization.getString('Cancel')).toBe(text);
  expect(LocalizationService.isChineseCulture()).toBe(culture === 'zh-Hans');
  expect(localStorage.getItem(StorageKeys.culture)).toBe(culture);
  // What the phone speaks is asked anew at each start.
  expect(localStorage.getItem(StorageKeys.language)).toBe(picked);
});

test('the user picks a language, of those there are', async () => {
  localization.setCurrentLanguage('ZH-cn');
  // The refused language must leave the earlier choice in place, which the next lines check.
  expect(() => localization.setCurrentLanguage('xx')).toThrow('Unsupported language type.');
  expect(LocalizationService.getCurrentLanguage()).toBe('zh');
  expect([StorageKeys.language, StorageKeys.culture].map(key => localStorage.getItem(key))).toEqual(['zh', 'zh-Hans']);
  // Picking a language isn't awaited: its name and culture are there at once, the texts only after
  // they have been fetched.
  await vi.waitFor(() => expect(localization.getString('Cancel')).toBe('取消'));
  // Chinese has no text for this one.
  await vi.waitFor(() => expect(localization.getString('WorkCenter.PleaseEnter')).toBe('Please Enter'));
});

// A value such as `$&` goes in literally, and a placeholder without a value leaves nothing, hence
// the two spaces in "at least  characters". A key without a text of its own comes back as it is,
// even `valueOf`, which every plain object inherits. A text that is empty stays empty and doesn't
// give way to its key.
test.each([
  ['Notification.ElectronicFenceAlarmContent', { deviceName: '$&', state: 'S', alarmLevel: 'L', name: 'N' }, /"\$&" S an L alarm.*"N"/],
  ['Account.NeedLength', undefined, 'Passwords must be at least  characters.'],
  ['DeleteAccount.DeleteInfo.2', undefined, 'Assigned data permissions'],
  ['Account.SendTwoFactorCodeAfterTip', undefined, ''],
  ['Pressure (bar)', undefined, 'Pressure (bar)'],
  ['Device', undefined, 'Device'],
  ['valueOf', undefined, 'valueOf'],
  ['', undefined, ''],
])('the text of "%s"', async (key, parameters, text) => {
  vi.stubGlobal('navigator', { language: 'en' });
  await localization.initDefaultLanguage();
  // Patterns need a matcher of their own, since `toEqual` would compare the string with the RegExp
  // object itself.
  expect(localization.getString(key, parameters)).toEqual(text instanceof RegExp ? expect.stringMatching(text) : text);
});
