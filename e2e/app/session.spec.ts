/*
 * These browser tests pin down when a stored session holds and when it ends. The app fixture puts
 * a signed-in user or single values into storage before start opens the app. Most tests then turn
 * the sandbox server against the user through its faults, sign-ins or hub. The result is read from
 * the page, its address, its web socket or the journal of requests.
 */
import { StorageKeys } from '../../src/abp/storage/storage-keys';
import { password } from '../../sandbox/data/users';
import { expect, test } from './app';
import { open, tab } from './pages';

const session = 'Session/GetCurrentLoginInformations';

test('a ticket service that turns the user away does not end his session', async ({ app, page, platform: { sandbox } }) => {
  // The fault is in place before the app starts, and its high count keeps a repeated request from
  // getting a good answer halfway through.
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
  // The session has to end before the cut. In the other order the line could come back up on a
  // session that is still good.
  sandbox.hub.disturb({ cut: true });
  await expect(page).toHaveURL(/#\/login$/, { timeout: 20_000 });
  await expect(page.getByText('Your session has ended')).toBeVisible();
});

test('that an order has failed is still said once its user has signed in anew', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await open(page, '/main/work-center/work-order/work-order-detail?workOrderId=5');
  // The failure is held back until answer() is called, so the order is still open when its page is
  // left.
  const answer = sandbox.faults.hold({ path: 'WorkOrder/AcceptedWorkOrder', status: 500, message: 'Withdrawn' });
  await page.getByRole('button', { name: 'Receive' }).click();
  await page.getByRole('button', { name: 'Back' }).last().click();
  await expect(page.locator('work-order-detail')).toHaveCount(0);
  // What the order may have changed is asked for anew, which leads to sign-in.
  sandbox.signIns.end(sandbox.world.users.byName('demo')!);
  answer();
  const login = page.locator('page-login');
  await login.getByPlaceholder('Username').fill('demo');
  await login.getByPlaceholder('Password').fill(password);
  await login.getByRole('button', { name: 'Login' }).click();
  await expect(page.getByText('Withdrawn')).toBeVisible();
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
