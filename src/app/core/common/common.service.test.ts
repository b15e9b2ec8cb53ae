// @vitest-environment jsdom
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { beforeEach, expect, test, vi } from 'vitest';
import { ON_UNAUTHORIZED } from '../../../abp/http/abp-ionic-http';
import { StorageKeys } from '../../../abp/storage/storage-keys';
import { rootInjector } from '../../../testing/root-injector';
import { JpushService } from '../jpush/j-push-service';
import { LocalizationService } from '../localization/localization.service';
import { CommonService } from './common.service';

const tenant = { id: 1 };
const user = { id: 7 };

/** The requests under way, oldest first; the test answers them. */
const requests: { url: string; token: string | null; answer: (result: unknown) => void }[] = [];
const navigateRoot = vi.fn(async () => true);

const nextRequest = (end: string) => vi.waitFor(() => requests.find(({ url }) => url.endsWith(end)) ?? expect.fail(`no ${end}`)).then(take);
const take = (request: (typeof requests)[number]) => requests.splice(requests.indexOf(request), 1)[0];

let common: CommonService;

beforeEach(() => {
  navigateRoot.mockClear();
  vi.stubGlobal('fetch', (url: string, { headers }: RequestInit) => {
    return new Promise(resolve => {
      const answer = (result: unknown) => resolve(Response.json({ __abp: true, success: true, result }));
      requests.push({ url, token: new Headers(headers).get('Authorization'), answer });
    });
  });
  const stand = (provide: unknown, useValue: unknown) => ({ provide, useValue });
  common = rootInjector(
    CommonService,
    stand(NavController, { navigateRoot }),
    stand(Router, { url: '/login' }),
    stand(JpushService, {}),
    stand(LocalizationService, {}),
    stand(ON_UNAUTHORIZED, () => undefined),
  ).get(CommonService);
});

test('a sign-in takes over from a start that still waits for its session', async () => {
  const failed = vi.fn();
  void common.setUserConfiguration(failed);
  (await nextRequest('GetAll')).answer({});
  const lateSession = await nextRequest('GetCurrentLoginInformations');

  localStorage.setItem(StorageKeys.authToken, 'new');
  const signIn = common.setUserConfiguration(failed);
  lateSession.answer({ tenant });
  const configuration = await nextRequest('GetAll');
  expect(configuration.token).toBe('Bearer new');
  configuration.answer({});
  (await nextRequest('GetCurrentLoginInformations')).answer({ tenant, user });
  await signIn;

  expect(navigateRoot.mock.calls.map(([path]: unknown[]) => path)).toEqual(['/main/device-center']);
  expect(localStorage.getItem(StorageKeys.authToken)).toBe('new');
  expect(failed).not.toHaveBeenCalled();
});
