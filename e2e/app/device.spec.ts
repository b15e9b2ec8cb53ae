/*
 * Covers the page of one device: its drawn screen with switches, its alarms and logged data, full
 * screen, tabs, and what becomes of each when a request fails or the line breaks. Tests reach a
 * page by a route or a tap, then act on the browser, the sandbox's world, its faults and its hub,
 * or a simulated phone. The outcome is checked twice where machines are written to: on screen, and
 * in the journal of hub calls and operation records. Values flow through the hub while lists and
 * screens come by requests, so a cut hub line and a failed request are separate disturbances.
 * Faults have to be in place before the step that sends their request.
 */
import type { Locator, Page } from '@playwright/test';
import { DateTime } from 'luxon';
import config from '../../capacitor.config';
import type { Sandbox } from '../../sandbox/server/sandbox';
import { controlOf } from '../../sandbox/server/testing';
import { appOn, expect, test } from './app';
import { enlargeLetters, narrowPhone, open } from './pages';
import { Phone } from './phone';

/** Opens a device as a notification or the map does, whatever page is on screen. */
async function openDevice(page: Page, id: number, name: string) {
  // The sandbox numbers virtual devices 100000 above the devices, so device 7 appears as 100007 in
  // hub calls. The title is awaited at the end, since the page of another device may be on screen
  // until then.
  const query = new URLSearchParams({ deviceId: String(id), virtualDeviceId: String(id + 100_000), name, virtualDeviceState: '1' });
  await open(page, `/main/device-center/device-detail?${query}`);
  await expect(page.locator('page-device-detail ion-title')).toHaveText(name);
}

const openTab = (page: Page, name: string) => page.getByRole('tab', { name }).click();

/** The hub's methods called since, each with the device that it was about. */
function hubCalls({ journal }: Sandbox, method: RegExp) {
  // Assumes that the first argument of the matching methods carries the virtual device id. An
  // entry reads like 'WriteVariable 100007', which lets a test compare method and target in one
  // go.
  return journal.hubCalls(method).map(call => `${call.method} ${(call.arguments[0] as { virtualDeviceId: number }).virtualDeviceId}`);
}

/** A time of the table, moved by some minutes, as servers get it. */
const isoOf = ({ world }: Sandbox, text: string, minutes: number) =>
  DateTime.fromISO(text.replace(/\s+/, 'T'), { zone: world.timeZone }).plus({ minutes }).toUTC().toISO();

/**
 * Works from a stopped pump only, as it looks for the text of that state, and answers the question
 * that follows. It waits for neither the write nor the new state.
 */
async function switchPump(page: Page) {
  await page.locator('hv-gui').getByText('Pump off').click();
  await page.getByRole('button', { name: 'Yes' }).click();
}

/**
 * Taps and leaves the question open, unlike the helper above. Callers confirm it themselves, after
 * whatever has to happen in between.
 */
async function tapRunningPump(page: Page) {
  await expect(page.locator('hv-gui')).toContainText('Pump on');
  // Nobody answers at once to what has just come.
  await page.waitForTimeout(450);
  await page.locator('hv-gui').getByText('Pump on').click();
}

/** The values written to machines since. */
const written = ({ journal }: Sandbox) => journal.hubCalls(/^Write/).map(call => (call.arguments[0] as { value: unknown }).value);

/**
 * The operation records posted to the platform, which are separate from the writes through the
 * hub: a write can be made without being recorded.
 */
const records = (sandbox: Sandbox) => sandbox.journal.requests('VirtualDeviceOperationHistories/Create').map(({ body }) => body);

test('the page is the device that its title names: a tap writes to it alone, and nothing of the last one goes on', async ({
  app,
  page,
  platform: { sandbox },
}) => {
  await (await app.signedIn()).start();
  await page.getByText('Boiler 1').click();
  await expect(page.locator('hv-gui')).toContainText('21.5 kPa');
  // Both have such a switch: what is tapped while the new screen is on its way could only be the old one's.
  const answer = sandbox.faults.hold({ path: 'GetReleasedConfigureInfo' });
  await openDevice(page, 7, 'Chiller 2');
  // Deliberately not awaited: the tap needs a switch to appear, and the new screen comes only
  // after the held answer is let go below. Awaiting it here would stall the test; starting it
  // early lets it hit the old switch if that were still there.
  const isSwitched = switchPump(page);
  await page.waitForTimeout(300);
  answer();
  await isSwitched;
  await expect(page.locator('hv-gui')).toContainText('Pump on');
  // An entry for 100001 would mean that the tap went to the device that had been left.
  expect(hubCalls(sandbox, /^Write/)).toEqual(['WriteVariable 100007']);
  await expect.poll(() => records(sandbox)).toMatchObject([{ virtualDeviceId: 100007, variableOriginValue: 0, variableNewValue: 1 }]);
  expect(hubCalls(sandbox, /^UnsubscribeVariableValues/)).toContain('UnsubscribeVariableValues 100001');
  await page.goBack();
  await expect(page.locator('page-device-detail ion-title')).toHaveText('Boiler 1');
  await expect(page.locator('hv-gui')).toContainText('Pump off');
  await page.goBack();
  await expect(page.locator('hv-gui')).toHaveCount(0);
  // Sets count a device once however often it is visited, as Boiler 1 is here. Equal sizes then
  // say that no device followed on the way is still followed after the page has been left.
  const [begun, ended] = [/^SubscribeVariableValues/, /^UnsubscribeVariableValues/].map(method => new Set(hubCalls(sandbox, method)).size);
  expect(ended).toBe(begun);
});

test('who has left a device hears by its name that it could not be synchronised', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await page.getByText('Boiler 1').click();
  // Keeps the answer back until the page is gone, so the failure can only be told elsewhere. That
  // is why the message has to carry the device's name.
  const refuse = sandbox.faults.hold({ path: 'ForceIssue', status: 500, message: 'The gateway is busy' });
  await page.getByText('More', { exact: true }).click();
  await page.getByText('Force sync').click();
  await page.goBack();
  await expect(page.locator('page-device-detail')).toHaveCount(0);
  refuse();
  await expect(page.getByText('Boiler 1 The gateway is busy')).toBeVisible();
});

test('a lost line is told and heals by itself; what never left the phone is neither shown nor recorded', async ({
  app,
  page,
  platform: { sandbox },
}) => {
  await (await app.signedIn()).start();
  await openDevice(page, 1, 'Boiler 1');
  await expect(page.locator('hv-gui')).toContainText('Pump off');
  // Cutting ends the present connection, and refusing keeps the app from getting a new one. A cut
  // alone would heal by itself, as it does once the refusal is lifted.
  sandbox.hub.disturb({ cut: true, refuse: true });
  await expect(page.getByText('Bad Connection')).toBeVisible();
  await switchPump(page);
  await expect(page.getByText('Write value timeout')).toBeVisible();
  await page.getByRole('button', { name: '×' }).click();
  await expect(page.locator('hv-gui')).toContainText('Pump off');
  // The write never got through, so neither the drawing nor the history may claim that the pump
  // was started.
  expect(records(sandbox)).toEqual([]);
  sandbox.hub.disturb({ refuse: false });
  // Reconnecting goes by the app's own pauses between attempts, so this wait is longer than the
  // usual one.
  await expect(page.getByText('Bad Connection')).toBeHidden({ timeout: 20_000 });
  await switchPump(page);
  await expect(page.locator('hv-gui')).toContainText('Pump on');
});

test('a ring shows where the focus is to those who move it by keys only', async ({ app, page }) => {
  await (await app.signedIn()).start();
  await openDevice(page, 1, 'Boiler 1');
  await openTab(page, 'Configure');
  await page.locator('hv-gui').getByText('Pump off').click();
  await expect(page.getByRole('button', { name: 'Yes' })).toBeFocused();
  // A phone's keyboard has that key, too.
  await page.keyboard.press('Enter');
  const tab = page.getByRole('tab', { name: 'Configure' });
  await expect(tab).toBeFocused();
  // Enter confirmed the dialog and the focus came back to the tab, but nobody moved it by keys, so
  // there is no ring. The Tab key pressed next does move it, and the ring appears on the following
  // tab.
  await expect(tab).toHaveCSS('outline-style', 'none');
  await page.keyboard.press('Tab');
  await expect(page.getByRole('tab', { name: 'Dashboard' })).toHaveCSS('outline-style', 'auto');
});

test('two people who both stop a machine stop it', async ({ app, browser, page, platform }) => {
  // A page taken directly from the browser has a context of its own, so the second user shares no
  // storage with the first, only the sandbox. It is closed at the end by the test that opened it.
  const other = await appOn(await browser.newPage(), platform);
  for (const phone of [app, other]) {
    await (await phone.signedIn()).start();
    await openDevice(phone.page, 1, 'Boiler 1');
  }
  await switchPump(page);
  // Both questions have to be open before either is answered, so that the second one is answered
  // when the pump is already off.
  for (const phone of [page, other.page]) await tapRunningPump(phone);
  await page.getByRole('button', { name: 'Yes' }).click();
  await expect(other.page.locator('hv-gui')).toContainText('Pump off');
  await other.page.getByRole('button', { name: 'Yes' }).click();
  // One start and two stops. If the second answer turned the current value round instead of
  // writing what was asked, the last entry would be 1 and the pump would run again.
  await expect.poll(() => written(platform.sandbox)).toEqual([1, 0, 0]);
  await other.page.close();
});

test('a press-and-hold ends in a machine that was offline, though its page has been left, and stops nobody who starts it then', async ({
  app,
  page,
  platform: { platformUrl, sandbox },
}) => {
  const control = controlOf(platformUrl);
  const variable = { variableName: 'pump', variableVersion: 1 };
  const hold = {
    category: 'SwitchIndicatorLight',
    version: 6,
    size: { width: 200, height: 100 },
    states: ['Jog', 'Jogging'].map((content, id) => ({ id, text: { content, font: { fontSize: 20 } }, condition: { logic: id } })),
    useSwitch: true,
    switchSettings: { type: 0, settings: { ...variable, operation: 3 } },
    useIndicatorLight: true,
    indicatorLightSettings: { type: 0, settings: variable },
  };
  // The model goes into an attribute in single quotes as plain JSON, which works as long as no
  // text in it has an apostrophe.
  const releasedConfigure = `<svg width="300" height="300" viewBox="0 0 300 300"><g data-model='${JSON.stringify(hold)}'/></svg>`;
  sandbox.faults.add({ path: 'GetReleasedConfigureMainView', result: { viewIndex: 1, releasedConfigure } });
  await (await app.signedIn()).start();
  await page.getByText('Boiler 1').click();
  await page.locator('hv-gui').getByText('Jog').hover();
  // The button stays pressed through the loss of the machine and is released further down. The
  // release must therefore write its 0 to a machine that can't take it.
  await page.mouse.down();
  await expect(page.locator('hv-gui')).toContainText('Jogging');
  await control('device', { deviceId: 1, isOnline: false });
  await expect(page.locator('hv-gui')).not.toContainText('Jogging');
  await page.mouse.up();
  await expect(page.getByText('Write value timeout')).toBeVisible();
  await page.goBack();
  await expect(page.locator('hv-gui')).toHaveCount(0);
  // Both writes were sent, but only the 1 was taken. The record of the 0 has to wait until the
  // machine has really got it.
  expect(written(sandbox)).toEqual([1, 0]);
  expect(records(sandbox)).toMatchObject([{ variableNewValue: 1 }]);

  await control('device', { deviceId: 1, isOnline: true });
  // Back online, the machine gets the outstanding 0 once more although its page is closed, and
  // only now is it recorded.
  await expect.poll(() => written(sandbox)).toEqual([1, 0, 0]);
  await expect.poll(() => records(sandbox)).toMatchObject([{ variableNewValue: 1 }, { variableNewValue: 0 }]);
  await page.waitForTimeout(500);
  // Somebody else starts the pump after the 0 has been delivered. The six seconds that follow
  // leave time for a repeated write, and a fourth entry would mean that it had stopped that
  // person's machine.
  await control('variable', { deviceId: 1, name: 'pump', value: 1 });
  await page.waitForTimeout(6000);
  expect(written(sandbox)).toEqual([1, 0, 0]);
});

test('a machine that was started can be stopped, though its line has fallen silent since', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await openDevice(page, 1, 'Boiler 1');
  await switchPump(page);
  await expect(page.locator('hv-gui')).toContainText('Pump on');
  // Muted only after the screen says that the pump runs, since that text is what the next tap
  // looks for. The stop has to go out although no more news comes.
  sandbox.hub.disturb({ mute: true });
  await tapRunningPump(page);
  await page.getByRole('button', { name: 'Yes' }).click();
  await expect.poll(() => written(sandbox)).toEqual([1, 0]);
});

test('a screen that could not be had is there once the line is back, and one that is not published says so', async ({
  app,
  page,
  platform: { sandbox },
}) => {
  await (await app.signedIn()).start();
  sandbox.faults.add({ path: 'GetReleasedConfigureInfo', status: 500 });
  await openDevice(page, 1, 'Boiler 1');
  await expect(page.getByText('Load Failed')).toBeVisible();
  // Cutting the line makes it come back, and the return is what asks for the screen again; the
  // fault was used up by the first attempt.
  sandbox.hub.disturb({ cut: true });
  await expect(page.locator('hv-gui')).toContainText('21.5 kPa', { timeout: 20_000 });
  // An answer without a drawing is no failure but a screen that nobody has published, and the user
  // must be told the difference.
  sandbox.faults.add({ path: 'GetReleasedConfigureMainView', result: { viewIndex: 1 } });
  await openDevice(page, 4, 'Mobile Compressor');
  await expect(page.getByText('Configure is not published')).toBeVisible();
});

test('what a screen could not have at first is asked for again, though the line has held', async ({ app, page, platform: { sandbox } }) => {
  const models = [
    { category: 'Image', imageId: 'photo' },
    { category: 'Image', fillType: 1, graphSetting: { id: 1, styles: [] } },
    { category: 'Weather' },
    { category: 'Video', videoTag: 'hall' },
  ].map(model => `<g data-model='${JSON.stringify({ version: 6, size: { width: 100, height: 100 }, ...model })}'/>`);
  const releasedConfigure = `<svg width="300" height="300" viewBox="0 0 300 300">${models.join('')}</svg>`;
  sandbox.faults.add({ path: 'GetReleasedConfigureMainView', result: { viewIndex: 1, releasedConfigure } });
  // The paths have to stay spelled as the requests spell them, odd letters included, because both
  // the faults and the final count find requests by them.
  const parts = ['PullReleasedGraphStates', 'GetRleasedGraphState', 'ConfigureComponent/GetImage', 'GetWeatherInfo', 'GetVideoUrl'];
  for (const path of parts) sandbox.faults.add({ path, status: 503 });
  await (await app.signedIn()).start();
  await openDevice(page, 1, 'Boiler 1');
  await expect(page.locator('hv-gui')).toContainText('Load Failed');
  await expect(page.locator('hv-gui')).toContainText('18', { timeout: 20_000 });
  await expect(page.locator('hv-gui video')).toHaveCount(1);
  // Exactly two each: the first fails by its one fault and the second succeeds. Fewer would mean
  // that a part was given up, more that something is asked for again although it is there. The hub
  // is left alone throughout.
  await expect.poll(() => parts.map(path => sandbox.journal.requests(path).length), { timeout: 20_000 }).toEqual([2, 2, 2, 2, 2]);
});

test('full screen turns the phone; the back key closes a pop-up, gives the phone back upright, then leaves the device', async ({
  app,
  page,
}) => {
  const phone = await Phone.around(page);
  // Lists the orientation of each call to the plugin in order. Calls may come without options,
  // hence the optional access.
  const turns = async () =>
    (await phone.calls('ScreenOrientation')).map(({ options }) => (options as { orientation?: string })?.orientation);
  await (await app.signedIn()).start();
  await openDevice(page, 2, 'Test Bench');
  await expect(page.locator('hv-gui')).toContainText('Title');
  await page.getByRole('button', { name: 'Full screen', exact: true }).click();
  await expect(page.getByRole('tablist')).toBeHidden();
  await expect.poll(turns).toEqual(['landscape']);
  await page.getByText('Pop up').click();
  const popup = page.locator('hv-gui svg > svg[data-model]');
  await expect(popup).toHaveCount(1);
  // The three presses of the back key are answered from the innermost layer outwards. Between them
  // the tabs show which layer is left: hidden while still in full screen, visible once it has
  // ended.
  await phone.tell('App', 'backButton');
  await expect(popup).toHaveCount(0);
  await expect(page.getByRole('tablist')).toBeHidden();
  await phone.tell('App', 'backButton');
  await expect(page.getByRole('tablist')).toBeVisible();
  await expect.poll(turns).toEqual(['landscape', 'portrait']);
  // Only the last two calls count, as the app may use the status bar before full screen begins.
  expect((await phone.calls('StatusBar')).slice(-2).map(({ operation }) => operation)).toEqual(['hide', 'show']);
  await phone.tell('App', 'backButton');
  await expect(page.locator('hv-gui')).toHaveCount(0);
});

test('in full screen the drawing keeps clear of the notch and of the home bar', async ({ app, page }) => {
  await (await app.signedIn()).start();
  const phone = await page.context().newCDPSession(page);
  // The browser has no notch of its own, so its debugging protocol sets the insets. Of the 844
  // pixels in height, 59 above and 34 below are taken away, which leaves 751 for the drawing,
  // starting at 59.
  await phone.send('Emulation.setSafeAreaInsetsOverride', { insets: { top: 59, bottom: 34 } });
  await openDevice(page, 1, 'Boiler 1');
  await page.getByRole('button', { name: 'Full screen', exact: true }).click();
  await expect.poll(() => page.locator('hv-gui').boundingBox()).toEqual({ x: 0, y: 59, width: 390, height: 844 - 59 - 34 });
});

test('a floating button follows the finger, stays on the page, and a drag is no tap', async ({ app, page }) => {
  await (await app.signedIn()).start();
  await openDevice(page, 1, 'Boiler 1');
  const button = page.getByRole('button', { name: 'Full screen', exact: true });
  // Hovering puts the pointer on the middle of the button. The button is 56 pixels wide and high,
  // so with the pointer at 100, 300 its corner has to be at 72, 272.
  const drag = async (x: number, y: number) => {
    await button.hover();
    await page.mouse.down();
    await page.mouse.move(x, y, { steps: 3 });
    await page.mouse.up();
  };
  await drag(100, 300);
  await expect.poll(() => button.boundingBox()).toMatchObject({ x: 72, y: 272 });
  // Far outside the page of 390 by 844, so the button has to stop with its whole size inside, its
  // corner at 334, 788.
  await drag(900, 900);
  await expect.poll(() => button.boundingBox()).toMatchObject({ x: 390 - 56, y: 844 - 56 });
  await page.setViewportSize({ width: 640, height: 360 });
  // The corner from before lies far below a page of 360 in height, so the button has to be brought
  // in when the page changes size.
  await expect(button).toBeInViewport({ ratio: 1 });
  // The button is still found under this name after two drags. Had one of them counted as a tap,
  // it would offer to leave full screen by now.
  await button.click();
  await expect(page.getByRole('button', { name: 'Leave full screen' })).toBeInViewport({ ratio: 1 });
});

test('a screen that is newer than the app says so until the user has taken note', async ({ app, page }) => {
  await (await app.signedIn()).start();
  await openDevice(page, 5, 'Heat Recovery Steam Generator with Economizer and Bypass Stack, North Hall');
  const note = page.getByRole('button', { name: 'Known' });
  await note.waitFor();
  // Dismissing the note this way is not taking note, so it has to come back with the next opening
  // of the tab. Only its own button puts an end to it.
  await page.keyboard.press('Escape');
  await expect(note).toBeHidden();
  await openTab(page, 'Basic Info');
  await openTab(page, 'Configure');
  await note.click();
  await openTab(page, 'Basic Info');
  await openTab(page, 'Configure');
  // The note is absent as long as the screen is loading, too. Waiting for the drawing gives the
  // check below its meaning.
  await expect(page.locator('hv-gui')).toContainText('Steam pressure');
  await expect(note).toBeHidden();
});

test('the map app that the user chooses shows where the device stands', async ({ app, page, platform: { sandbox } }) => {
  const phone = await Phone.around(page);
  await (await app.signedIn()).start();
  await openDevice(page, 1, 'Boiler 1');
  await openTab(page, 'Basic Info');
  const { address = '', longitude, latitude } = sandbox.world.devices.all[0].data;
  await page.getByRole('button', { name: address }).click();
  await page.getByRole('button', { name: 'Baidu Map' }).click();
  // The link wants latitude before longitude. The address goes in encoded, as it may hold
  // characters that can't stand in a link.
  const place = `location=${latitude},${longitude}&src=${config.appId}&title=${encodeURI(address)}`;
  await expect
    .poll(() => phone.calls('AppLauncher'))
    .toEqual([
      { operation: 'canOpenUrl', options: { url: 'com.baidu.BaiduMap' } },
      { operation: 'openUrl', options: { url: `bdapp://map/marker?${place}` } },
    ]);
});

test('tabs follow the rights of the user', async ({ app, page }) => {
  await (await app.signedIn('viewer')).start();
  await openDevice(page, 1, 'Boiler 1');
  // Comparing with a list checks number and order as well, so a tab too many fails here.
  await expect(page.getByRole('tab')).toHaveText(['Configure', 'Basic Info']);
  await expect(page.getByText('More', { exact: true })).toHaveCount(0);
});

test('a phone that is turned and turned back still shows which tab is open', async ({ app, page }) => {
  await (await app.signedIn()).start();
  await openDevice(page, 1, 'Boiler 1');
  await openTab(page, 'Basic Info');
  await page.setViewportSize({ width: 844, height: 390 });
  // Makes sure the wide layout has arrived before the page is narrowed again; otherwise both
  // changes could pass as one, or as none.
  await expect(page.getByRole('tab', { name: 'Configure' })).toBeInViewport();
  await page.setViewportSize({ width: 390, height: 844 });
  await expect(page.getByRole('tab', { name: 'Basic Info' })).toBeInViewport({ ratio: 0.9 });
});

test('what is slow to come is said to be on its way, on every tab', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  // One request for each of the four tabs visited below, in the same order. All are held before
  // the device is opened, as some may be asked for right away.
  const slow = ['GetReleasedConfigureInfo', 'GetCurrentAlarms', 'GetVirtualDeviceDataSources', 'Device/GetOemDeviceInfo'];
  const answers = slow.map(path => sandbox.faults.hold({ path }));
  await openDevice(page, 1, 'Boiler 1');
  for (const tab of ['Configure', 'Current Alarms', 'History Alarms', 'Basic Info']) {
    await openTab(page, tab);
    await expect(page.locator('main').getByText('Loading...')).toBeVisible();
  }
  answers.forEach(answer => answer());
  await openTab(page, 'History Data');
  // The chart's data is asked for only by a search, so it is held separately, after the others
  // have been let go.
  const draw = sandbox.faults.hold({ path: 'PostByRowHistoryData' });
  await page.getByRole('button', { name: 'Search' }).click();
  await page.locator('query-tools ion-button').first().click();
  await expect(page.locator('history-data-chart')).toHaveText('Loading...');
  draw();
  await expect(page.locator('history-data-chart svg').first()).toBeVisible();
});

test('without a gateway there is no history', async ({ app, page }) => {
  await (await app.signedIn()).start();
  await openDevice(page, 6, 'New Conveyor');
  await openTab(page, 'History Data');
  await expect(page.getByText('Current device unbound to')).toBeVisible();
});

test('a device that gets its gateway while one looks at it, or loses it, shows what it has by now', async ({
  app,
  page,
  platform: { sandbox },
}) => {
  await (await app.signedIn()).start();
  const device = sandbox.world.devices.all[6];
  // Changes the sandbox's device first and announces it afterwards, because the app reacts to the
  // news by asking whether the device is bound and must then find the new state.
  const bind = (isBound: boolean) => {
    device.data.isBound = isBound;
    sandbox.world.feed.tell('connection', device);
  };
  await openDevice(page, device.id, 'Chiller 2');
  await openTab(page, 'Current Alarms');
  await expect(page.locator('current-alarm article')).toHaveCount(3);
  const unbound = page.getByText('Current device unbound to');
  bind(false);
  await expect(unbound).toBeVisible();
  // Each tab has to notice by itself. The round ends on the current alarms, which the steps below
  // expect to be open.
  for (const tab of ['History Alarms', 'History Data', 'Current Alarms']) {
    await openTab(page, tab);
    await expect(unbound).toBeVisible();
  }
  sandbox.faults.add({ path: 'VirtualDevice/IsBound', status: 500, message: 'Asked too much' });
  bind(true);
  await expect(page.getByText('Asked too much')).toBeVisible();
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.locator('current-alarm article')).toHaveCount(3);
  // What was asked before a change may be answered after it.
  const asked = sandbox.journal.requests('VirtualDevice/IsBound').length;
  // The held answer is settled as false. It belongs to the unbinding, but is delivered only after
  // the device has been bound again, when it is no longer true.
  const answer = sandbox.faults.hold({ path: 'VirtualDevice/IsBound', result: false });
  bind(false);
  // Waits for the question about the unbinding to be sent, so that this one is held and not the
  // question that follows the binding.
  await expect.poll(() => sandbox.journal.requests('VirtualDevice/IsBound').length).toBe(asked + 1);
  bind(true);
  answer();
  // The alarms may still be on screen when the late false arrives. The pause gives it time to hide
  // them wrongly before the rows are counted.
  await page.waitForTimeout(500);
  await expect(page.locator('current-alarm article')).toHaveCount(3);
});

// Each case names a tab, the request that its content hangs on, and a text that shows up once that
// request has succeeded. For the current alarms that is 'No Data', as Boiler 1 has none.
for (const [tab, path, shown] of [
  ['Configure', 'GetReleasedConfigureInfo', '21.5 kPa'],
  ['Basic Info', 'Device/GetOemDeviceInfo', 'HA2600048213'],
  ['Current Alarms', 'VirtualDeviceAlarm/GetCurrentAlarms', 'No Data'],
  ['History Alarms', 'GetVirtualDeviceDataSources', 'Triggered'],
]) {
  test(`what could not be had for "${tab}" says why, and can be asked for again in place`, async ({ app, page, platform: { sandbox } }) => {
    await (await app.signedIn()).start();
    sandbox.faults.add({ path, status: 500, message: 'Out of order' });
    await openDevice(page, 1, 'Boiler 1');
    await openTab(page, tab);
    await expect(page.getByText('Out of order')).toBeVisible();
    await page.getByRole('button', { name: 'Try again' }).click();
    await expect(page.locator('main').getByText(shown).first()).toBeVisible();
    await expect(page.getByText('Out of order')).toBeHidden();
  });
}

test('current alarms stay true through a slow list, a cut line and a data source that is unbound', async ({
  app,
  page,
  platform: { sandbox },
}) => {
  await (await app.signedIn()).start();
  const device = sandbox.world.devices.all[6];
  const { alarms } = sandbox.world;
  // An alarm without a recovery time is still active, so recovering it later takes a row away from
  // the list of three.
  const [first] = alarms.of(device).filter(alarm => !alarm.recoveryTime);
  await openDevice(page, 7, 'Chiller 2');
  await openTab(page, 'Current Alarms');
  const rows = page.locator('current-alarm article');
  await expect(rows).toHaveCount(3);
  const answer = sandbox.faults.hold({ path: 'VirtualDeviceAlarm/GetCurrentAlarms' });
  sandbox.hub.disturb({ cut: true });
  // The first request filled the list and the second comes from the new connection. It has to be
  // under way before the alarms change, so that the changes fall into the loading.
  await expect.poll(() => sandbox.journal.requests('VirtualDeviceAlarm/GetCurrentAlarms').length, { timeout: 20_000 }).toBe(2);
  alarms.trigger(device, { name: 'Pushed while loading' });
  alarms.recover(first);
  await expect(rows.filter({ hasText: 'Pushed while loading' })).toHaveCount(1);
  answer();
  await page.waitForTimeout(500);
  // Three rows, one came and one went. An old list taken over blindly would bring back the
  // recovered alarm or lose the pushed one.
  await expect(rows).toHaveCount(3);
  await expect(rows.first()).toContainText('Pushed while loading');
});

test('alarms are followed once the platform has said that they may be seen', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await openDevice(page, 7, 'Chiller 2');
  sandbox.faults.add({ path: 'CheckDataSourcesUnderCurrentAccount', status: 500, message: 'Not your machine' });
  await openTab(page, 'Current Alarms');
  await expect(page.getByText('Not your machine')).toBeVisible();
  // As the check has failed, nothing may have been subscribed to yet. The return of the line
  // repeats the check, and the subscription follows its success.
  expect(hubCalls(sandbox, /DeviceAlarms$/)).toEqual([]);
  sandbox.hub.disturb({ cut: true });
  await expect(page.locator('current-alarm article')).toHaveCount(3, { timeout: 20_000 });
  expect(hubCalls(sandbox, /DeviceAlarms$/)).toContain('SubscribeVirtualDeviceAlarms 100007');
});

test('history alarms come source by source and go on from the last one', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await openDevice(page, 1, 'Boiler 1');
  sandbox.faults.add({ path: 'GetVirtualDeviceDataSources', status: 500, message: 'No sources' });
  await openTab(page, 'History Alarms');
  await expect(page.getByText('No sources')).toBeVisible();
  // Whoever looks for the sources asks for them again.
  await page.getByRole('combobox', { name: 'Data source' }).click();
  await page.getByRole('button', { name: 'Cancel' }).click();
  const area = page.locator('history-alarm cdk-virtual-scroll-viewport');
  await expect(area.locator('article').first()).toBeVisible();
  const queries = () => sandbox.journal.requests('VirtualDeviceAlarm/GetHistoryAlarms').map(({ query }) => query);
  // Each pass scrolls to what is the bottom by then and so asks for one more page, until there
  // have been at least three queries.
  await expect(async () => {
    await area.evaluate(element => element.scrollTo(0, element.scrollHeight));
    expect(queries().length).toBeGreaterThan(2);
  }).toPass();
  const ends = queries().map(query => String(query['EndDate']));
  // Removing doubles, sorting and reversing changes nothing only if each query ended earlier than
  // the one before. The same end twice would read the same alarms again.
  expect(ends).toEqual([...new Set(ends)].sort().reverse());
  await page.getByText('Controller 控制器').click();
  await page.getByText('Power meter 电表').click();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect.poll(() => queries().at(-1)?.['DataSourceCode']).toBe('2');
  await expect(page.getByText('No Data')).toBeVisible();
});

test('the alarms of the night are among the past ones of who comes back in the morning', async ({ app, page }) => {
  await page.clock.install();
  await (await app.signedIn()).start();
  await openDevice(page, 1, 'Boiler 1');
  await openTab(page, 'History Alarms');
  await expect(page.locator('history-alarm article').first()).toBeVisible();
  const end = page.locator('history-alarm date-time-field').last();
  const evening = await end.innerText();
  // Exactly one day, so the time of day reads the same and only the date can make the text differ.
  await page.clock.fastForward('24:00:00');
  await page.evaluate(() => dispatchEvent(new Event('online')));
  await expect.poll(() => end.innerText()).not.toBe(evening);
  await expect(page.locator('history-alarm article').first()).toBeVisible();
});

test('of the alarms that a power cut has raised at one instant, each is listed once', async ({ app, page, platform: { sandbox } }) => {
  const device = sandbox.world.devices.all[6];
  // Paging by time alone can't tell these 45 alarms apart, which is how one could be listed twice
  // or left out at the border of two pages.
  sandbox.world.alarms.cutPower(device, 45);
  await (await app.signedIn()).start();
  await openDevice(page, device.id, 'Chiller 2');
  await openTab(page, 'History Alarms');
  const area = page.locator('history-alarm cdk-virtual-scroll-viewport');
  // By their places in the list, as several read alike.
  const seen: string[] = [];
  await expect(async () => {
    const rows = await area.evaluate(element =>
      [...element.querySelectorAll('article')].map(row => {
        // The row's distance from the top of the area plus what is scrolled away is its place in
        // pixels, and its height turns that into an index. With rows of 64, one seen 128 down
        // after scrolling 640 is at 768 / 64 = 12. This needs rows of equal height.
        const top = row.getBoundingClientRect().top - element.getBoundingClientRect().top + element.scrollTop;
        return { place: Math.round(top / row.offsetHeight), text: row.querySelector('p')!.innerText };
      }),
    );
    // Reading a row again overwrites the same entry, so overlapping passes count nothing twice. A
    // row that was never seen leaves a hole, which makes the comparison at the end fail.
    for (const { place, text } of rows) seen[place] = text;
    // Half a page at a time, so that each row is drawn in more than one pass while the virtual
    // list replaces its elements.
    await area.evaluate(element => element.scrollBy(0, element.clientHeight / 2));
    await expect(page.getByText('Loading finished')).toBeInViewport({ timeout: 50 });
  }).toPass({ intervals: [50] });
  // Alarms of one instant have no order among themselves, so both sides are sorted. The number of
  // equal messages still has to match.
  const raised = sandbox.world.alarms.of(device).map(({ message }) => message);
  expect(seen.sort()).toEqual(raised.sort());
});

test('a data source with a long name leaves room for the dates', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await openDevice(page, 1, 'Boiler 1');
  const name = 'Controller of the steam boiler in the second hall 二号车间蒸汽锅炉控制器';
  sandbox.faults.add({ path: 'GetVirtualDeviceDataSources', result: { items: [{ name, code: '1' }] } });
  await openTab(page, 'History Alarms');
  await expect(page.getByText(name)).toBeVisible();
  // The full ratio demands that the end time is visible as a whole, which it isn't if the long
  // name pushes it over the edge.
  await expect(page.getByRole('combobox', { name: 'End time' })).toBeInViewport({ ratio: 1 });
});

test.describe('with larger letters', () => {
  test.use(narrowPhone);
  test.beforeEach(({ page }) => enlargeLetters(page));

  test('tabs and dates are whole', async ({ app, page }) => {
    await (await app.signedIn()).start();
    // Text that is wider than its box is cut off. The texts themselves are collected, so a failure
    // names the words concerned. No element at all passes as well, so callers should know that
    // there are some.
    const areWhole = (words: Locator) =>
      expect
        .poll(() => words.evaluateAll(all => all.filter(each => each.scrollWidth > each.clientWidth).map(each => each.textContent)))
        .toEqual([]);
    const labels = page.locator('ion-tab-button ion-label');
    await areWhole(labels);
    for (const label of await labels.all()) await expect(label).toBeInViewport({ ratio: 1 });
    await openDevice(page, 1, 'Boiler 1');
    await openTab(page, 'History Alarms');
    const dates = page.getByRole('combobox', { name: 'time' });
    // Guards the check below, which would be content with an empty selection. The name matches by
    // part and without regard to case, so it finds both the start and the end.
    await expect(dates).toHaveCount(2);
    await areWhole(dates);
  });
});

test('a past alarm without a time is the last one, not the same one for ever', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await openDevice(page, 1, 'Boiler 1');
  // The list goes on from the time of its last alarm, and this one has none. Nine answers leave
  // room for a list that keeps asking, which would then show the same alarm repeatedly.
  sandbox.faults.add({ path: 'VirtualDeviceAlarm/GetHistoryAlarms', times: 9, result: { items: [{ name: 'Whenever' }] } });
  await openTab(page, 'History Alarms');
  await expect(page.getByText('Loading finished')).toBeVisible();
  await expect(page.getByText('Whenever')).toHaveCount(1);
});

test('a failure to say what is logged is told once, and another in its place', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  // Two faults on one path are used up one after the other in the order they were added: the first
  // by opening the tab, the second by the return of the line.
  for (const message of ['Nothing to be had', 'Still nothing']) sandbox.faults.add({ path: 'GetHistoryDataItems', status: 500, message });
  await openDevice(page, 1, 'Boiler 1');
  await openTab(page, 'History Data');
  const alert = page.locator('ion-alert');
  await expect(alert).toContainText('Nothing to be had');
  await page.evaluate(() => dispatchEvent(new Event('online')));
  await expect(alert.filter({ hasText: 'Still nothing' })).toBeVisible();
  await page.getByRole('button', { name: '确认' }).click();
  await page.waitForTimeout(500);
  // A single confirmation was enough, so the second message has replaced the first instead of
  // lying on top of it. The pause above would bring a leftover alert to light.
  await expect(alert).toHaveCount(0);
});

test('data sources that can not be had say why, and are asked for again where they stand', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await openDevice(page, 1, 'Boiler 1');
  sandbox.faults.add({ path: 'GetVirtualDeviceDataSources', status: 500, message: 'Out of order' });
  sandbox.faults.add({ path: 'GetHistoryDataItems', status: 500, message: 'Nothing to be had' });
  await openTab(page, 'History Data');
  await page.getByRole('button', { name: 'Search' }).click();
  const tools = page.locator('query-tools');
  await expect(tools.getByText('Out of order')).toBeVisible();
  await tools.getByRole('button', { name: 'Try again' }).click();
  // The sources are there by now and the second request has failed in its turn. Its alert lies
  // over the page and has to go before the card can be used again.
  await page.getByRole('button', { name: '确认' }).click();
  await expect(tools.getByText('Nothing to be had')).toBeVisible();
  await tools.getByRole('button', { name: 'Try again' }).click();
  await tools.locator('ion-button', { hasText: 'Search' }).click();
  await expect(page.locator('history-data-list .row').first()).toBeVisible();
});

test('the card of a search lies clear of the button that opens it, wherever that has been dragged', async ({ app, page }) => {
  await (await app.signedIn()).start();
  await openDevice(page, 1, 'Boiler 1');
  await openTab(page, 'History Data');
  const button = page.locator('query-tools [absolute-drag]');
  const cancel = page.locator('query-tools ion-button', { hasText: 'Cancel' });
  for (const [width, height] of [
    [360, 640],
    [844, 390],
    [390, 844],
  ]) {
    await page.setViewportSize({ width, height });
    // A click goes through only if nothing covers its target. The second one, made while the card
    // is open, therefore proves that the card leaves the button free at this size.
    await button.click();
    await expect(cancel).toBeVisible();
    await button.click();
    await expect(cancel).toBeHidden();
  }
  await button.click();
  const { x, y } = await cancel.evaluate(async element => {
    // The card moves in, so its buttons are measured only when its animations are over. Otherwise
    // the drag below would aim at a place on the way.
    await Promise.all(
      element
        .closest('section')!
        .getAnimations()
        .map(({ finished }) => finished),
    );
    // A rectangle keeps its values in getters, which don't survive the way from the browser to the
    // test. Its plain form does.
    return element.getBoundingClientRect().toJSON() as DOMRect;
  });
  await cancel.click();
  await button.hover();
  await page.mouse.down();
  // Puts the button where Cancel was. The card has to open elsewhere now, or the click on Cancel
  // would meet the button instead.
  await page.mouse.move(x + 80, y + 25, { steps: 3 });
  await page.mouse.up();
  await button.click();
  await cancel.click();
  await expect(cancel).toBeHidden();
});

test('curves turn to earlier and later rows whichever way the table runs, and stay out once put out', async ({
  app,
  page,
  platform: { sandbox },
}) => {
  await (await app.signedIn()).start();
  await openDevice(page, 1, 'Boiler 1');
  await openTab(page, 'History Data');
  // Runs the query of the card as it stands, with the channels and times chosen before.
  const search = async () => {
    await page.getByRole('button', { name: 'Search' }).click();
    await page.locator('query-tools ion-button').first().click();
  };
  const plot = page.locator('history-data-chart .plot');
  const firstTime = plot
    .locator('text')
    .filter({ hasText: /^\d\d:\d\d:\d\d$/ })
    .first();
  await page.getByRole('button', { name: 'Search' }).click();
  await page.getByRole('combobox', { name: 'Select a channel' }).click();
  await page.getByRole('checkbox', { name: 'temperature', exact: true }).click();
  await page.getByRole('button', { name: 'Ok', exact: true }).click();
  await page.locator('query-tools ion-button').first().click();
  await expect(firstTime).toHaveText('00:30:00');

  // The mouse wheel turns to a part, and back to the whole.
  await plot.hover();
  // Turning towards the user's front narrows the shown span until the first label is 01:00, and
  // the same number of notches the other way restores 00:30.
  for (const [turn, time] of [
    [-500, '01:00:00'],
    [500, '00:30:00'],
  ] as const) {
    for (let notch = 0; notch < 5; notch++) await page.mouse.wheel(0, turn);
    await expect(firstTime).toHaveText(time);
  }

  // The query begins at midnight, whose row the table leaves out as well.
  await page.getByRole('button', { name: 'Earlier' }).click();
  await expect(page.getByText('No Data')).toBeVisible();
  // There are no earlier rows, so the table is empty, but the curves keep the last ones that they
  // had.
  await expect(firstTime).toHaveText('00:30:00');

  const name = plot.locator('text', { hasText: 'pressure' });
  // The colour of a name tells whether its curve is shown. It is remembered so that any other
  // colour means put out, and the same one means back again.
  const shown = await name.getAttribute('fill');
  await name.click();
  await expect(name).not.toHaveAttribute('fill', shown!);
  await page.getByRole('button', { name: 'Later' }).click();
  await expect(firstTime).not.toHaveText('00:30:00');
  await expect(name).not.toHaveAttribute('fill', shown!);
  // Turning pages keeps a curve out, whereas a new search starts afresh with all of them.
  await search();
  await expect(firstTime).toHaveText('00:30:00');
  await expect(name).toHaveAttribute('fill', shown!);

  await page.getByRole('button', { name: 'Time' }).click();
  await expect(firstTime).not.toHaveText('00:30:00');
  const asked = () => sandbox.journal.requests('PostByRowHistoryData').at(-1)?.body;
  // The button for the time has turned the table round, so its first row is now the newest.
  const newest = await page.locator('history-data-list .row span').first().innerText();
  await page.getByRole('button', { name: 'Earlier' }).click();
  // Rows are three minutes apart, so the last of 50 is 49 × 3 = 147 minutes older than the first.
  // The earlier page ends there, and the negative limit makes it count backwards.
  await expect.poll(asked).toMatchObject({ limit: -50, endTime: isoOf(sandbox, newest, -147) });
  await page.getByRole('button', { name: 'Later' }).click();
  // The row at the border isn't repeated, so the page now shown begins 150 minutes before the
  // newest. Going back starts from that row and counts forwards.
  await expect.poll(asked).toMatchObject({ limit: 50, startTime: isoOf(sandbox, newest, -150) });
});

test('the time of logged rows stays in sight when they are drawn sideways, and another search begins at the left', async ({
  app,
  page,
}) => {
  await (await app.signedIn()).start();
  await openDevice(page, 1, 'Boiler 1');
  await openTab(page, 'History Data');
  // The card has a button of this name, which is there until it has faded out.
  const search = page.locator('query-tools').getByLabel('Search');
  await search.click();
  await page.getByRole('combobox', { name: 'Select a channel' }).click();
  // Several channels are needed to make the rows wider than the phone, or there would be nothing
  // to draw sideways.
  for (const name of ['temperature', 'level', 'temperature set point', 'speed'])
    await page.getByRole('checkbox', { name, exact: true }).click();
  await page.getByRole('button', { name: 'Ok', exact: true }).click();
  await page.locator('query-tools ion-button').first().click();
  const list = page.locator('history-data-list');
  const cells = list.locator('.row').first().locator('span');
  await expect(cells.first()).toBeVisible();
  // More than the rows are wide, so the browser stops at their right end. The last cell is then in
  // sight, and the time is too only if it stays behind.
  await list.locator('cdk-virtual-scroll-viewport').evaluate(area => area.scrollTo({ left: 1000 }));
  await expect(cells.last()).toBeInViewport({ ratio: 1 });
  await expect(cells.first()).toBeInViewport({ ratio: 1 });
  await expect(list.getByRole('button', { name: 'Time' })).toBeInViewport({ ratio: 1 });
  // The heads have come along.
  const leftOf = (cell: typeof cells) => cell.evaluate(element => Math.round(element.getBoundingClientRect().left));
  await expect.poll(() => leftOf(list.locator('.head span').last())).toBe(await leftOf(cells.last()));
  await search.click();
  await page.locator('query-tools ion-button').first().click();
  await expect(cells.nth(1)).toBeInViewport({ ratio: 1 });
  // Were the table still drawn to the right, the last cell would be whole in view. The second cell
  // above shows the left end.
  await expect(cells.last()).not.toBeInViewport({ ratio: 1 });
});

test('logged rows grow from either end, and their curves with them', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await openDevice(page, 1, 'Boiler 1');
  await openTab(page, 'History Data');
  const asked = () =>
    sandbox.journal.requests('PostByRowHistoryData').map(({ body }) => body as { limit: number; startTime: string; endTime: string });
  const area = page.locator('history-data-list cdk-virtual-scroll-viewport');
  await page.getByRole('button', { name: 'Search' }).click();
  await page.locator('query-tools ion-button').first().click();
  await expect(page.locator('history-data-chart svg').first()).toBeVisible();
  await area.evaluate(element => element.scrollTo(0, element.scrollHeight));
  await expect.poll(() => asked().length).toBe(2);
  // Times in one format sort as text like the times themselves, so a plain comparison tells which
  // is later.
  expect(asked()[1].startTime > asked()[0].startTime).toBe(true);
  await page.getByRole('button', { name: 'Time' }).click();
  await expect.poll(() => asked().length).toBe(3);
  await expect(area.locator('.row').first()).toBeVisible();
  await area.evaluate(element => element.scrollTo(0, element.scrollHeight));
  await expect.poll(() => asked().length).toBe(4);
  // Two pages forwards from the oldest row and, after the order is turned, two backwards from the
  // newest. The bottom of the table asks for more in whichever direction it runs.
  expect(asked().map(({ limit }) => limit)).toEqual([50, 50, -50, -50]);
  expect(asked()[3].endTime < asked()[2].endTime).toBe(true);
});

test.describe(() => {
  test.use({ hasTouch: true });

  test('a floating button that was thrown aside takes the next tap', async ({ app, page }) => {
    await (await app.signedIn()).start();
    await openDevice(page, 1, 'Boiler 1');
    await expect(page.locator('hv-gui')).toContainText('21.5 kPa');
    // Touches are sent through the browser's debugging protocol, because the mouse of the page
    // object raises no touch events.
    const touch = await page.context().newCDPSession(page);
    const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
      touch.send('Input.dispatchTouchEvent', { type, touchPoints });
    const button = page.getByRole('button', { name: 'Full screen', exact: true });
    // A page that has just come doesn't hear a finger yet.
    await button.click({ trial: true });
    const { x, y } = (await button.boundingBox())!;
    await send('touchStart', { x: x + 28, y: y + 28 });
    // Five steps of 40 pixels take the finger 200 to the left and 200 up without a pause, as a
    // throw does.
    for (let step = 1; step <= 5; step++) await send('touchMove', { x: x + 28 - step * 40, y: y + 28 - step * 40 });
    await send('touchEnd');
    // The finger first came down 28 pixels inside the corner, so after a move of 200 the middle of
    // the button is at x - 172. The tap follows at once, while the end of the drag might still
    // swallow it.
    await send('touchStart', { x: x - 172, y: y - 172 });
    await send('touchEnd');
    await expect(page.getByRole('tablist')).toBeHidden();
  });

  test('a finger chooses the part of the curves to be shown by the strip below them, and scrolls the page from them', async ({
    app,
    page,
  }) => {
    await (await app.signedIn()).start();
    await openDevice(page, 1, 'Boiler 1');
    await openTab(page, 'History Data');
    await page.getByRole('button', { name: 'Search' }).click();
    await page.locator('query-tools ion-button').first().click();
    const plot = page.locator('history-data-chart .plot');
    const times = plot.locator('text').filter({ hasText: /^\d\d:\d\d:\d\d$/ });
    await expect(times).toHaveText(['00:30:00', '01:00:00', '01:30:00', '02:00:00']);
    const touch = await page.context().newCDPSession(page);
    // The first point puts the finger down and each further one moves it. The pauses let the page
    // handle every move, and the finger is lifted at the last point.
    const drag = async (...points: [number, number][]) => {
      for (const [index, [x, y]] of points.entries()) {
        await touch.send('Input.dispatchTouchEvent', { type: index ? 'touchMove' : 'touchStart', touchPoints: [{ x, y }] });
        await page.waitForTimeout(100);
      }
      await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
    };
    const { x, y, width, height } = (await plot.boundingBox())!;
    // Nobody hits a handle by a few pixels.
    const [start, middle, end, strip] = [x + 54, x + width / 2, x + width - 54, y + height - 10];
    // One that only rests there chooses nothing.
    await drag([middle, strip], [middle + 1, strip - 20], [middle + 2, strip - 40]);
    await expect(times).toHaveText(['00:30:00', '01:00:00', '01:30:00', '02:00:00']);
    // Draws the right handle from the end of the strip to its middle, which halves the span and
    // leaves the first two of the four labels.
    await drag([end, strip], [end - 50, strip], [middle, strip]);
    await expect(times).toHaveText(['00:30:00', '01:00:00']);
    // The handles come so close together that one finger could mean both.
    await drag([start, strip], [start + 50, strip], [middle - 18, strip]);
    // The left handle now stands 18 pixels short of the right one, so a narrow span remains and
    // its first label is shortly after one o'clock.
    await expect(times.first()).toHaveText(/^01:0/);
    // The finger comes down 26 pixels left of the middle, nearer to the left handle than to the
    // right one, and moves left. The left handle has to follow it, and being drawn beyond the
    // strip it stops at the beginning.
    await drag([middle - 26, strip], [middle - 50, strip], [start - 20, strip]);
    await expect(times).toHaveText(['00:30:00', '01:00:00']);
    await page.setViewportSize({ width: 844, height: 390 });
    // Begins on the curves and moves up by 110 pixels. If they kept the gesture for themselves,
    // the rows below could not be reached on a page this low.
    await drag([400, 250], [400, 220], [400, 180], [400, 140]);
    await expect(page.locator('history-data-list .row').first()).toBeInViewport();
  });
});
