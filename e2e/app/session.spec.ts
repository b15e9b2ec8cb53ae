import { StorageKeys } from '../../src/abp/storage/storage-keys';
import { expect, test } from './app';
import { tab } from './pages';

const session = 'Session/GetCurrentLoginInformations';

test('a ticket service that turns the user away does not end his session', async ({ app, page, platform: { sandbox } }) => {
  sandbox.faults.add({ path: 'my/tickets', status: 401, message: 'No access to tickets', times: 100 });
  await (await app.signedIn()).start();
  await tab(page, 'Work Center').click();
  await expect(page.getByText('No access to tickets').first()).toBeVisible();
  await page.locator('ion-tab-button').first().click();
  await page.locator('device-row').first().click();
  await expect(page.locator('page-device-detail')).toBeVisible();
  // The start has asked once, and the first refusal.
  expect(sandbox.journal.requests(session)).toHaveLength(2);
});

test('a session that ends while only the live line is up leads to sign-in', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await expect(page.locator('device-row').first()).toBeVisible();
  sandbox.signIns.end(sandbox.world.users.byName('demo')!);
  sandbox.hub.disturb({ cut: true });
  await expect(page).toHaveURL(/#\/login$/, { timeout: 20_000 });
  await expect(page.getByText('Your session has ended')).toBeVisible();
});

test('a token that no request can carry is none', async ({ app, page }) => {
  await app
    .withDomain()
    .with({ [StorageKeys.authToken]: '令牌' })
    .start();
  await expect(page).toHaveURL(/#\/login$/);
  await expect(page.getByText('Your session has ended')).toBeHidden();
});

test('a phone that does not know where the hub is asks the domain', async ({ app, page, platform: { platformUrl } }) => {
  const line = page.waitForEvent('websocket', socket => socket.url().startsWith(platformUrl.replace('http', 'ws')));
  await (await app.signedIn()).with({ [StorageKeys.hubUrl]: '' }).start();
  await line;
});
