/*
 * Drives the map page against a sandbox with eight devices: markers, clusters, the card they open,
 * live changes through the hub, and what the page says when lists, the map service or the line
 * fail. Before each test the sandbox is reset and a user is signed in whose last view is the map,
 * so starting the app leads there. Tests therefore set positions, the user's saved view and faults
 * first, start the app next, and then change the sandbox's world and watch the page follow.
 */
import type { Page, Route } from '@playwright/test';
import type { Sandbox } from '../../sandbox/server/sandbox';
import { StorageKeys } from '../../src/abp/storage/storage-keys';
import { expect, test } from './app';
import { enlargeLetters, narrowPhone, open } from './pages';
import { Phone } from './phone';

const mapPath = '/main/device-center/map';
/** Where nothing else stands. */
const nowhere = { longitude: 100, latitude: 36 };
const card = (page: Page) => page.locator('.show-silde-device-detail-info');
/**
 * The slash and the @ enclose the whole kind, so 'online' does not match a picture named
 * user-online.
 */
const pin = (page: Page, kind: string) => page.locator(`.amap-marker img[src*="/${kind}@"]`);
const deviceTab = (page: Page) => page.locator('ion-tab-button').first();

/** What the user sees first on his next visits: a place close up, or as much as the zoom says. */
function look(sandbox: Sandbox, { longitude, latitude }: { longitude?: number; latitude?: number }, zoomLevel = 16) {
  // The view is kept as text, hence String(). A device handed in here must have a position, as a
  // missing one would become the word 'undefined'.
  sandbox.world.users.all[0].mapView = { zoomLevel, longitude: String(longitude), latitude: String(latitude) };
}

test.beforeEach(async ({ app, platform: { sandbox } }) => {
  sandbox.reset({ devices: 8 });
  // What is stored here stays with the app fixture, so the tests call app.start() without signing
  // in again. Nothing is opened yet, which leaves them time to prepare the sandbox.
  (await app.signedIn()).with({ [StorageKeys.lastView]: mapPath });
});

test('markers and clusters follow their devices, and lead to the card', async ({ app, page, platform: { sandbox } }) => {
  const { devices, alarms, feed } = sandbox.world;
  // The gaps skip devices by index: boiler is 0, chiller 6 and pump 7. A change in the order of
  // the sandbox's devices breaks this.
  const [boiler, , , , , , chiller, pump] = devices.all;
  for (const device of [boiler, chiller]) {
    // Open alarms would colour the cluster from the start. Once they are recovered it begins as
    // normal, and the alarm triggered later is what changes it.
    for (const alarm of alarms.of(device)) if (!alarm.recoveryTime) alarms.recover(alarm);
  }
  look(sandbox, pump.data);
  await app.start();
  await expect(pin(page, 'online')).toBeVisible();
  pump.data.isOnline = false;
  feed.tell('connection', pump);
  await expect(pin(page, 'offline')).toBeVisible();

  look(sandbox, boiler.data);
  // Pressing the tab begins a new visit, which takes up the view just set around the boiler.
  await deviceTab(page).click();
  const cluster = page.locator('.cluster-disc');
  await expect(cluster).toHaveText('3');
  await expect(cluster.locator('.normal')).toBeVisible();
  alarms.trigger(chiller);
  await expect(cluster.locator('.alarm')).toBeAttached();
  // Two visits, two lists: the pin that went offline and the cluster that took on an alarm changed
  // without a further request.
  expect(sandbox.journal.requests('GetDevicesForGaodeMap')).toHaveLength(2);

  await cluster.click();
  await expect(card(page).locator('.name')).toHaveText(['Boiler 1', 'Test Bench 试验台', 'Chiller 2']);
  // The open card follows, and the device's page gets the state of the moment it is opened.
  const chillerOnCard = card(page).locator('article', { hasText: 'Chiller 2' });
  await expect(chillerOnCard.getByLabel('Alarms')).toBeVisible();
  for (const alarm of alarms.of(chiller)) if (!alarm.recoveryTime) alarms.recover(alarm);
  await expect(chillerOnCard.getByLabel('Online')).toBeVisible();
  await chillerOnCard.click();
  await expect(page).toHaveURL(/device-detail/);
  // The app's route stands behind the #, where URL would take its query for a part of the hash.
  // Without '#/', an address ending in '#/main/x?deviceId=7' yields deviceId = 7 in searchParams.
  expect(Object.fromEntries(new URL(page.url().replace('#/', '')).searchParams)).toEqual({
    virtualDeviceId: String(chiller.virtualId),
    deviceId: String(chiller.id),
    name: 'Chiller 2',
    virtualDeviceState: '1',
  });
});

test.describe('with larger letters', () => {
  test.use(narrowPhone);
  // Runs after the outer hook, which signs in but opens nothing, so the script is still in place
  // before the app's first page.
  test.beforeEach(({ page }) => enlargeLetters(page));

  test('the map’s card shows addresses whole', async ({ app, page, platform: { sandbox } }) => {
    look(sandbox, sandbox.world.devices.all[0].data);
    await app.start();
    await page.locator('.cluster-disc').click();
    await expect(card(page).locator('article')).toHaveCount(3);
    for (const [index, row] of (await card(page).locator('article').all()).entries()) {
      // The row and its address are measured together, in the page's coordinates. An address at y
      // 100 with a height of 40 ends at 140, so its row has to end below 140; a row that cut the
      // text off would end sooner.
      const [{ y, height }, address] = (await Promise.all([row.boundingBox(), row.locator('.address span').boundingBox()])).map(
        box => box!,
      );
      expect(address.y + address.height, `address ${index}`).toBeLessThan(y + height);
    }
  });
});

test('after a cut line live states and positions come again at once', async ({ app, page, platform: { sandbox } }) => {
  const { devices, feed } = sandbox.world;
  const compressor = devices.all.find(({ data }) => data.equipment === 'vehicle')!;
  look(sandbox, compressor.data);
  await app.start();
  await expect(pin(page, 'online')).toBeVisible();
  await expect.poll(() => sandbox.journal.requests('UpdateDeviceAddress').length).toBe(1);
  sandbox.hub.disturb({ cut: true });
  // Cleared right after the cut, so that the one subscription awaited next can't be that of the
  // first connection. The list of devices fetched at the start is forgotten too, which the last
  // line relies on.
  sandbox.journal.clear();
  await expect.poll(() => sandbox.journal.hubCalls(/^SubscribeVariableValues$/).length, { timeout: 20_000 }).toBe(1);
  // Changed after the new subscription has been seen. Told earlier, the news could go out while
  // nobody listens.
  compressor.data.isOnline = false;
  feed.tell('connection', compressor);
  await expect(pin(page, 'offline')).toBeVisible();
  // No list was fetched since the cut, so the pin turned offline through the hub alone.
  expect(sandbox.journal.requests('GetDevicesForGaodeMap')).toEqual([]);
});

test('when one device moves the others and their clusters stay as they are', async ({ app, page, platform: { sandbox } }) => {
  sandbox.faults.add({ path: 'GetMapDeviceRefreshTime', result: 300 });
  const [boiler, , , , generator, , chiller, pump] = sandbox.world.devices.all;
  for (const [index, device] of [generator, pump, boiler, chiller].entries()) {
    // The steps of 0.002 degrees put the generator at 100, the pump at 100.002, and boiler and
    // chiller both at 100.004, as Math.min(3, 2) is 2. The last two share a place and form a
    // cluster: two pins and one disc make the three pictures expected below.
    Object.assign(device.data, { longitude: nowhere.longitude + 0.002 * Math.min(index, 2), latitude: nowhere.latitude });
  }
  look(sandbox, { ...nowhere, longitude: nowhere.longitude + 0.002 });
  await app.start();
  // The platform's period holds from the second visit on, which the tab of the page on screen begins.
  await deviceTab(page).click();
  const pictures = page.locator('.amap-marker img, .cluster-disc');
  await expect(pictures).toHaveCount(3);
  // The class marks the elements themselves. One that the map built anew would come without it, so
  // three marked pictures at the end mean that the same ones are still in use.
  await pictures.evaluateAll(all => all.forEach(picture => picture.classList.add('old')));
  // While the map takes a picture from one place to the next, it has none.
  const left = async (): Promise<number> => (await pictures.first().boundingBox())?.x ?? left();
  const before = await left();
  generator.data.longitude! -= 0.0005;
  // At zoom 16 the world is 256 · 2^16 = 16,777,216 pixels wide, so 0.0005 of its 360 degrees are
  // about 23 pixels to the left. A precision of -1 allows a difference of less than 5 pixels.
  await expect.poll(left).toBeCloseTo(before - 23, -1);
  await expect(page.locator('.old')).toHaveCount(3);
});

test('a map without devices says why', async ({ app, page, platform: { sandbox } }) => {
  sandbox.faults.add({ path: 'GetDevicesForGaodeMap', status: 500 });
  await app.start();
  const words = page.getByText("The devices can't be loaded right now.");
  await expect(words).toBeVisible();
  // The second visit asks for the list again. It gets one, as the fault was used up by the first.
  await deviceTab(page).click();
  await expect(page.locator('.amap-marker').first()).toBeVisible();
  await expect(words).toBeHidden();
});

test('a list that arrives after the map was left changes nothing', async ({ app, page, platform: { sandbox } }) => {
  const answer = sandbox.faults.hold({ path: 'GetDevicesForGaodeMap' });
  await app.start();
  // The map may be left only after the list was asked for; otherwise there would be no late answer
  // to ignore.
  await expect.poll(() => sandbox.journal.requests('GetDevicesForGaodeMap').length).toBe(1);
  await page.locator('ion-tab-button').last().click();
  await expect(page.locator('device-map')).toBeHidden();
  answer();
  // That something does not happen can't be polled for: both lists of calls are empty from the
  // start. The pause gives a wrong subscription time to show up.
  await page.waitForTimeout(500);
  expect(sandbox.journal.hubCalls(/^RequestVirtualDeviceMapStates$/)).toEqual([]);
  expect(sandbox.journal.hubCalls(/^SubscribeVariableValues$/)).toEqual([]);
});

test('the map service gives back what it held for a map that is gone', async ({ app, page }) => {
  await app.start();
  await page.locator('.collection').waitFor();
  // Not awaited here, as the promise is fulfilled when the app destroys its map, which the press
  // on the tab below brings about. Replacing destroy on the prototype reaches the map that already
  // exists.
  const isClosed = page.evaluate(() => new Promise<void>(closed => (window.AMap!.Map.prototype.destroy = () => closed())));
  await page.locator('ion-tab-button').last().click();
  await isClosed;
});

test('of two people tapped in a row the card shows the last', async ({ app, page, platform: { sandbox } }) => {
  const [mara, jonas] = sandbox.world.users.all.slice(1, 3);
  mara.position = { ...nowhere, isOnline: true };
  jonas.position = { longitude: nowhere.longitude + 0.002, latitude: nowhere.latitude, isOnline: false };
  look(sandbox, nowhere);
  // Holds back the first contact asked for, Mara's, while the one for Jonas is answered.
  const answer = sandbox.faults.hold({ path: 'GetUserContact' });
  await app.start();
  // Hovering waits until a pin stands still and can be reached. The click emitted below checks
  // neither.
  for (const kind of ['user-online', 'user-offline']) await pin(page, kind).hover();
  for (const [index, kind] of ['user-online', 'user-offline'].entries()) {
    // Within the page, as the loading indicator would keep a slow second tap off.
    await pin(page, kind).evaluate(picture => {
      const { marker } = picture.closest('.amap-marker') as unknown as { marker: { emit(event: string): void } };
      marker.emit('click');
    });
    // Each request must have gone out before the next tap, or the held answer might belong to the
    // wrong person.
    await expect.poll(() => sandbox.journal.requests('GetUserContact')).toHaveLength(index + 1);
  }
  await expect(card(page)).toContainText('Jonas Reed');
  await expect(card(page)).toContainText('Phone Number:--');
  await expect(card(page).getByRole('link')).toHaveCount(0);
  // Mara's contact arrives now, after that of Jonas, and must not take his place on the card.
  answer();
  await page.waitForTimeout(300);
  await expect(card(page).locator('article')).toHaveText(/^Jonas Reed/);
  sandbox.faults.add({ path: 'GetUserContact', status: 500, message: 'Nobody can be reached.' });
  await pin(page, 'user-online').click();
  await expect(page.getByText('Nobody can be reached.')).toBeVisible();
  await pin(page, 'user-online').click();
  await expect(card(page).getByRole('link')).toHaveAttribute('href', 'tel:13800000002');
});

for (const [fault, answer] of [
  ['can not be had', (route: Route) => route.abort()],
  ['never gets ready', (route: Route) => route.fulfill({ body: '' })],
] as const) {
  test(`with a map service that ${fault} the page says so, and works`, async ({ app, page }) => {
    await page.clock.install();
    await page.route('**/assets/map.js*', answer);
    // Waiting begins before the start, so the request can't be missed. The clock runs on once the
    // script has been asked for, which lets the app's own waiting time pass even if no error is
    // ever reported.
    const asked = page.waitForRequest('**/assets/map.js*');
    await app.start();
    await asked;
    await page.clock.runFor(30_000);
    await expect(page.getByText("The map can't be loaded right now.")).toBeVisible();
    await page.locator('.mode').click();
    await page.getByText('ListMode').click();
    await expect(page.locator('device-row').first()).toBeVisible();
  });
}

test('the part of the map that the user keeps is where he begins', async ({ app, page, platform: { sandbox } }) => {
  look(sandbox, nowhere, 9);
  await app.start();
  // The map has an address of its own below that of its page.
  await open(page, `${mapPath}/device-map`);
  await expect(page).toHaveURL(/device-map$/);
  await page.locator('.collection').click();
  await expect(page.getByText('Whether set current display area as default?')).toBeVisible();
  // With the saved view emptied, the value found at the end can come from nothing but the second
  // attempt. The first one fails and has to say so.
  sandbox.world.users.all[0].mapView = undefined;
  sandbox.faults.add({ path: 'UpdateUserMapInfo', status: 500, message: 'The view was not kept.' });
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page.getByText('The view was not kept.')).toBeVisible();
  await page.locator('.collection').click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect.poll(() => sandbox.world.users.all[0].mapView).toEqual({ zoomLevel: 9, longitude: '100', latitude: '36' });
});

test('the address leads to the phone’s map apps', async ({ app, page, platform: { sandbox } }) => {
  const phone = await Phone.around(page);
  const pump = sandbox.world.devices.all[7];
  look(sandbox, pump.data);
  await app.start();
  await pin(page, 'online').click();
  await card(page).getByText(pump.data.address!).click();
  await page.getByRole('button', { name: 'Tencent Map' }).click();
  await expect
    .poll(() => phone.calls('AppLauncher'))
    .toContainEqual({
      operation: 'openUrl',
      options: { url: expect.stringContaining(`&tocoord=${pump.data.latitude},${pump.data.longitude}&`) },
    });
  await expect(page).toHaveURL(/map$/);

  // First the way back from a page that covers the open card, then the card.
  await card(page).locator('.name').click();
  await expect(page).toHaveURL(/device-detail/);
  await phone.tell('App', 'backButton');
  await expect(page).toHaveURL(/map$/);
  await pin(page, 'online').click();
  await expect(card(page)).toBeVisible();
  // One press, one step: this one closes the card and must not warn about leaving. The next finds
  // nothing open and brings the warning.
  await phone.tell('App', 'backButton');
  await expect(card(page)).toHaveCount(0);
  await expect(page.getByText('再按一次退出该应用')).toHaveCount(0);
  await phone.tell('App', 'backButton');
  await expect(page.getByText('再按一次退出该应用')).toBeVisible();
});

test('a map whose line is lost says so, and no more once it is back', async ({ app, page, platform: { sandbox } }) => {
  await app.start();
  await expect(page.locator('.amap-marker').first()).toBeVisible();
  const words = page.locator('device-map').getByText('Bad Connection');
  sandbox.faults.add({ path: 'GetDevicesForGaodeMap', status: 500, times: 9 });
  // Refusing new connections keeps the line down after the cut, so the words stay until the
  // refusal is lifted below.
  sandbox.hub.disturb({ cut: true, refuse: true });
  await expect(words).toBeVisible();
  sandbox.hub.disturb({ refuse: false });
  await expect(words).toBeHidden({ timeout: 20_000 });
});
