/*
 * Runs the app as on an Android phone, with Phone standing in for the native side: the back key,
 * push, the report about the phone, the installed version and the room kept free at the screen's
 * edges. Phone.around comes before the app is started, as the app must find the native side when
 * it loads. Tests that depend on timing also install the page's clock before that.
 */
import { StorageKeys } from '../../src/abp/storage/storage-keys';
import { NotificationType } from '../../sandbox/data/notifications';
import { expect, test } from './app';
import { open, passUntilShown, stopTime } from './pages';
import { Phone } from './phone';

test.use({ userAgent: 'Mozilla/5.0 (Linux; Android 16; Pixel) AppleWebKit/537.36 Chrome/140.0 Mobile Safari/537.36' });

test('the back key closes what is open, then leaves the app at the second press', async ({ app, page }) => {
  await page.clock.install();
  const phone = await Phone.around(page);
  // The phone reports build 7 and answers the request for the update file with version 8, so the
  // offer to upgrade appears.
  await (await app.signedIn()).with({ [StorageKeys.androidUpdateUrl]: 'https://store.example/update.xml' }).start();
  const offer = page.getByText('Please upgrade to the latest version.');
  await expect(offer).toBeVisible();
  await phone.tell('App', 'backButton');
  await expect(offer).toBeHidden();

  // As a machine's screen opens them.
  await page.evaluate(() => document.body.appendChild(document.createElement('dialog')).showModal());
  await phone.tell('App', 'backButton');
  await expect(page.locator('dialog')).toBeHidden();

  const warning = page.getByText('再按一次退出该应用');
  // Closing the offer and the dialog must not have counted as a first press towards leaving.
  await expect(warning).toBeHidden();
  // The second press must follow soon.
  await stopTime(page);
  await phone.tell('App', 'backButton');
  // Time moves in steps of 10 ms until the warning is there, so the second press falls well inside
  // the period in which it counts, however slow the machine.
  await passUntilShown(page, warning);
  await phone.tell('App', 'backButton');
  await expect.poll(() => phone.calls('App')).toContainEqual({ operation: 'exitApp' });
});

test('a double press of the back key leads to the page beneath, not past it', async ({ app, page }) => {
  const phone = await Phone.around(page);
  await (await app.signedIn()).start();
  // The detour puts the work center beneath the device center in the history. A back key that went
  // two steps would end up there.
  await page.getByRole('tab', { name: 'Work center' }).click();
  await page.getByRole('tab', { name: 'Device Center' }).click();
  await page.getByText('Boiler 1', { exact: true }).click();
  await expect(page).toHaveURL(/device-detail/);
  await Promise.all([phone.tell('App', 'backButton'), phone.tell('App', 'backButton')]);
  await expect(page).toHaveURL(/device-center$/);
  // A second step back that came late would still change the address after the first check.
  await page.waitForTimeout(300);
  await expect(page).toHaveURL(/device-center$/);
});

test('the back key leads from a video that fills the phone to its screen', async ({ app, page }) => {
  const phone = await Phone.around(page);
  await (await app.signedIn()).start();
  await page.getByPlaceholder('Device Name').fill('Test Bench');
  await page.keyboard.press('Enter');
  await page.getByText('Test Bench').click();
  const video = page.locator('hv-gui video');
  const large = page.locator('hv-gui video[popover]');
  // The click is repeated, with a tenth of a second each time for the video to grow, until it
  // carries the popover attribute.
  await expect(async () => {
    await video.click();
    await expect(large).toHaveCount(1, { timeout: 100 });
  }).toPass();
  await phone.tell('App', 'backButton');
  await expect(large).toHaveCount(0);
  await expect(video).toBeVisible();
});

test('push and the report of the phone follow when the app has settled', async ({ app, page, platform }) => {
  await page.clock.install();
  const phone = await Phone.around(page);
  await (await app.signedIn()).start();
  await page.clock.runFor(5000);
  expect(await phone.calls('SplashScreen')).toContainEqual({ operation: 'hide' });
  await expect.poll(() => phone.calls('JPush')).toContainEqual({ operation: 'startJPush' });
  // Five seconds in, push has been started but no alias set. It follows within the next eight
  // seconds and is made of the user's and the tenant's number: user 1 of tenant 1 gives user1@1.
  expect(await phone.calls('JPush')).not.toContainEqual(expect.objectContaining({ operation: 'setAlias' }));
  await page.clock.runFor(8000);
  await expect.poll(() => phone.calls('JPush')).toContainEqual({ operation: 'setAlias', options: { alias: 'user1@1', sequence: 1 } });
  // One that came while the phone slept is opened there, and still unread.
  platform.sandbox.world.notifications.add({ name: 'App.Notice', type: NotificationType.System, properties: {} });
  await phone.tell('JPush', 'notificationOpened');
  // The 26 unread ones and the new one make 27: opening it from the phone's tray has not marked it
  // read.
  await expect.poll(async () => (await phone.calls('JPush')).at(-1)).toEqual({ operation: 'setBadgeNumber', options: { badge: 27 } });

  // Undefined until the report has been sent, which lets the poll go on. Its version and network
  // come from the phone's answers, where 'wifi' turns into 'WiFi connection'.
  const report = () => platform.sandbox.journal.requests('AppUserDeviceInfo/Create')[0];
  await expect.poll(report).toMatchObject({ body: { userId: 1, tenantId: 1, appVersion: '2.8.5', netType: 'WiFi connection' } });
});

test('the sign-in page tells which version is installed', async ({ app, page }) => {
  await Phone.around(page);
  await app.withDomain().start();
  await expect(page.getByText('v2.8.5(7)')).toBeVisible();
});

test('pages keep clear of the notch of a phone on its side, and the wheels of a date of the home bar', async ({ app, page }) => {
  await page.setViewportSize({ width: 844, height: 390 });
  await (await app.signedIn()).start();
  await page.addStyleTag({ content: 'html { --safe-area-inset-left: 47px; --safe-area-inset-bottom: 21px }' });
  const edges = (selector: string) =>
    page
      .locator(selector)
      .first()
      .evaluate(element => element.getBoundingClientRect().toJSON());
  await expect.poll(() => edges('device-row')).toMatchObject({ left: 47 });

  await open(page, '/main/work-center/request');
  await page.getByRole('button', { name: 'New Request' }).click();
  await page.getByLabel('Due Date').click();
  // The screen is 390 high and 21 are kept for the home bar, so the wheels end at 390 - 21 = 369.
  // They start at 47, beside the notch.
  await expect.poll(() => edges('ion-picker')).toMatchObject({ left: 47, bottom: 369 });
  const [wheels, chosen] = [await edges('ion-picker'), await edges('.option-active')];
  // Top plus bottom is twice the middle, so equal sums mean that the chosen row lies in the middle
  // of the wheels.
  expect(chosen.top + chosen.bottom).toBeCloseTo(wheels.top + wheels.bottom, 0);
});
