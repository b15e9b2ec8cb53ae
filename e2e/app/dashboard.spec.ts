/*
 * Drives the device dashboard in a browser through Playwright while a simulated back end, the
 * sandbox, plays the server. Before each test the shared setup signs in, opens the dashboard of
 * device 1 and waits until live alarms are subscribed. A test then changes the world, queues
 * faulty or held answers, or cuts the hub line, and looks at what the sections or the full-screen
 * view make of it. Faults and holds go to requests that come after them, so they have to be set
 * before the click or scroll that sends the request. What was asked of the server is read from the
 * sandbox's journal or from the page's own requests.
 */
import type { Locator, Page } from '@playwright/test';
import { expect, test } from './app';
import { Phone } from './phone';

/**
 * Parts of request paths. They name the endpoint for queued faults and held answers, and also pick
 * out the page's own requests and responses by a plain search in the URL.
 */
const alarms = 'HistoryAlarm/GetHistoryAlarms';
const events = 'HistoryEvent/GetHistoryEvents';

/**
 * A string in hasText matches anywhere in the section's text, whatever its case. The name must
 * therefore not turn up in the content of another open section, or the locator finds two and
 * Playwright's strict mode fails the action.
 */
const section = (page: Page, name: string) => page.locator('device-dashboard section', { hasText: name });
const fullScreen = (page: Page) => page.locator('hv-dashboard-fullscreen');
/**
 * The name must match as a whole, so a button whose longer label merely contains the word is not
 * taken for it. The search stays inside the full-screen view, since the sections behind it have
 * buttons of their own.
 */
const button = (page: Page, name: string) => fullScreen(page).getByRole('button', { name, exact: true });
/**
 * The table is its own scroll area, so it is scrolled rather than the page. Reaching the bottom is
 * what makes the view ask for its next page of rows. Nothing here waits for that page, so callers
 * have to wait for its effect themselves.
 */
const end = (page: Page) =>
  fullScreen(page)
    .getByRole('table')
    .evaluate(area => area.scrollTo({ top: area.scrollHeight }));

/** Each row's text, without the header. */
const rows = (page: Page) =>
  fullScreen(page)
    .getByRole('row')
    .filter({ has: page.getByRole('cell') });

/** Moves fingers over the page, from one step of their places to the next. */
async function fingersOn(page: Page) {
  // Playwright's touchscreen offers a tap but no drag or pinch, so the touches are sent through
  // the DevTools protocol. That ties the tests that use it to Chromium.
  const touch = await page.context().newCDPSession(page);
  return async (...steps: [number, number][][]) => {
    for (const [index, points] of steps.entries()) {
      // The place in the list becomes the finger's id, so the first point of one step and the
      // first of the next are the same finger. A step with more points than the one before puts
      // down a further finger.
      const touchPoints = points.map(([x, y], id) => ({ x, y, id }));
      // Index 0 is falsy, so the first step goes out as touchStart and the later ones as
      // touchMove.
      await touch.send('Input.dispatchTouchEvent', { type: index ? 'touchMove' : 'touchStart', touchPoints });
      // The pause spreads the steps over time, so that the page can handle one before the next
      // arrives.
      await page.waitForTimeout(50);
    }
    // An empty list lifts all fingers at once. Without it the next gesture would begin while the
    // old one was still held.
    await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  };
}

/**
 * Expects the device list on the screen. The alarms section is open from the start, so a first
 * cell in it shows that the dashboard has read its data; the other sections have to be clicked
 * open by the tests.
 */
async function openDashboard(page: Page) {
  await page.getByText('Boiler 1', { exact: true }).click();
  await page.getByRole('tab', { name: 'Dashboard' }).click();
  await expect(section(page, 'Alarms Record').getByRole('cell').first()).toBeVisible();
}

test.beforeEach(async ({ app, page, platform: { sandbox } }) => {
  // Set before the app starts, so that the device is already online when the app first reads it.
  sandbox.world.devices.byId(1)!.data.isOnline = true;
  await (await app.signedIn()).start();
  await openDashboard(page);
  // A line that comes up later has everything read once more.
  await expect.poll(() => sandbox.journal.hubCalls(/^SubscribeSingleDeviceHistoryAlarms$/).length).toBeGreaterThan(0);
});

test('an alarm is told on the closed section, and recovers in its row', async ({ page, platform: { sandbox } }) => {
  const { world } = sandbox;
  const device = world.devices.byId(1)!;
  const unread = page.locator('.unread');
  // Opening one section closes the one that was open, so this click is what closes the alarms. The
  // unread mark appears for an alarm that comes while they are closed, and goes when they are
  // opened again.
  await section(page, 'Current Data').getByRole('button', { name: 'Current Data' }).click();
  const alarm = world.alarms.trigger(device, { name: 'Door open' });
  await expect(unread).toBeVisible();
  await section(page, 'Alarms Record').getByRole('button', { name: 'Alarms Record' }).click();
  await expect(unread).toBeHidden();
  // Row 0 is the header, so row 1 is the newest alarm.
  const row = section(page, 'Alarms Record').getByRole('row').nth(1);
  await expect(row).toContainText('Trigger/Unconfirmed');
  // The time is kept to show that the recovery changed this very row. Had a second row been put on
  // top for it, row 1 could show the new state with another time.
  const time = await row.getByRole('cell').first().innerText();
  world.alarms.recover(alarm);
  await expect(row).toContainText('Recovery/Unconfirmed');
  await expect(row).toContainText(time);
});

test('records are shown alike whether their states come as numbers or as texts', async ({ page, platform: { sandbox } }) => {
  // The states are sent as texts here, '0' for an alarm and '1' for an event, and have to give the
  // same labels as numbers do. Two answers are queued for the alarms because the full-screen view
  // is opened and closed before the section is looked at.
  sandbox.faults.add({ path: alarms, result: { totalCount: 1, items: [{ id: 1, state: '0' }] }, times: 2 });
  sandbox.faults.add({ path: events, result: { totalCount: 1, items: [{ id: 1, state: '1' }] } });
  await section(page, 'Alarms Record').getByRole('button', { name: 'More' }).click();
  await button(page, 'Close').click();
  await expect(section(page, 'Alarms Record')).toContainText('Trigger/Unconfirmed');
  await section(page, 'Event Record').getByRole('button', { name: 'Event Record' }).click();
  await expect(section(page, 'Event Record')).toContainText('Triggering');
  // Opening the events closed the alarms, and the mark now rests on the text '0' being taken for
  // an alarm that is still triggered.
  await expect(page.locator('.unread')).toBeVisible();
});

test('new alarms leave those in place that are being read', async ({ page, platform: { sandbox } }) => {
  const { world } = sandbox;
  await section(page, 'Alarms Record').getByRole('button', { name: 'More' }).click();
  const table = fullScreen(page).getByRole('table');
  await expect(rows(page).first()).toBeVisible();
  await table.evaluate(area => area.scrollTo({ top: 600 }));
  const read = rows(page).nth(15);
  const time = await read.getByRole('cell').first().innerText();
  // Found again by its time and not by its number: two new alarms on top turn the row with index
  // 15 into the one with index 17.
  const row = rows(page).filter({ hasText: time });
  const place = await row.boundingBox();
  for (const name of ['Door open', 'Low water']) world.alarms.trigger(world.devices.byId(1)!, { name });
  // Two new rows of 30 pixels push the content down by 60, so the scroll position has to go from
  // 600 to 660 for the rows to stay where they were on the screen. The unchanged box of the
  // remembered row then proves it.
  await expect.poll(() => table.evaluate(area => area.scrollTop)).toBe(660);
  expect(await row.boundingBox()).toEqual(place);
});

test('rows that were scrolled in stay when others come that the filter would not have found', async ({ page, platform: { sandbox } }) => {
  const { world } = sandbox;
  await section(page, 'Alarms Record').getByRole('button', { name: 'More' }).click();
  await button(page, 'Filter').click();
  // Newly triggered alarms are Trigger/Unconfirmed, so a request with this filter would not return
  // them. They can reach the table only by being pushed.
  await button(page, 'Recovery/Unconfirmed').click();
  await button(page, 'Confirm').click();
  const table = fullScreen(page).getByRole('table');
  const height = () => table.evaluate(area => area.scrollHeight);
  await expect(rows(page).first()).toContainText('Recovery/Unconfirmed');
  const before = await height();
  await end(page);
  // The table growing beyond its first height shows that a second page has been added, which is
  // what must survive the push.
  await expect.poll(height).toBeGreaterThan(before);
  const all = await height();
  for (const name of ['Door open', 'Low water']) world.alarms.trigger(world.devices.byId(1)!, { name });
  // Both pages and two pushed rows of 30 pixels. A table read anew from its first page would be
  // lower, and one that dropped the pushed alarms would stay at the old height.
  await expect.poll(height).toBe(all + 60);
});

test('what came up after midnight is among the alarms of the day when the line is back', async ({ page, platform: { sandbox } }) => {
  const { world } = sandbox;
  const tomorrow = Date.now() + 24 * 3600_000;
  await section(page, 'Current Data').getByRole('button', { name: 'Current Data' }).click();
  // This moves the clock of the browser page alone. The test process keeps its own time, which is
  // why tomorrow is worked out beforehand and written into the alarm by hand on the next line.
  await page.clock.setSystemTime(tomorrow);
  world.alarms.trigger(world.devices.byId(1)!, { name: 'Door open' }).triggeredTime = tomorrow;
  await expect(page.locator('.unread')).toBeVisible();
  // The wait is set up before the line is cut, as the response might otherwise pass before anyone
  // listens for it. It is awaited before the section is opened, so the rows checked below come
  // from the renewed list.
  const renewed = page.waitForResponse(response => response.url().includes(alarms));
  sandbox.hub.disturb({ cut: true });
  await renewed;
  await section(page, 'Alarms Record').getByRole('button', { name: 'Alarms Record' }).click();
  // Those of the day before have gone.
  await expect(section(page, 'Alarms Record').getByRole('row')).toHaveText([/Time/, /Door open/]);
});

test('an alarm that comes while a page is under way leaves no hole before it', async ({ page, platform: { sandbox } }) => {
  const { world } = sandbox;
  await section(page, 'Alarms Record').getByRole('button', { name: 'More' }).click();
  await expect(rows(page).first()).toBeVisible();
  // Holds back the answer to the next request for alarms until the returned function is called.
  // Set after the first page is shown, it catches the page that scrolling to the end asks for.
  const answer = sandbox.faults.hold({ path: alarms });
  await end(page);
  // A locator is looked up afresh at each use, so this is whichever row is last at that moment.
  // Its time is read now, while it still means the end of the first page.
  const last = rows(page).nth(-1);
  await expect(last).toBeInViewport();
  const time = await last.getByRole('cell').first().innerText();
  // The new alarm moves the old ones one place down while the next page is under way. With 50 rows
  // to a page, the record at place 49 moves to 50, where the next page begins, so it could come
  // twice or a neighbour be left out.
  world.alarms.trigger(world.devices.byId(1)!, { name: 'Door open' });
  answer();
  await expect(last).not.toContainText(time);
  // Exactly one row with that time means the old last row was neither lost nor doubled where the
  // two pages meet.
  await expect(rows(page).filter({ hasText: time })).toHaveCount(1);
});

test('a filter confirmed while a page is under way gets none of its rows', async ({ page, platform: { sandbox } }) => {
  await section(page, 'Alarms Record').getByRole('button', { name: 'More' }).click();
  await expect(rows(page).first()).toBeVisible();
  // The hold catches the page asked for without a filter. The request sent by Confirm is answered
  // meanwhile, so the older answer arrives after the newer one.
  const answer = sandbox.faults.hold({ path: alarms });
  await end(page);
  await button(page, 'Filter').click();
  await button(page, 'Major').click();
  await button(page, 'Confirm').click();
  await expect(rows(page).first()).toContainText('High temperature');
  answer();
  // Rows that must not appear give nothing to wait for, so the late answer gets a fixed time in
  // which it could do harm before the texts are read.
  await page.waitForTimeout(300);
  await end(page);
  // allInnerTexts reads once and does not retry, so each row on the table at this moment has to
  // carry the filtered alarm.
  for (const text of await rows(page).allInnerTexts()) expect(text).toContain('High temperature');
});

test('a page that failed is asked for again', async ({ page, platform: { sandbox } }) => {
  await section(page, 'Event Record').getByRole('button', { name: 'Event Record' }).click();
  await section(page, 'Event Record').getByRole('button', { name: 'More' }).click();
  await expect(rows(page).first()).toBeVisible();
  const asked: (string | null)[] = [];
  // Listening starts after the first page has been shown, so the list holds the later requests
  // alone. SkipCount tells how many records the page asked for leaves out.
  page.on('request', request => {
    if (request.url().includes(events)) asked.push(new URL(request.url()).searchParams.get('SkipCount'));
  });
  sandbox.faults.add({ path: events, status: 500, message: 'Out of order' });
  await end(page);
  await expect(fullScreen(page).getByText('Out of order')).toBeVisible();
  // The table is already at its bottom, where scrolling to the end again would move nothing and
  // raise no scroll event. One pixel upwards does, and is near enough to the end to ask for the
  // page again.
  await fullScreen(page)
    .getByRole('table')
    .evaluate(area => area.scrollBy({ top: -1 }));
  // The same 50 twice shows that the offset does not move on after a failure; once the page has
  // come, the next request skips 100.
  await expect.poll(() => asked).toEqual(['50', '50']);
  await expect(fullScreen(page).getByText('Out of order')).toBeHidden();
  await end(page);
  await expect.poll(() => asked).toEqual(['50', '50', '100']);
});

test('the chart shows what its full-screen view was still loading when that was left', async ({ page, platform: { sandbox } }) => {
  const chart = section(page, 'History Charts');
  await chart.getByRole('button', { name: 'History Charts' }).click();
  // The chart shortens names to three letters and dots, so pressure is looked for as 'pre...' and
  // water flow as 'wat...'.
  await expect(chart.locator('svg text', { hasText: 'pre...' })).toBeVisible();
  await chart.getByRole('button', { name: 'More' }).click();
  await button(page, 'Filter').click();
  await fullScreen(page).getByRole('checkbox', { name: 'water flow' }).click();
  await fullScreen(page).getByRole('checkbox', { name: 'pressure' }).click();
  // Held from just before Confirm until the view is closed, so the curve arrives when the view
  // that asked for it has gone. The section's chart has to take it up all the same.
  const answer = sandbox.faults.hold({ path: 'HistoryVariableData/GetHistoricalCurveDataByVariable' });
  await button(page, 'Confirm').click();
  await button(page, 'Close').click();
  answer();
  await expect(chart.locator('svg text', { hasText: 'wat...' })).toBeVisible();
  await expect(chart.locator('svg text', { hasText: 'pre...' })).toBeHidden();
});

test('curves on their way are told for as long as they take, and one that could not be had comes with the line, or stays', async ({
  page,
  platform: { sandbox },
}) => {
  const path = 'HistoryVariableData/GetHistoricalCurveDataByVariable';
  const chart = section(page, 'History Charts');
  // Finds drawn curves by their look: unfilled, two wide, and with an L in the path data. L is the
  // SVG command for a line, so a path that merely moves to a point is not counted.
  const lines = (area: typeof chart) => area.locator('hv-curve-chart path[fill=none][stroke-width="2"][d*=L]');
  sandbox.faults.add({ path, status: 500, message: 'Out of order' });
  await chart.getByRole('button', { name: 'History Charts' }).click();
  // Two curves are asked for with a request each, and one failure is queued. Which request meets
  // it is not settled, so either name will do, and one curve is left to be drawn.
  await expect(page.getByText(/^(pressure|temperature): Out of order$/)).toBeVisible();
  await expect(lines(chart)).toHaveCount(1);
  // Cutting the line makes the app connect again and read what it lacks. That takes a while, hence
  // the longer timeout for the second curve.
  sandbox.hub.disturb({ cut: true });
  await expect(lines(chart)).toHaveCount(2, { timeout: 15_000 });
  await chart.getByRole('button', { name: 'More' }).click();
  const answer = sandbox.faults.hold({ path });
  // Refresh now meets one held answer and one failure. The progress bar has to stay until the held
  // one is released, even though the other request has ended.
  sandbox.faults.add({ path, status: 500, message: 'Still out of order' });
  await button(page, 'Refresh').click();
  const sign = fullScreen(page).getByRole('progressbar');
  await expect(sign).toBeVisible();
  answer();
  await expect(sign).toBeHidden();
  // The curve whose renewal failed is still drawn from its earlier data, so there are two and not
  // one.
  await expect(lines(fullScreen(page))).toHaveCount(2);
});

test('a period that is refused says why in place of the curves before, which stay where they were only to be renewed', async ({
  page,
  platform: { sandbox },
}) => {
  const chart = section(page, 'History Charts');
  await chart.getByRole('button', { name: 'History Charts' }).click();
  await chart.getByRole('button', { name: 'More' }).click();
  const curves = fullScreen(page).locator('hv-curve-chart');
  await expect(curves).toBeVisible();
  // A refusal is queued twice because two curves are asked for at a time. With a single one, the
  // other curve would arrive and the period would not count as refused.
  const refuse = (message: string) =>
    sandbox.faults.add({ path: 'HistoryVariableData/GetHistoricalCurveDataByVariable', status: 500, message, times: 2 });
  refuse('Not now');
  await button(page, 'Refresh').click();
  await expect(page.getByText('Not now')).toBeVisible();
  // Refresh asks for the same period again, so the old curves are still true and remain. After a
  // change to 1 Month they would stand for the wrong period, so the message takes their place.
  await expect(curves).toBeVisible();
  refuse('Too long');
  await button(page, 'Filter').click();
  await button(page, '1 Month').click();
  await button(page, 'Confirm').click();
  await expect(fullScreen(page).getByText('Too long')).toBeVisible();
  await expect(curves).toBeHidden();
  // Both refusals have been used up by now, so this attempt gets real data.
  await button(page, 'Try again').click();
  await expect(curves).toBeVisible();
});

test.describe(() => {
  // Touch is set for the whole browser context and touchscreen.tap fails without it, so these
  // tests have a group of their own.
  test.use({ hasTouch: true });

  test('curves stay under the fingers that move them', async ({ page, platform: { sandbox } }) => {
    const start = Date.now() - 7 * 24 * 3600_000;
    // One point every 20 minutes, 500 of them, covers 9,980 minutes or nearly seven days. The
    // value is the point's number, so a value read from the chart tells the time under the finger:
    // a difference of 3 is one hour.
    const result = Array.from({ length: 500 }, (_, value) => ({ timeStamp: new Date(start + value * 20 * 60_000).toISOString(), value }));
    sandbox.faults.add({ path: 'HistoryVariableData/GetHistoricalCurveDataByVariable', result, times: 2 });
    const chart = section(page, 'History Charts');
    await chart.getByRole('button', { name: 'History Charts' }).click();
    const plot = chart.locator('hv-curve-chart');
    await expect(plot.locator('path[d*=L]').first()).toBeAttached();
    const { x, y, width, height } = (await plot.boundingBox())!;
    const [middle, low] = [x + width / 2, y + height * 0.6];
    const move = await fingersOn(page);
    // Taps to bring up the values and returns the first text made of digits alone, which leaves
    // out times and names. Both curves get the same answer, so it does not matter whose value
    // comes first.
    const readAt = async (x: number) => {
      await page.touchscreen.tap(x, low);
      return Number(await plot.locator('span').getByText(/^\d+$/).first().innerText());
    };
    // The value under the finger at 60 right of the middle is read first. After a drag of 120
    // pixels to the left, the same value should be found at 60 left of the middle, give or take
    // less than an hour.
    const held = await readAt(middle + 60);
    await move(...[60, 40, 20, 0, -20, -40, -60].map((way): [number, number][] => [[middle + way, low]]));
    expect(Math.abs((await readAt(middle - 60)) - held)).toBeLessThan(3);
    const [left, right] = [await readAt(middle - 30), await readAt(middle + 30)];
    // Two fingers go from 30 to 60 pixels either side of the middle, which doubles the scale. What
    // lay under them at 30 must now lie at 60. The last three steps are the same, so the fingers
    // rest before they are lifted.
    await move(
      ...[30, 40, 50, 60, 60, 60].map((way): [number, number][] => [
        [middle - way, low],
        [middle + way, low],
      ]),
    );
    expect(Math.abs((await readAt(middle - 60)) - left)).toBeLessThan(3);
    expect(Math.abs((await readAt(middle + 60)) - right)).toBeLessThan(3);
  });

  test('a finger that scrolls the page leaves the curves where they stood, whatever else it does on its way', async ({ page }) => {
    const chart = section(page, 'History Charts');
    await chart.getByRole('button', { name: 'History Charts' }).click();
    const plot = chart.locator('hv-curve-chart');
    await expect(plot.locator('path[d*=L]').first()).toBeAttached();
    const { x, y, width, height } = (await plot.boundingBox())!;
    const [middle, low] = [x + width / 2, y + height * 0.7];
    // Each time label with its distance from the left edge of the chart. Measuring from the chart
    // and not from the window keeps the result free of any movement of the page itself.
    const marks = () =>
      plot
        .locator('text')
        .filter({ hasText: /^\d\d:\d\d$/ })
        .evaluateAll(texts =>
          texts.map(text => `${text.textContent} ${text.getBoundingClientRect().left - text.closest('svg')!.getBoundingClientRect().left}`),
        );
    const move = await fingersOn(page);
    const swipe = [60, 30, 0, -30, -60].map((way): [number, number][] => [[middle + way, low]]);
    const atStart = await marks();
    await move(...swipe);
    const before = await marks();
    // Makes sure that a sideways swipe does move the labels. Otherwise the comparison after the
    // scroll would pass on a chart that does not react at all.
    expect(before).not.toEqual(atStart);
    // The finger goes 80 pixels up and 40 to the left, so it is mainly a scroll although it also
    // drifts sideways as a swipe would.
    const scroll = [0, 20, 40, 60, 80].map((way): [number, number] => [middle - way / 2, low - way]);
    // The first finger then stays at its last place while a second one comes down and moves away
    // from it. By itself that would be a zoom, but the gesture began as a scroll and must stay one
    // until the fingers are lifted.
    await move(...scroll.map(finger => [finger]), ...[20, 40, 60].map(way => [scroll[4], [middle + way, low] as [number, number]]));
    expect(await marks()).toEqual(before);
    // A fresh swipe has to work again, so what the scroll held back may not outlast its own
    // gesture.
    await move(...swipe);
    expect(await marks()).not.toEqual(before);
  });

  test('a line runs between points that lie far apart, and only a tap leaves its values in sight', async ({
    page,
    platform: { sandbox },
  }) => {
    // Three points, 6, 4 and 0 days old, with the values 106, 104 and 100. The gaps of two and
    // four days must still be bridged by a line.
    const result = [6, 4, 0].map(days => ({ timeStamp: new Date(Date.now() - days * 24 * 3600_000).toISOString(), value: 100 + days }));
    sandbox.faults.add({ path: 'HistoryVariableData/GetHistoricalCurveDataByVariable', result, times: 2 });
    const chart = section(page, 'History Charts');
    await chart.getByRole('button', { name: 'History Charts' }).click();
    const plot = chart.locator('hv-curve-chart');
    const line = plot.locator('path[fill=none][stroke-width="2"][d*=L]').first();
    await expect(line).toBeVisible();
    const { x, y, width, height } = (await plot.boundingBox())!;
    const [middle, centre] = [x + width / 2, y + height / 2];
    const move = await fingersOn(page);
    const values = plot.locator('span').getByText('106').first();
    await page.touchscreen.tap(middle, centre);
    await expect(values).toBeVisible();
    // The distance between the fingers grows from 40 to 200 pixels, so about a fifth of the time
    // stays in view. The line has to be drawn there even if few or none of its points are.
    const spread = [20, 40, 60, 80, 100].map((distance): [number, number][] => [
      [middle - distance, centre],
      [middle + distance, centre],
    ]);
    await move(...spread);
    await expect(values).toBeHidden();
    await expect(line).toBeVisible();
    // One finger moving straight up is no tap either, so it must not bring the values back.
    await move(...[0, 20, 40, 60].map((way): [number, number][] => [[middle, centre - way]]));
    await expect(values).toBeHidden();
  });
});

test.describe('on a phone in another zone', () => {
  // Sets the browser's own time zone apart from the one the app shows, so labels worked out from
  // the phone's local time would be noticed.
  test.use({ timezoneId: 'America/New_York' });

  test('the chart marks full hours of the app, and tells what each curve last was', async ({ page, platform: { sandbox } }) => {
    const start = Date.now() - 6 * 24 * 3600_000;
    // Recorded a few seconds apart; the second one ends early.
    for (const [delay, count] of [
      [0, 140],
      [5000, 12],
    ]) {
      // The first curve has the values 0 to 139, one an hour. The second lies five seconds behind,
      // stops at its twelfth point and adds 1000.123456789, so a value tells both its hour and its
      // curve. Each answer is queued once, and the two requests take one apiece.
      const result = Array.from({ length: count }, (_, hour) => ({
        timeStamp: new Date(start + hour * 3600_000 + delay).toISOString(),
        value: hour + (delay ? 1000.123456789 : 0),
      }));
      sandbox.faults.add({ path: 'HistoryVariableData/GetHistoricalCurveDataByVariable', result });
    }
    const chart = section(page, 'History Charts');
    await chart.getByRole('button', { name: 'History Charts' }).click();
    const plot = chart.locator('hv-curve-chart');
    const hours = plot.locator('text').filter({ hasText: /^\d\d:\d\d$/ });
    await expect(hours.first()).toHaveText(/^(00|06|12|18):00$/);
    const { x, y, width, height } = (await plot.boundingBox())!;
    // Whichever curve is asked for first.
    const readAt = async (share: number) => {
      // Without touch, hovering is enough to show the values.
      await page.mouse.move(x + width * share, y + height / 2);
      // Keeps numbers and the lone dash that stands for no value, and drops names and times.
      const values = (await plot.locator('span').allInnerTexts()).filter(text => /^[-\d.]+$/.test(text));
      // The shorter text comes first, which puts a plain hour before its counterpart above 1000,
      // and a dash before a two-digit hour. The order then no longer depends on which curve got
      // which answer.
      return values.sort((one, other) => one.length - other.length);
    };
    const [first, second] = await readAt(0.3);
    // If the first curve reads 7, the second holds 1007.123456789 and must be shown as 1007.12.
    // The equal hour also shows that the five seconds between the two do not keep them from being
    // read together.
    expect(second).toBe((Number(first) + 1000.12).toFixed(2));
    // Further right the short curve has ended, so it gives a dash instead of carrying on its last
    // value.
    expect(await readAt(0.8)).toEqual(['-', expect.stringMatching(/^\d\d$/)]);

    // Put out, the longer one leaves the other where it is.
    const marks = await hours.allTextContents();
    const lines = plot.locator('path[fill=none][stroke-width="2"][d*=L]');
    // Which name got the longer curve is not known, so both are put out in turn. The time labels
    // must stay the same either way, and the second click brings the curve back before the next
    // name is tried.
    for (const name of ['pre...', 'tem...']) {
      const entry = plot.locator('text', { hasText: name });
      await entry.click();
      await expect(lines).toHaveCount(1);
      expect(await hours.allTextContents()).toEqual(marks);
      await entry.click();
      await expect(lines).toHaveCount(2);
    }
  });
});

test('history is shown from either end, and the section takes up what was chosen', async ({ page }) => {
  const history = section(page, 'History Data');
  await history.getByRole('button', { name: 'History Data' }).click();
  await expect(history.getByRole('columnheader', { name: 'working power' })).toBeAttached();
  await history.getByRole('button', { name: 'More' }).click();
  await expect(rows(page).first()).toBeVisible();
  // Scrolled sideways until the first variable's column is out of view, so that its return after
  // Refresh shows the table starting from the left again.
  await fullScreen(page)
    .getByRole('table')
    .evaluate(area => area.scrollTo({ left: 400 }));
  const time = fullScreen(page).getByRole('columnheader', { name: 'Collect Time' });
  const first = fullScreen(page).getByRole('columnheader').nth(1);
  await expect(first).not.toBeInViewport();
  await button(page, 'Refresh').click();
  await expect(first).toBeInViewport();
  await button(page, 'Filter').click();
  await button(page, 'Reset').click();
  await button(page, '7 Days').click();
  await fullScreen(page).getByRole('checkbox', { name: 'water flow' }).click();
  await fullScreen(page).getByRole('checkbox', { name: 'pressure' }).click();
  // This would take away the last variable that is ticked. It is refused with the message, and
  // water flow stays chosen, as the headers show after Confirm.
  await fullScreen(page).getByRole('checkbox', { name: 'water flow' }).click();
  await expect(page.getByText('At least 1 Variable must be selected.')).toBeVisible();
  await button(page, 'Confirm').click();
  await expect(fullScreen(page).getByRole('columnheader')).toHaveText([/Collect Time/, 'water flow(t/h)']);
  // A click on the time column turns the order round, so the first row is now the oldest, at
  // midnight on the first day of the range.
  await time.click();
  await expect(rows(page).first()).toContainText('00:00:00');
  // The rows are three minutes apart. Row 50 is 49 steps after midnight, 147 minutes or 02:27, and
  // row 51 is at 02:30. Finding each once shows that the pages meet without a gap or a repeat.
  await end(page);
  // The 50th row and the one after it, which came with another page.
  await expect(rows(page).filter({ hasText: '02:27:00' })).toHaveCount(1);
  await expect(rows(page).filter({ hasText: '02:30:00' })).toHaveCount(1);
  await button(page, 'Close').click();
  await expect(history.getByRole('columnheader')).toHaveText([/Collect Time/, 'water flow(t/h)']);
});

test('what is ticked and not confirmed changes no rows, also when they are turned round', async ({ page, platform: { sandbox } }) => {
  const history = section(page, 'History Data');
  await history.getByRole('button', { name: 'History Data' }).click();
  await history.getByRole('button', { name: 'More' }).click();
  await expect(rows(page).first()).toBeVisible();
  const heads = fullScreen(page).getByRole('columnheader');
  // The time column is left out, as it is the one that gets clicked and its header is not part of
  // the chosen variables.
  const before = (await heads.allInnerTexts()).slice(1);
  await button(page, 'Filter').click();
  await fullScreen(page).getByRole('checkbox', { name: 'water flow' }).click();
  await button(page, '7 Days').click();
  // A second click on Filter closes the drawer without confirming, so the tick and the 7 days are
  // set but not yet in force.
  await button(page, 'Filter').click();
  // The latest history request as the server saw it. Called again after the order is turned, it
  // shows whether the start date that was not confirmed slipped in.
  const asked = () => sandbox.journal.requests('GetVariablesHistoryData').at(-1)!.query;
  const { StartDate } = asked();
  await heads.first().click();
  await expect(rows(page).first()).toContainText('00:00:00');
  expect((await heads.allInnerTexts()).slice(1)).toEqual(before);
  expect(asked().StartDate).toBe(StartDate);
  // Refresh, unlike turning the order, does take up what is ticked, so the columns change now.
  await button(page, 'Refresh').click();
  await expect.poll(async () => (await heads.allInnerTexts()).slice(1)).not.toEqual(before);
});

test('history that could not be renewed stays where it is being read when the line is back', async ({ page, platform: { sandbox } }) => {
  const path = 'HistoryVariableData/GetVariablesHistoryData';
  const history = section(page, 'History Data');
  await history.getByRole('button', { name: 'History Data' }).click();
  await history.getByRole('button', { name: 'More' }).click();
  await expect(rows(page).first()).toBeVisible();
  const table = fullScreen(page).getByRole('table');
  const height = () => table.evaluate(area => area.scrollHeight);
  const page1 = await height();
  await end(page);
  await expect.poll(height).toBeGreaterThan(page1);
  sandbox.faults.add({ path, status: 500, message: 'Out of order' });
  await button(page, 'Refresh').click();
  await expect(page.getByText('Out of order')).toBeVisible();
  // Lies well down in the second page. If the failed refresh or the new line left just the first
  // page in the table, it would become too low and the browser would pull the scroll position back
  // under 1800.
  await table.evaluate(area => area.scrollTo({ top: 1800 }));
  const renewed = page.waitForResponse(response => response.url().includes(path));
  sandbox.hub.disturb({ cut: true });
  await renewed;
  // The response has arrived but may not be in the table yet, and a position that should stay put
  // gives no change to wait for.
  await page.waitForTimeout(300);
  expect(await table.evaluate(area => area.scrollTop)).toBeGreaterThanOrEqual(1800);
});

test('variables that were reset before they had come are those kept', async ({ page, platform: { sandbox } }) => {
  const history = section(page, 'History Data');
  await history.getByRole('button', { name: 'History Data' }).click();
  await history.getByRole('button', { name: 'More' }).click();
  await expect(rows(page).first()).toBeVisible();
  await button(page, 'Refresh').click();
  await button(page, 'Close').click();
  // The list of variables is held back so that Reset is pressed while there is nothing to choose
  // from, shown as 0/0. Once the list is there, the usual choice of 5 out of 34 must come up and
  // not the empty one.
  const answer = sandbox.faults.hold({ path: 'ReleasedVariable/GetAllVariables' });
  await history.getByRole('button', { name: 'More' }).click();
  await button(page, 'Filter').click();
  await button(page, 'Reset').click();
  await expect(fullScreen(page)).toContainText('Filter Variables(0/0)');
  answer();
  await expect(fullScreen(page)).toContainText('Filter Variables(5/34)');
});

test('another data source takes back the choice of a group that it has not', async ({ page, platform: { sandbox } }) => {
  await section(page, 'Current Data').getByRole('button', { name: 'Current Data' }).click();
  await section(page, 'Current Data').getByRole('button', { name: 'More' }).click();
  await expect(rows(page).first()).toBeVisible();
  await button(page, 'Filter').click();
  const chips = fullScreen(page).locator('choice-chips');
  // The group is chosen before the data source, so the group belongs to the first source when the
  // second one is picked. Kept on, it would ask the new source for a group it lacks and leave the
  // table empty.
  await chips.nth(1).getByRole('button').first().click();
  await chips.first().getByRole('button').nth(1).click();
  await button(page, 'Confirm').click();
  const asked = () => sandbox.journal.requests('GetRealTimeData').at(-1);
  // Polled because the request follows the click a little later. The match looks at the source
  // name alone, and rows in the table then show that the whole query found something.
  await expect.poll(asked).toMatchObject({ query: { DataSourceName: expect.any(String) } });
  await expect(rows(page).first()).toBeVisible();
});

test('a device without curves has nothing to warn of', async ({ page, platform: { sandbox } }) => {
  sandbox.faults.add({ path: 'ReleasedVariable/GetAllVariables', result: [] });
  const chart = section(page, 'History Charts');
  await chart.getByRole('button', { name: 'History Charts' }).click();
  await chart.getByRole('button', { name: 'More' }).click();
  await button(page, 'Filter').click();
  await expect(fullScreen(page)).toContainText('Select Variable(0/0)');
  await button(page, 'Confirm').click();
  // The drawer closing means that Confirm was accepted. With no variables at all, the rule that
  // one must be selected does not apply.
  await expect(button(page, 'Filter')).toHaveAttribute('aria-expanded', 'false');
  await expect(page.getByText('At least 1 Variable')).toHaveCount(0);
});

test('curves chosen on a device that has others give way to the first ones', async ({ page, platform: { sandbox } }) => {
  const chart = section(page, 'History Charts');
  // The names of the curves asked for since the start, in order. The journal still holds the
  // earlier request for ofAnother, so that name is filtered out at the end.
  const drawn = () => sandbox.journal.requests('GetHistoricalCurveDataByVariable').map(({ query }) => query.VariableName);
  // For one reading the device seems to have a single variable, which Confirm makes the remembered
  // choice. On the next visit the real list lacks it, and the first two curves have to be asked
  // for instead.
  sandbox.faults.add({ path: 'ReleasedVariable/GetAllVariables', result: [{ name: 'ofAnother', variableGroupName: 'Else' }] });
  await chart.getByRole('button', { name: 'History Charts' }).click();
  await chart.getByRole('button', { name: 'More' }).click();
  await button(page, 'Filter').click();
  await button(page, 'Confirm').click();
  await button(page, 'Close').click();
  await page.goBack();
  // Its header goes last.
  await expect(page.locator('ion-title', { hasText: 'Boiler 1' })).toHaveCount(0);
  await openDashboard(page);
  await chart.getByRole('button', { name: 'History Charts' }).click();
  await expect.poll(() => drawn().filter(name => name !== 'ofAnother')).toHaveLength(2);
});

test('the time of recovery follows the range while it is asked for', async ({ page }) => {
  await section(page, 'Event Record').getByRole('button', { name: 'Event Record' }).click();
  await section(page, 'Event Record').getByRole('button', { name: 'More' }).click();
  await button(page, 'Filter').click();
  // Both ranges label their field Start Time. The first belongs to the triggering and the second
  // to the recovery, which can be set only while recovered events are asked for.
  const [triggered, recovered] = [0, 1].map(index => fullScreen(page).getByRole('combobox', { name: 'Start Time' }).nth(index));
  await expect(recovered).toBeDisabled();
  await button(page, 'Recovered').click();
  await button(page, '1 Month').click();
  await expect(button(page, '1 Month')).toHaveAttribute('aria-pressed', 'true');
  await expect(recovered).toHaveText(await triggered.innerText());
  // Opening the time picker and leaving it with Cancel is enough to release the 1 Month button.
  await triggered.click();
  await page.getByRole('button', { name: 'Cancel' }).click();
  await expect(button(page, '1 Month')).toHaveAttribute('aria-pressed', 'false');
  // Going back to events that are still triggering empties the recovery time, so no old range
  // stays behind in a field that does not apply.
  await button(page, 'Triggering').click();
  await expect(recovered).toHaveText('');
});

test('the choices of a filter stay in sight on a phone with large texts', async ({ page }) => {
  await page.addStyleTag({ content: 'html { font-size: 26px !important; }' });
  await section(page, 'Alarms Record').getByRole('button', { name: 'More' }).click();
  await button(page, 'Filter').click();
  // A ratio of 1 asks for the whole button to be in view; by default a part of it would do.
  for (const name of ['1 Month', 'Major']) await expect(button(page, name)).toBeInViewport({ ratio: 1 });
});

test.describe('on a narrow phone', () => {
  test.use({ viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true });

  for (const letters of [100, 115, 130]) {
    test(`with letters at ${letters}%, rows begin with names and values, keep the names and end with whole times`, async ({ page }) => {
      await page.addStyleTag({ content: `* { -webkit-text-size-adjust: ${letters}% !important; }` });
      // Tells by how many pixels a cell's text runs over its right edge. The range measures the
      // text itself, however narrow the cell: text ending at 350 in a cell ending at 340 gives 10,
      // and text that fits gives 0.
      const cutBy = (cell: Locator) =>
        cell.evaluate(element => {
          const text = document.createRange();
          text.selectNodeContents(element);
          return Math.max(0, text.getBoundingClientRect().right - element.getBoundingClientRect().right);
        });
      const data = section(page, 'Current Data');
      await data.getByRole('button', { name: 'Current Data' }).click();
      const [name, value, time] = [2, 3, 4].map(index => data.getByRole('row').nth(1).getByRole('cell').nth(index));
      await expect(time).toHaveText(/:/);
      for (const cell of [name, value]) await expect(cell).toBeInViewport({ ratio: 1 });
      // The width is checked at normal letters alone. With 0 digits toBeCloseTo allows less than
      // half a pixel either way.
      if (letters === 100) expect((await name.boundingBox())!.width).toBeCloseTo(150, 0);
      // 1000 is more than the table can scroll, so the browser stops at the right end. The name
      // must still be in view there, beside the whole time.
      await data.getByRole('table').evaluate(area => area.scrollTo({ left: 1000 }));
      for (const cell of [name, time]) await expect(cell).toBeInViewport({ ratio: 1 });
      expect(await cutBy(time)).toBe(0);

      const events = section(page, 'Event Record');
      await events.getByRole('button', { name: 'Event Record' }).click();
      const triggered = events.getByRole('cell').first();
      await expect(triggered).toBeInViewport({ ratio: 1 });
      expect(await cutBy(triggered)).toBe(0);
    });
  }
});

test('a section that is opened on a turned phone begins with its header', async ({ page }) => {
  await page.setViewportSize({ width: 844, height: 390 });
  const header = section(page, 'Current Data').getByRole('button', { name: 'Current Data' });
  await header.click();
  // The rows are awaited first, as content that comes in could still shift the header out of the
  // low screen.
  await expect(section(page, 'Current Data').getByRole('cell').first()).toBeVisible();
  await expect(header).toBeInViewport({ ratio: 1 });
});

test('current data lives in its section again after the full-screen view, and after a cut line', async ({
  page,
  platform: { sandbox },
}) => {
  const { world } = sandbox;
  const device = world.devices.byId(1)!;
  const pressure = device.variables.get('pressure')!;
  // Writing changes the stored value, and telling the feed is what sends it to the app as a live
  // update.
  const push = (value: number) => {
    pressure.write(value, Date.now());
    world.feed.tell('value', { device, variable: pressure });
  };
  const data = section(page, 'Current Data');
  await data.getByRole('button', { name: 'Current Data' }).click();
  await data.getByRole('button', { name: 'More' }).click();
  await expect(rows(page).first()).toContainText('Normal');
  push(41.5);
  await expect(rows(page).first()).toContainText('41.5');
  await button(page, 'Close').click();
  await expect(data.getByRole('row').nth(1)).toContainText('41.5');
  push(42.5);
  await expect(data.getByRole('row').nth(1)).toContainText('42.5');
  sandbox.hub.disturb({ cut: true });
  // Sent right after the cut, when the live line may not carry it. The value can still come from
  // the reading that follows the reconnect, hence the long timeout.
  push(43.5);
  await expect(data.getByRole('row').nth(1)).toContainText('43.5', { timeout: 20_000 });
});

test('a section that can not be read says so, and reads when the line is back', async ({ page, platform: { sandbox } }) => {
  sandbox.faults.add({ path: events, status: 500, message: 'Out of order' });
  await section(page, 'Event Record').getByRole('button', { name: 'Event Record' }).click();
  await expect(section(page, 'Event Record')).toContainText('Out of order');
  // A failed reading must not look like an empty list.
  await expect(section(page, 'Event Record')).not.toContainText('No Data');
  // Makes Try again fail as well, so that the line coming back is what finally gets the section
  // read.
  sandbox.faults.add({ path: events, status: 500, message: 'Still out of order' });
  await section(page, 'Event Record').getByRole('button', { name: 'Try again' }).click();
  await expect(section(page, 'Event Record')).toContainText('Still out of order');
  sandbox.hub.disturb({ cut: true });
  await expect(section(page, 'Event Record')).toContainText('Pump started', { timeout: 20_000 });
});

test('a section that could not be read is read when it is opened again', async ({ page, platform: { sandbox } }) => {
  sandbox.faults.add({ path: 'ReleasedVariable/GetAllVariables', status: 500, message: 'Out of order' });
  const history = section(page, 'History Data');
  const header = history.getByRole('button', { name: 'History Data' });
  await header.click();
  await expect(history).toContainText('Out of order');
  // The first of these two clicks closes the section and the second opens it. The fault is used
  // up, so the reading on opening succeeds without Try again.
  await header.click();
  await header.click();
  await expect(history.getByRole('columnheader', { name: 'pressure' })).toBeVisible();
});

test('a section that could not be read is read when it is opened again, also if something has been pushed since', async ({
  page,
  platform: { sandbox },
}) => {
  sandbox.faults.add({ path: events, status: 500, message: 'Out of order' });
  const header = section(page, 'Event Record').getByRole('button', { name: 'Event Record' });
  await header.click();
  await expect(section(page, 'Event Record')).toContainText('Out of order');
  // The pushed event puts a row into a section whose list has not been read. That row must not
  // make the section count as read.
  sandbox.world.events.trigger(sandbox.world.devices.byId(1)!);
  await expect(section(page, 'Event Record')).toContainText('Pump started');
  await header.click();
  await header.click();
  // This event was not pushed, so it can come only from the list read on reopening.
  await expect(section(page, 'Event Record')).toContainText('Maintenance due');
});

test.describe(() => {
  test.use({ userAgent: 'Mozilla/5.0 (Linux; Android 16; Pixel) AppleWebKit/537.36 Chrome/140.0 Mobile Safari/537.36' });

  test('the back key closes the drawer, then the full-screen view', async ({ page }) => {
    const phone = await Phone.around(page);
    // The page was loaded by the shared setup before the phone was put around it, so it is loaded
    // again and the way to the dashboard is gone once more.
    await page.reload();
    await page.getByText('Boiler 1', { exact: true }).click();
    await page.getByRole('tab', { name: 'Dashboard' }).click();
    await section(page, 'Alarms Record').getByRole('button', { name: 'More' }).click();
    await button(page, 'Filter').click();
    await fullScreen(page).getByRole('combobox', { name: 'Start Time' }).click();
    const wheels = page.locator('ion-picker');
    await expect(wheels).toBeVisible();
    // Each press closes one layer, the topmost: first the time picker, then the filter drawer,
    // then the full-screen view. The drawer is checked to be still open after the first press, so
    // that one press does not close two.
    await phone.tell('App', 'backButton');
    await expect(wheels).toHaveCount(0);
    await expect(button(page, 'Filter')).toHaveAttribute('aria-expanded', 'true');
    await phone.tell('App', 'backButton');
    await expect(button(page, 'Filter')).toHaveAttribute('aria-expanded', 'false');
    await phone.tell('App', 'backButton');
    await expect(fullScreen(page)).toHaveCount(0);
    await expect(section(page, 'Alarms Record')).toBeVisible();
  });
});
