/*
 * Checks when a refused token is dropped and when it survives. Reloading is replaced by a stub,
 * and a reload is played by calling `run` again: the handler is new, while the window's
 * `sessionStorage` still holds the mark of the last refusal.
 */
import { runInInjectionContext } from '@angular/core';
import { beforeEach, expect, test, vi } from 'vitest';
import { StorageKeys } from '../../../abp/storage/storage-keys';
import { rootInjector } from '../../../testing/root-injector';
import { AppHelper } from '../../share/helpers/app-helper';
import { refusedToken } from './refused-token';

const reload = vi.spyOn(AppHelper, 'reload').mockImplementation(() => undefined);
beforeEach(() => void reload.mockClear());

/** What is left of the stored token after a run of the app in which the server refuses one, with all calls of a page. */
function run(stored: string, refused = stored) {
  localStorage.setItem(StorageKeys.authToken, stored);
  const refuse = runInInjectionContext(rootInjector(), refusedToken);
  refuse(refused);
  // The second call stands for another request of the same page. If it were not ignored, it would
  // find the mark just stored and end the session at the first refusal.
  refuse(refused);
  return localStorage.getItem(StorageKeys.authToken);
}

test('a token that is refused again after the reload goes, so that the app ends at sign-in', () => {
  // The first run only marks the token, the second finds the mark and empties the token, and the
  // third has a token with another mark, which stays.
  expect([run('first'), run('first'), run('second')]).toEqual(['first', '', 'second']);
  expect(reload).toHaveBeenCalledTimes(3);
});

test('two refusals that lie far apart do not end a session', () => {
  vi.useFakeTimers();
  run('token');
  // Exactly the limit: a refusal counts as a repeat only if less than 60,000 milliseconds have
  // passed.
  vi.advanceTimersByTime(60_000);
  expect(run('token')).toBe('token');
  vi.useRealTimers();
});

test.each([
  ['of a token that has been replaced', 'new', 'old'],
  ['of a request without one', 'new', ''],
  ['when nobody is signed in', '', ''],
])('a refusal %s concerns its caller only', (_, stored, refused) => {
  // Twice, since a first refusal would leave the token in place even if it were wrongly counted.
  for (let time = 0; time < 2; time++) expect(run(stored, refused)).toBe(stored);
  expect(reload).not.toHaveBeenCalled();
});
