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

test.each<[string, (traces: UserTraces) => void, starts: { after: number; userId?: number }[], isKept: boolean]>([
  ['has asked to be signed out', leave, [{ after: 600 }], false],
  ['has asked for it and stayed', traces => [leave(traces), traces.stays()], [{ after: 0 }], true],
  ['was still in right after he had asked for it', leave, [{ after: 0, userId: 7 }, { after: 1 }], false],
  ['was still in then, and has worked on', leave, [{ after: 0, userId: 7 }, { after: 60 }], true],
  ['was still in much later', leave, [{ after: 60, userId: 7 }, { after: 1 }], true],
  ['has worked on', () => undefined, [{ after: 60 }], true],
])('once the session is over, what was entered waits for its user unless he is out: he %s', async (_, act, starts, isKept) => {
  vi.useFakeTimers();
  const app = await start(7);
  const left = app.get(LeftBehind);
  left.gather = () => ({ memo: 'Leaks' });
  act(app.get(UserTraces));
  left.write();
  for (const { after, userId } of starts) {
    await vi.advanceTimersByTimeAsync(after * 60_000);
    await start(userId);
  }
  expect(localStorage.getItem(StorageKeys.leftBehind)?.includes('Leaks') ?? false).toBe(isKept);
  vi.useRealTimers();
});
