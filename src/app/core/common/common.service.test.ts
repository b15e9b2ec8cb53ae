// @vitest-environment jsdom
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { expect, test, vi } from 'vitest';
import { StorageKeys } from '../../../abp/storage/storage-keys';
import { rootInjector } from '../../../testing/root-injector';
import { AppConsts } from '../../share/app-consts';
import { AppHelper } from '../../share/helpers/app-helper';
import { DomainEntry } from '../domain/domain-entry';
import { LocalizationService } from '../localization/localization.service';
import { PhoneBridge } from '../phone/phone-bridge';
import { AppSessionService } from '../session/app-session.service';
import { CommonService } from './common.service';
import { LaterSteps } from './later-steps';
import { PhoneReport } from './phone-report';
import { beginAttempt } from './start-attempt';

// `enter` says whether the domain has other addresses by now. The last two columns are the starts
// and reloads expected after 135 seconds.
test.each([
  ['is where it was', async () => false, 11, 0],
  ['cannot be asked', async () => Promise.reject(new Error('Out of order')), 11, 0],
  ['has moved while somebody began to type', async () => !!(document.body.innerHTML = '<input value="demo">'), 2, 1],
])('in a build for one domain, which %s, failed starts spare the platform', async (_, enter, starts, reloads) => {
  vi.useFakeTimers();
  // Keeps chance out of the waits, so that the starts can be counted to the second.
  vi.spyOn(Math, 'random').mockReturnValue(0);
  Object.assign(AppConsts, { IsMultiTenants: false });
  localStorage.setItem(StorageKeys.privacyAgreed, 'true');
  // With a domain stored, the first start doesn't call `enter`. Only those after a failure do.
  localStorage.setItem(StorageKeys.domain, 'only.example');
  // Its calls stand for the starts. The reset here and at `reload` lets each row count from zero.
  const hasNetwork = vi.spyOn(AppHelper, 'hasNetwork').mockReset().mockResolvedValue(true);
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')));
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  const reload = vi.spyOn(AppHelper, 'reload').mockReset().mockReturnValue();
  const navigateRoot = vi.fn(async () => true);
  const stand = (provide: unknown, useValue: unknown) => ({ provide, useValue });
  const common = rootInjector(
    stand(NavController, { navigateRoot }),
    stand(Router, { url: '/login' }),
    stand(LocalizationService, { getString: (key: string) => key }),
    stand(AppSessionService, {}),
    stand(PhoneReport, {}),
    stand(DomainEntry, { enter }),
  ).get(CommonService);

  void common.run();
  await vi.advanceTimersByTimeAsync(0);
  // The first failure already shows the sign-in page, since a domain is known and nobody has a
  // token.
  expect(navigateRoot).toHaveBeenCalledExactlyOnceWith('/login', expect.anything());
  // From one to the next it takes 5 seconds, then 10, then 15 each.
  await vi.advanceTimersByTimeAsync(135_000);
  // Starts fall at 0, 5, 15 and 30 seconds, then every 15 up to 135, which makes 11. In the last
  // row, the second start finds the domain moved. The typed text holds back a third, but not the
  // reload.
  expect([hasNetwork.mock.calls.length, reload.mock.calls.length]).toEqual([starts, reloads]);
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

// `at` is where the start hangs: at the platform's answer, or at the page that it opens. Calling
// `beginAttempt` puts an end to the start under way, so the first `goOn` begins another. The
// second `goOn` finds that one running, hence 2 starts and not 3.
test.each([
  { state: 'still asks', at: 'ask', starts: 1 },
  { state: 'is opening a page by now', at: 'open', starts: 1 },
  { state: 'was called off', at: 'ask', callOff: beginAttempt, starts: 2 },
])('a domain named once more begins no other start while one $state', async ({ at, callOff, starts }) => {
  document.body.innerHTML = '';
  Object.assign(AppConsts, { IsMultiTenants: true });
  localStorage.setItem(StorageKeys.privacyAgreed, 'true');
  localStorage.setItem(StorageKeys.domain, 'acme.example');
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  const never = new Promise<never>(() => undefined);
  const asked = vi.fn();
  vi.stubGlobal('fetch', async (url: string) => {
    // Other requests hang without being counted, so `asked` counts just the requests for the
    // configuration.
    if (!url.endsWith('GetAll')) return never;
    asked();
    return at === 'ask' ? never : Response.json({ session: {} });
  });
  // Opening never ends, so the start hasn't led on yet and still counts as under way.
  const navigateRoot = vi.fn(() => never);
  const stand = (provide: unknown, useValue: unknown) => ({ provide, useValue });
  const common = rootInjector(
    stand(NavController, { navigateRoot }),
    stand(Router, { url: '/domain' }),
    stand(LocalizationService, { getString: (key: string) => key }),
    stand(AppSessionService, { init: async () => true, tenant: {} }),
    stand(PhoneBridge, { load: async () => undefined }),
    stand(LaterSteps, { begin: async () => undefined }),
    stand(DomainEntry, { enter: async () => false }),
  ).get(CommonService);

  void common.run();
  // The names must come only once the start has reached the point in question, or the rows would
  // all test the same moment.
  await vi.waitFor(() => expect(at === 'ask' ? asked : navigateRoot).toHaveBeenCalledOnce());
  callOff?.();
  common.goOn();
  common.goOn();
  // `goOn` hurries a running start from a timer. The wait lets that timer fire, so that a surplus
  // request would show in the count.
  await new Promise(resolve => setTimeout(resolve, 50));
  expect(asked).toHaveBeenCalledTimes(starts);
  vi.unstubAllGlobals();
});
