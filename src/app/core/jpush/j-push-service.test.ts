// @vitest-environment jsdom
import { JPush } from 'capacitor-plugin-jpush';
import { expect, test, vi } from 'vitest';
import { StorageKeys } from '../../../abp/storage/storage-keys';
import { rootInjector } from '../../../testing/root-injector';
import { JpushService } from './j-push-service';

// Without an implementation both give undefined, which the service takes for success, as it only
// looks for a rejection.
vi.mock('capacitor-plugin-jpush', () => ({ JPush: { setAlias: vi.fn(), deleteAlias: vi.fn() } }));

test.each<[string, 'setAlias' | 'deleteAlias', (jpush: JpushService) => Promise<void>]>([
  ['the next user gets his own', 'setAlias', jpush => jpush.setAlias(2, 1)],
  ['nobody comes', 'deleteAlias', jpush => jpush.deleteLeftAlias()],
])('the alias of somebody who has left is remembered until the push service has heard that %s', async (_, operation, tell) => {
  // Off the phone a request gives false without reaching the plugin, and the remembered alias
  // would never go.
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true });
  // The service logs failures and successes alike; both would clutter the test's output.
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  vi.spyOn(console, 'log').mockImplementation(() => undefined);
  localStorage.setItem(StorageKeys.leftAlias, 'user1@1');
  const jpush = rootInjector().get(JpushService);

  // Fails a single time: the first call has to keep the remembered alias, and the second, which
  // succeeds, has to drop it.
  vi.mocked(JPush[operation]).mockRejectedValueOnce(new Error('The service cannot be reached.'));
  await tell(jpush);
  expect(jpush.hasLeftAlias).toBe(true);
  await tell(jpush);
  expect(jpush.hasLeftAlias).toBe(false);
});
