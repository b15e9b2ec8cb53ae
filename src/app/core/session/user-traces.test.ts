import { of } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { StorageKeys } from '../../../abp/storage/storage-keys';
import { rootInjector } from '../../../testing/root-injector';
import { SessionServiceProxy } from '../service-proxies/platform/session.service-proxy';
import { AppSessionService } from './app-session.service';
import { LeftBehind } from './left-behind';
import { UserTraces } from './user-traces';

/** The app on its phone, which closes it again soon, and whoever the platform says is in. */
async function start(userId?: number) {
  vi.stubGlobal('document', Object.assign(new EventTarget(), { hidden: true }));
  const session = { tenant: { id: 1 }, user: userId && { id: userId } };
  const app = rootInjector({ provide: SessionServiceProxy, useValue: { getCurrentLoginInformations: () => of(session) } });
  await app.get(AppSessionService).init();
  return app;
}

const leave = (traces: UserTraces) => traces.leaves({ userId: 7, tenantId: 1 });

test.each<[string, (traces: UserTraces) => void, starts: (number | undefined)[], isKept: boolean]>([
  ['has asked to be signed out', leave, [undefined], false],
  ['has asked for it and stayed', traces => [leave(traces), traces.stays()], [undefined], true],
  ['has asked for it and was still in afterwards', leave, [7, undefined], true],
  ['has worked on', () => undefined, [undefined], true],
])('once the session is over, what was entered waits for its user unless he is out: he %s', async (_, act, starts, isKept) => {
  const app = await start(7);
  const left = app.get(LeftBehind);
  left.gather = () => ({ memo: 'Leaks' });
  act(app.get(UserTraces));
  left.write();
  for (const userId of starts) await start(userId);
  expect(localStorage.getItem(StorageKeys.leftBehind)?.includes('Leaks') ?? false).toBe(isKept);
  expect(localStorage.getItem(StorageKeys.leaver)).toBeNull();
});
