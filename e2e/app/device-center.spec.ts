/*
 * Drives the app's device list in a browser while a sandbox server plays the platform. A test
 * shapes the sandbox's devices and faults, starts the app signed in, acts on the page, and then
 * compares what is on screen with the requests that the sandbox's journal has kept. The order
 * matters: a fault or a held answer is meant for one particular request, so it is set up just
 * before the step that sends it, often after waiting for rows that prove the previous request is
 * done. Small helpers read the journal, search, change the mode and scroll, and the tests share no
 * state beyond them.
 */
import type { Page } from '@playwright/test';
import type { Sandbox } from '../../sandbox/server/sandbox';
import { expect, pullDown, readAll, test } from './app';
import { keepOnScreen } from './pages';

const devices = 'Device/GetDevices';
const names = (page: Page) => page.locator('device-row .name');
const area = (page: Page) => page.locator('cdk-virtual-scroll-viewport');

/**
 * Gives the query of each journaled request for a path, oldest first, so its length counts
 * requests and its entries show paging and filters. Values are text, which is why tests compare
 * with '20' and not 20.
 */
function asked(sandbox: Sandbox, path = devices) {
  return sandbox.journal.requests(path).map(({ query }) => query);
}

/**
 * Filling replaces whatever stood in the field and focuses it, so the Enter that follows goes to
 * the search bar. Nothing is awaited beyond that; callers check the outcome themselves.
 */
async function search(page: Page, text: string) {
  await page.locator('ion-searchbar input').fill(text);
  await page.keyboard.press('Enter');
}

async function chooseMode(page: Page, mode: string) {
  await page.locator('.mode').click();
  await page.getByRole('radio', { name: mode }).click();
}

/** Gives the place that was reached: a list ends where its loaded rows do. */
function scrollTo(page: Page, place: number) {
  // The function runs in the browser, where variables of the test don't exist, so the place is
  // handed over as an argument. The browser clamps it to the scrollable range, and reading it back
  // shows by how much.
  return area(page).evaluate((element, top) => {
    element.scrollTo({ top });
    return element.scrollTop;
  }, place);
}

function scrollTop(page: Page) {
  return area(page).evaluate(element => element.scrollTop);
}

test('the list grows to its end: every device once, a failed page asked again', async ({ app, page, platform: { sandbox } }) => {
  sandbox.reset({ devices: 65 });
  await (await app.signedIn()).start();
  await expect(names(page).first()).toHaveText('Boiler 1');
  // Waiting for Boiler 1 first lets the page at 0 through, so this one failure meets the page at
  // 20.
  sandbox.faults.add({ path: devices, status: 500 });
  const seen = await readAll(area(page), '.serial');
  expect(seen.size).toBe(65);
  // With 65 devices in pages of 20, the skips are 0, 20, 40 and 60, the last page holding 5. The
  // 20 stands here twice because its first request failed; a skipped or doubled page would change
  // this list or the count above.
  expect(asked(sandbox).map(query => query['SkipCount'])).toEqual(['0', '20', '20', '40', '60']);
});

test('at the very end of the rows, where nothing scrolls, a finger asks again for what failed', async ({
  app,
  page,
  platform: { sandbox },
}) => {
  await (await app.signedIn()).start();
  await expect(names(page).first()).toHaveText('Boiler 1');
  // The fault has to outlast whatever the list retries by itself during the second of waiting,
  // hence a number far beyond need.
  sandbox.faults.add({ path: devices, status: 500, times: 99 });
  await scrollTo(page, 1e6);
  await page.waitForTimeout(1000);
  // Counted only after that second, when requests set off by the scrolling have been made.
  // Whatever exceeds this number later was caused by the touch, as nothing scrolls any more.
  const failed = asked(sandbox).length;
  sandbox.faults.clear();
  await area(page).dispatchEvent('touchend');
  await expect.poll(() => asked(sandbox).length).toBeGreaterThan(failed);
});

test('a search overtakes a reload that is still on its way', async ({ app, page, platform: { sandbox } }) => {
  await keepOnScreen(page, 'Loading');
  // Held before the app starts, so that its very first request is the one kept waiting. The
  // function returned lets the answer go.
  const answer = sandbox.faults.hold({ path: devices });
  await (await app.signedIn()).start();
  // The held request must be in the journal before the search is sent, otherwise the search could
  // be the one that is held.
  await expect.poll(() => asked(sandbox).length).toBe(1);
  // The loading indicator that comes up meanwhile leaves the keyboard to whoever types.
  await page.locator('ion-searchbar input').fill('login pump');
  await page.locator('ion-loading').waitFor();
  await page.keyboard.press('Enter');
  await expect(names(page)).toHaveText(['login pump']);
  // The overtaken answer arrives only now. Half a second gives it the chance to replace the found
  // row, which a check made at once would miss.
  answer();
  await page.waitForTimeout(500);
  await expect(names(page)).toHaveText(['login pump']);
});

for (const [view, path, lastViewPath] of [
  ['list', devices, '/main/device-center'],
  ['tree', 'Device/GetGroupedDevices', '/main/device-center/group'],
]) {
  test(`a ${view} that can not be had says why, and comes when pulled down`, async ({ app, page, platform: { sandbox } }) => {
    await (await app.signedIn()).with({ lastViewPath }).start();
    // A button among the rows shows that the first answer has been drawn, so the fault added next
    // meets the search and not the request of the start.
    await area(page).getByRole('button').first().waitFor();
    sandbox.faults.add({ path, status: 503, message: 'Closed for lunch' });
    await search(page, 'pump');
    await expect(page.getByText('Closed for lunch')).toBeVisible();
    await expect(names(page)).toHaveCount(0);
    // Only what stands at its very top can be pulled.
    expect(await scrollTo(page, 1)).toBe(0);
    // The helper leaves the mouse button pressed. The page is let go by the separate release
    // further down, which makes it possible to look at the time in between.
    await pullDown(page);
    // It comes once the list is let go, however long it is held down.
    await page.waitForTimeout(500);
    // The two are the first load and the failed search. A third would mean that pulling had sent a
    // request before the release.
    expect(asked(sandbox, path)).toHaveLength(2);
    await page.mouse.up();
    await expect(names(page).first()).toHaveText(/pump/);
  });
}

test('a list can be scrolled while it is on its way again', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await expect(names(page).first()).toHaveText('Boiler 1');
  // The release function is dropped on purpose: the reload stays unanswered to the end, so the
  // refresher is still at work while the wheel turns.
  sandbox.faults.hold({ path: devices });
  await pullDown(page);
  await page.mouse.up();
  await page.locator('ion-refresher.refresher-refreshing').waitFor({ state: 'attached' });
  await page.mouse.wheel(0, 300);
  await expect.poll(() => scrollTop(page)).toBe(300);
});

test('a list opened anew says that its rows are all there is, also when nothing moves', async ({ app, page, platform: { sandbox } }) => {
  sandbox.reset({ devices: 6 });
  await (await app.signedIn()).start();
  await expect(page.getByText('Loading finished')).toBeVisible();
  await chooseMode(page, 'MapMode');
  // Makes sure the old rows are gone before the mode changes back; otherwise the next check could
  // be met by the list that was there before.
  await expect(names(page)).toHaveCount(0);
  await chooseMode(page, 'ListMode');
  await expect(page.getByText('Loading finished')).toBeVisible();
});

test('a list opened anew begins with the rows that it had', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await expect(names(page).first()).toHaveText('Boiler 1');
  await chooseMode(page, 'MapMode');
  await expect(names(page)).toHaveCount(0);
  // Holds the request and settles that it will fail. Until it is let go, rows on screen can only
  // be those kept from before, and afterwards they must survive the failure.
  const refuse = sandbox.faults.hold({ path: devices, status: 503, message: 'Closed for lunch' });
  await chooseMode(page, 'ListMode');
  await expect(names(page).first()).toHaveText('Boiler 1');
  refuse();
  await expect(page.getByText('Closed for lunch')).toBeVisible();
  await expect(names(page).first()).toHaveText('Boiler 1');
});

test('rows grow with texts that are enlarged while somebody reads them or the page of one, and stay in their place', async ({
  app,
  page,
}) => {
  // Each call adds one more style element. Rules of equal weight are decided by order, so the
  // newest size wins over the earlier ones.
  const enlarge = (size: number) => page.addStyleTag({ content: `html { font-size: ${size}px !important; }` });
  await (await app.signedIn()).start();
  const row = page.locator('device-row').first();
  await expect(row).toBeVisible();
  // Rows are 4.5 times the root font size, so three of them take 216 pixels at 16. To keep the
  // same row at the top, the place must become 270 at 20 pixels and 432 at 32.
  await scrollTo(page, 3 * 4.5 * 16);
  await enlarge(20);
  await expect.poll(async () => (await row.boundingBox())?.height).toBe(4.5 * 20);
  await expect.poll(() => scrollTop(page)).toBe(3 * 4.5 * 20);
  // A real click would scroll its target into view if needed, and so could move the very place
  // that is to be kept. The dispatched event leaves the scrolling alone.
  await row.dispatchEvent('click');
  await expect(row).toBeHidden();
  await enlarge(32);
  await page.goBack();
  await expect.poll(() => scrollTop(page)).toBe(3 * 4.5 * 32);
});

test('what could not be had, or not anew, comes by itself once the line is back', async ({ app, page, platform: { sandbox } }) => {
  // Only the browser's event is sent; the network was there all along, and the sandbox's faults
  // play the part of the lost line.
  const lineIsBack = () => page.evaluate(() => dispatchEvent(new Event('online')));
  for (const path of [devices, 'Device/GetDeviceModels']) sandbox.faults.add({ path, status: 503, message: 'Closed for lunch', times: 99 });
  await (await app.signedIn()).start();
  await expect(page.getByText('Closed for lunch')).toBeVisible();
  sandbox.faults.clear();
  // Added after the clearing, so that the list succeeds at the next attempt while its picture
  // still fails once. An inline image then takes its place, and the second return of the line has
  // to fetch the real one.
  sandbox.faults.add({ path: 'devices/boiler.svg', status: 503 });
  await lineIsBack();
  await expect(names(page).first()).toHaveText('Boiler 1');
  const picture = page.locator('device-row .picture').first();
  await expect(picture).toHaveAttribute('src', /^data:/);
  await page.locator('.filter').click();
  await page.getByRole('button', { name: 'Steam' }).waitFor();
  sandbox.faults.add({ path: devices, status: 503 });
  await page.getByRole('button', { name: 'Confirm' }).click();
  await page.locator('ion-toast').waitFor();
  // Renamed while the screen still has the older rows, so the new name can come only from a reload
  // after the failed one.
  sandbox.world.devices.all[0].data.name = 'Boiler 1, repaired';
  await lineIsBack();
  await expect(names(page).first()).toHaveText('Boiler 1, repaired');
  await expect(picture).toHaveAttribute('src', /boiler/);
});

test('what has changed through a night in the background shows once the line is back', async ({ app, page, platform: { sandbox } }) => {
  // Has to precede the start, as the app's timers and dates must run on the clock that is moved by
  // eight hours later.
  await page.clock.install();
  await (await app.signedIn()).start();
  await expect(page.locator('device-row').first().getByAltText('Online')).toBeVisible();
  const unread = page.locator('ion-tab-button', { hasText: 'Notification Center' }).locator('ion-badge');
  await expect(unread).toHaveText('26');
  sandbox.world.devices.all[0].data.isOnline = false;
  // A fault that has a result and no status replaces the answer instead of failing it, here with
  // 31 in place of 26.
  sandbox.faults.add({ path: 'GetUserNotificationsUnreadCount', result: 31 });
  await page.clock.fastForward('08:00:00');
  await page.evaluate(() => dispatchEvent(new Event('online')));
  await expect(page.locator('device-row').first().getByAltText('Offline')).toBeVisible();
  await expect(unread).toHaveText('31');
  await page.locator('ion-tab-button', { hasText: 'Work center' }).click();
  await expect(page.getByText('To-do list 30')).toBeVisible();
  // With nobody left to wait for at the last step of each ticket, the to-do count of 30 has to go
  // after the second night.
  for (const { steps } of sandbox.world.tickets.all) steps.at(-1)!.waitsFor = [];
  await page.clock.fastForward('08:00:00');
  await page.evaluate(() => dispatchEvent(new Event('online')));
  await expect(page.getByText('To-do list 30')).toHaveCount(0);
});

test('the filter outlasts a restart, until it is reset', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await page.locator('.filter').click();
  await page.getByRole('button', { name: 'Alarms', exact: true }).click();
  await page.getByRole('button', { name: 'Rental' }).click();
  await page.getByRole('button', { name: 'Confirm' }).click();
  await expect.poll(() => asked(sandbox).at(-1)).toMatchObject({ DeviceState: '4', SelectedDeviceGroupId: '9', IsUnGroup: 'false' });
  // Emptied so that the first entry afterwards is the first request after the reload. The filter
  // has to be in that one already, not only in a later correction.
  sandbox.journal.clear();
  await page.reload();
  await app.settled();
  await expect.poll(() => asked(sandbox)[0]).toMatchObject({ DeviceState: '4', SelectedDeviceGroupId: '9' });
  await page.locator('.filter').click();
  await page.getByRole('button', { name: 'Reset' }).click();
  await expect(names(page).first()).toHaveText('Boiler 1');
  expect(await app.stored('deviceFilterCondition')).toBeNull();
});

test('a filter for a group that is no more hides no devices', async ({ app, page }) => {
  // The saved condition picks a group that the account no longer has. It is written under the key
  // that the app itself reads at the start, so the app meets it as its own.
  const group = { deviceGroupId: 999, deviceGroupName: 'Sold', selected: true };
  const condition = { selectedDeviceModelIds: [], selectedDeviceGroupFilters: [group], selectedUnGroup: false, deviceStates: [] };
  await (await app.signedIn()).with({ deviceFilterCondition: JSON.stringify(condition) }).start();
  await expect(names(page).first()).toHaveText('Boiler 1');
});

test('a device leads to its page, and back to the same place', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  const place = 4800;
  // Rows load page by page, so one scroll reaches only as far as the loaded ones. Trying again
  // loads more until 4800 is reached. At 72 pixels a row, index 73 begins at 5256, which is 456
  // below the top edge and thus on screen.
  await expect.poll(() => scrollTo(page, place)).toBe(place);
  const device = sandbox.world.devices.all[73];
  const row = names(page).filter({ hasText: device.data.name });
  await row.click();
  await page.waitForURL(/device-detail/);
  // The route sits behind the hash, where the URL parser would see no query. Taking the '#/' out
  // turns it into an ordinary path with parameters.
  const { searchParams } = new URL(page.url().replace('#/', ''));
  expect(Object.fromEntries(searchParams)).toEqual({
    deviceId: String(device.id),
    virtualDeviceId: String(device.virtualId),
    name: device.data.name,
    virtualDeviceState: String(device.connection),
    configureId: String(device.data.configureId),
    isIonRouter: 'true',
  });
  await page.goBack();
  await expect(row).toBeInViewport();
  expect(await scrollTop(page)).toBe(place);
  // As many as there were, in one request.
  await expect.poll(() => Number(asked(sandbox).at(-1)?.['MaxResultCount'])).toBeGreaterThanOrEqual(70);

  await row.click();
  sandbox.faults.add({ path: devices, status: 503, message: 'Closed for lunch' });
  await page.goBack();
  await expect(page.getByText('Closed for lunch')).toBeVisible();
  // What is asked for anew is read from the top, also when it is the same.
  for (const text of ['0', '0']) {
    await search(page, text);
    await expect(names(page).first()).toHaveText('Boiler 1');
    expect(await scrollTop(page)).toBe(0);
    await scrollTo(page, 700);
  }
});
