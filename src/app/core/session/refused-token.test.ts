import { runInInjectionContext } from '@angular/core';
import { expect, test, vi } from 'vitest';
import { StorageKeys } from '../../../abp/storage/storage-keys';
import { rootInjector } from '../../../testing/root-injector';
import { AppHelper } from '../../share/helpers/app-helper';
import { refusedToken } from './refused-token';

test('a token that is refused again after the reload goes, so that the app ends at sign-in', () => {
  const reload = vi.spyOn(AppHelper, 'reload').mockImplementation(() => undefined);
  /** What is left of the token after a run in which the server refuses it. */
  const run = (token: string) => {
    localStorage.setItem(StorageKeys.authToken, token);
    const refused = runInInjectionContext(rootInjector(), refusedToken);
    // All calls of a page are refused together.
    refused();
    refused();
    return localStorage.getItem(StorageKeys.authToken);
  };
  expect([run('first'), run('first'), run('second')]).toEqual(['first', null, 'second']);
  expect(reload).toHaveBeenCalledTimes(3);
});

test('somebody without a token who is refused does not start over for ever', () => {
  const reload = vi.spyOn(AppHelper, 'reload').mockImplementation(() => undefined);
  runInInjectionContext(rootInjector(), refusedToken)();
  expect(reload).not.toHaveBeenCalled();
});
