// @vitest-environment jsdom
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { of } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { StorageKeys } from '../../../abp/storage/storage-keys';
import { rootInjector } from '../../../testing/root-injector';
import { CommonService } from '../common/common.service';
import { LocalizationService } from '../localization/localization.service';
import { SessionServiceProxy } from '../service-proxies/platform/session.service-proxy';
import { AppSessionService } from './app-session.service';
import { LeftBehind } from './left-behind';
import { UserTraces } from './user-traces';

/** The app on its phone, which closes it again soon, and whoever the platform says is in. */
async function start(userId?: number) {
  vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
  // `start(7)` yields a session with user 7; with no argument, `userId && …` yields `undefined`,
  // so the platform names a tenant but no user.
  const session = { tenant: { id: 1 }, user: userId && { id: userId } };
  const stand = (provide: unknown, useValue: unknown) => ({ provide, useValue });
  const app = rootInjector(
    stand(NavController, { navigateRoot: async () => true }),
    stand(Router, {}),
    stand(LocalizationService, {}),
    stand(SessionServiceProxy, { getCurrentLoginInformations: () => of(session) }),
  );
  await app.get(CommonService).run();
  await app.get(AppSessionService).init();
  return app;
}

/**
 * The same user 7 that the test starts with. `leaves` records him as `7@1` in storage, where the
 * next start can still find him.
 */
const leave = (traces: UserTraces) => traces.leaves({ userId: 7, tenantId: 1 });

// The middle case returns an array only to run two calls in one expression: `stays` deletes what
// `leaves` has stored, so the memo is expected to survive as it does for someone who just worked
// on.
test.each<[string, (traces: UserTraces) => void, isKept: boolean]>([
  ['has asked to be signed out', leave, false],
  ['has asked for it and stayed', traces => [leave(traces), traces.stays()], true],
  ['has worked on', () => undefined, true],
])('once the session is over, what was entered waits for its user unless he is out: he %s', async (_, act, isKept) => {
  const app = await start(7);
  const left = app.get(LeftBehind);
  left.gather = () => ({ memo: 'Leaks' });
  act(app.get(UserTraces));
  left.write();
  // The second start has nobody signed in, and what it knows of the first it can only take from
  // storage.
  await start();
  // A missing key gives `null`, which `?.` and `?? false` turn into `false`, so no entry and an
  // entry without the memo count alike.
  expect(localStorage.getItem(StorageKeys.leftBehind)?.includes('Leaks') ?? false).toBe(isKept);
});
