/*
 * Drives the punch page in a browser that poses as an Android phone at a fixed place, and compares
 * what the page shows with the attendances the sandbox has stored. The usual way is to sign in,
 * start the app, open the page, press the circle and answer the question that comes up. Answers
 * are held back, failed or cut through sandbox.faults or page.route, so that a press or a change
 * of page falls between two chosen steps. Such a fault has to be set before the request it is
 * meant for goes out, which is why its place among the steps matters. The newest punch is read at
 * index 0 of the list.
 */
import type { Page, Route } from '@playwright/test';
import type { Sandbox } from '../../sandbox/server/sandbox';
import { expect, test } from './app';
import { open, press } from './pages';
import { Phone } from './phone';

// Beside the first boiler.
const here = { longitude: 121.506, latitude: 31.245 };
test.use({
  geolocation: here,
  permissions: ['geolocation'],
  userAgent: 'Mozilla/5.0 (Linux; Android 16; Pixel) AppleWebKit/537.36 Chrome/140.0 Mobile Safari/537.36',
});

const rules = 'WorkAttendance/GetWorkConfigurations';
const latest = 'WorkAttendance/GetLatestWorkAttendanceRecord';
const circle = (page: Page) => page.locator('punch-the-clock-page .circle');

/**
 * Goes by way of the records, so that Back has a page to return to. It ends when the name is
 * visible, which happens only after the latest punches have arrived; tests that hold those back
 * from the start open the punch page directly instead.
 */
async function openPunch(page: Page) {
  await open(page, '/main/work-center/punch-the-clock/punch-the-clock-record');
  await press(page, 'Clocking-in');
  await expect(page.getByText('Wei Lin')).toBeVisible();
}

/**
 * Needs the punch page to be open. It returns only when the page names the device, so a later
 * press cannot overtake the choice.
 */
async function choose(page: Page, device: string) {
  await page.locator('punch-the-clock-page .device').click();
  await page.getByLabel(device).check();
  await press(page, 'Confirm');
  await expect(page.locator('punch-the-clock-page')).toContainText(`Choose device: ${device}`);
}

// Each row is one verdict on a punch, and confirming saves the punch even when the verdict is bad.
// With "Mobile Compressor" the question is "not currently in the location range", the saved fault
// is 1 and the circle reads "Error"; only rows with fault 0 name "Success" as their result.
for (const { kind, device, question, saved, result = 'Error' } of [
  { kind: 'Check in', question: 'After confirming', saved: { fault: 0, position: here }, result: 'Success' },
  { kind: 'Inspection', device: 'Boiler 1', question: 'After confirming', saved: { fault: 0, position: here }, result: 'Success' },
  { kind: 'Inspection', question: 'Must select a device', saved: { fault: 3, position: here } },
  { kind: 'Inspection', device: 'Heat Recovery', question: 'has no location information', saved: { fault: 2, position: here } },
  { kind: 'Inspection', device: 'Mobile Compressor', question: 'not currently in the location range', saved: { fault: 1, position: here } },
]) {
  test(`${kind} with ${device ?? 'no device'} asks: ${question}`, async ({ app, page, platform: { sandbox } }) => {
    await (await app.signedIn()).start();
    await openPunch(page);
    await page.getByRole('button', { name: kind, exact: true }).last().click();
    if (device) await choose(page, device);
    await circle(page).click();
    await expect(page.getByRole('alertdialog')).toContainText(question);
    await press(page, 'Confirm');
    await expect(circle(page)).toContainText(result);
    expect(sandbox.world.attendances.all[0]).toMatchObject(saved);
    // Without a device the optional chain ends in undefined, which becomes false and equals
    // !!device. With "Boiler 1" the stored name need only begin with those words.
    expect(sandbox.world.attendances.all[0].device?.data.name.startsWith(device ?? '-') ?? false).toBe(!!device);
  });
}

test('a phone that cannot find itself still lets its user punch, without a place', async ({ app, page, platform: { sandbox } }) => {
  // An init script runs before the scripts of the page, so it has to be added before the app
  // starts. From then on each search for the place fails at once, and the user's confirmation
  // still saves a punch, with fault 4.
  await page.addInitScript(() => {
    navigator.geolocation.getCurrentPosition = (_, fail) => fail?.({ code: 2, message: 'No fix' } as GeolocationPositionError);
  });
  await (await app.signedIn()).start();
  await openPunch(page);
  await circle(page).click();
  await expect(page.getByRole('alertdialog')).toContainText('Positioning failed');
  await press(page, 'Confirm');
  await expect(circle(page)).toContainText('Error');
  expect(sandbox.world.attendances.all[0]).toMatchObject({ fault: 4, position: undefined });
});

test('where the app may not know the place, the way leads to the settings, and nothing is saved', async ({ app, page, platform }) => {
  const phone = await Phone.around(page, { Geolocation: { checkPermissions: { coarseLocation: 'denied' }, getCurrentPosition: null } });
  const before = platform.sandbox.world.attendances.all.length;
  // There is nothing to judge by them.
  platform.sandbox.faults.hold({ path: rules });
  await (await app.signedIn()).start();
  await openPunch(page);
  await circle(page).click();
  await expect(page.getByRole('alertdialog')).toContainText('whether to go to settings?');
  await press(page, 'Ok');
  // The call is polled for because it follows the press with some delay. Matching against an array
  // of one also demands that the settings were opened exactly once.
  await expect.poll(() => phone.calls('NativeSettings')).toMatchObject([{ options: { optionAndroid: 'location' } }]);

  await circle(page).click();
  await expect(page.getByRole('alertdialog')).toBeVisible();
  // The first back key closes just the question, and the second leaves the page for the records.
  await phone.tell('App', 'backButton');
  await expect(page.getByRole('alertdialog')).toBeHidden();
  await phone.tell('App', 'backButton');
  await expect(page.locator('punch-the-clock-record')).toBeVisible();
  expect(platform.sandbox.world.attendances.all).toHaveLength(before);
});

test('nothing is judged without the rules of the company', async ({ app, page, platform: { sandbox } }) => {
  // Both failures have to be used up by the first press: after it the page reports that the punch
  // failed, and the second press already gets as far as a verdict.
  sandbox.faults.add({ path: rules, status: 500, times: 2 });
  await (await app.signedIn()).start();
  await openPunch(page);
  await press(page, 'Inspection');
  await circle(page).click();
  await expect(page.getByRole('alertdialog')).toContainText('Punch the clock failed');
  await press(page, 'Confirm');
  await circle(page).click();
  await expect(page.getByRole('alertdialog')).toContainText('Must select a device');
});

test('however often it is pressed, one question comes and one punch is saved', async ({ app, page, platform: { sandbox } }) => {
  // Both holds are in place before the app starts. judge lets the rules through and save lets the
  // punch through, so the test decides which gap each press falls into.
  const judge = sandbox.faults.hold({ path: rules });
  const save = sandbox.faults.hold({ path: 'WorkAttendance/SaveWorkAttendance' });
  const before = sandbox.world.attendances.all.length;
  await (await app.signedIn()).start();
  await openPunch(page);
  await circle(page).dblclick();
  // The indicator covers the page only for a while.
  await circle(page).click();
  judge();
  await expect(page.getByRole('alertdialog')).toHaveCount(1);
  // It doesn't show at once that the punch has been saved.
  const tell = sandbox.faults.hold({ path: latest });
  // The wait is set up before anything can answer; begun after save(), it could miss the response
  // and never end.
  const saved = page.waitForResponse(/SaveWorkAttendance/);
  await press(page, 'Confirm');
  await circle(page).click();
  await expect(page.getByText('Submitting')).toBeVisible();
  save();
  await saved;
  // At this moment the punch is saved but the latest punches are still held. The press is forced
  // because Playwright would otherwise wait for the circle to be enabled, and the gap would have
  // passed.
  await circle(page).click({ force: true });
  tell();
  await expect(circle(page)).toContainText('Success');
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  expect(sandbox.world.attendances.all).toHaveLength(before + 1);
});

test('a punch that is saved after its page was left stands in the records', async ({ app, page }) => {
  const held: Route[] = [];
  // A route that is neither continued nor fulfilled keeps its request waiting. It is collected
  // here so that the test can send it on later, once the page has been left.
  await page.route('**/SaveWorkAttendance', route => void held.push(route));
  await (await app.signedIn()).start();
  await openPunch(page);
  const records = page.locator('punch-the-clock-record');
  await circle(page).click();
  await press(page, 'Confirm');
  await page.getByRole('button', { name: 'Back' }).last().click();
  await expect(records.locator('article').first()).toBeVisible();
  const last = await records.locator('article').first().textContent();
  const area = records.locator('cdk-virtual-scroll-viewport');
  // The list is moved a little so that the last line can tell whether the arriving record makes it
  // jump: 50 pixels before, 50 after.
  await area.evaluate(element => element.scrollTo({ top: 50 }));
  await held[0].continue();
  await expect(records.locator('article').first()).not.toHaveText(last!);
  expect(await area.evaluate(element => element.scrollTop)).toBe(50);
});

test('a device that was picked while the latest punches were on their way stays', async ({ app, page, platform: { sandbox } }) => {
  const tell = sandbox.faults.hold({ path: latest });
  await (await app.signedIn()).start();
  await open(page, '/main/work-center/punch-the-clock');
  await choose(page, 'Boiler 1');
  tell();
  // The name marks that the latest punches have arrived. Only after that does the device still
  // being there prove that their arrival has not cleared it.
  await expect(page.getByText('Wei Lin')).toBeVisible();
  await expect(page.locator('punch-the-clock-page')).toContainText('Choose device: Boiler 1');
});

test('the chosen device is there to be seen when the choice is opened again', async ({ app, page }) => {
  await (await app.signedIn()).start();
  await openPunch(page);
  await choose(page, 'login pump');
  await press(page, 'Reselect');
  // The first checkbox has to be the ticked one, so the chosen device must head the list and not
  // stand somewhere further down.
  await expect(page.getByRole('checkbox').first()).toBeChecked();
  await press(page, 'Confirm');
  await expect(page.locator('punch-the-clock-page')).toContainText('Choose device: login pump');
});

/** The user has checked in this morning. */
function checkIn({ world }: Sandbox) {
  // Goes straight into the sandbox's data without a request, so an open page knows nothing of it
  // until it asks for the latest punches again.
  world.attendances.add({ kind: 0, user: world.users.byName('demo')!, position: here, fault: 0 });
}

// The first answer is merely late, the second fails once and is made good by another try, and the
// third fails up to nine times, so the page gives up and asks as if there were no punch yet.
for (const { when, fault, asks } of [
  { when: 'come slowly', fault: {}, asks: false },
  { when: 'come at the second try', fault: { status: 500 }, asks: false },
  { when: 'cannot be had', fault: { status: 500, times: 9 }, asks: true },
]) {
  test(`a press while the latest punches ${when} ${asks ? 'still leads to a punch' : 'does not replace the morning’s'}`, async ({
    app,
    page,
    platform: { sandbox },
  }) => {
    checkIn(sandbox);
    const tell = sandbox.faults.hold({ path: latest, ...fault });
    await (await app.signedIn()).start();
    await open(page, '/main/work-center/punch-the-clock');
    await circle(page).click();
    tell();
    if (asks) return expect(page.getByRole('alertdialog')).toContainText('After confirming');
    await expect(circle(page)).toContainText('Success');
    // A count of zero is met at once while the page is still working. Waiting until the circle is
    // no longer busy makes the missing question mean something.
    await expect(circle(page)).toHaveAttribute('aria-busy', 'false');
    await expect(page.getByRole('alertdialog')).toHaveCount(0);
  });
}

test('a punch counts as soon as it is saved, and its time follows', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await openPunch(page);
  await circle(page).click();
  await expect(page.getByRole('alertdialog')).toBeVisible();
  // Set only once the question is up, because the press itself asks for the latest punches and
  // would use the fault up. After the confirmation one request fails and one is held, so the punch
  // already counts while its time is still missing.
  sandbox.faults.add({ path: latest, status: 500 });
  const tell = sandbox.faults.hold({ path: latest });
  await press(page, 'Confirm');
  await expect(page.getByText('Your punch has been saved.')).toBeVisible();
  await expect(circle(page)).toContainText('Success');
  await expect(circle(page)).toBeDisabled();
  await expect(page.getByText('Time：')).toBeHidden();
  tell();
  await expect(page.getByText('Time：')).toBeVisible({ timeout: 20_000 });
});

test('a punch made on another phone meanwhile is not replaced', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await openPunch(page);
  // Added after the page has loaded its data, so the page can learn of it only by asking anew when
  // the circle is pressed.
  checkIn(sandbox);
  await circle(page).click();
  await expect(circle(page)).toContainText('Success');
  await expect(circle(page)).toHaveAttribute('aria-busy', 'false');
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
});

test('the place of a punch is that of the press, however long the rest takes', async ({ app, page, context, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await openPunch(page);
  const tell = sandbox.faults.hold({ path: latest });
  // Not awaited here, since the promise settles only after the press. The wrapper passes the place
  // to the page first and reports afterwards, so the phone is moved only when the page already has
  // the old place.
  const isFound = page.evaluate(
    () =>
      new Promise<void>(found => {
        const { geolocation } = navigator;
        // The browser's method works only when called on its own object, hence the bind before it
        // is replaced.
        const find = geolocation.getCurrentPosition.bind(geolocation);
        geolocation.getCurrentPosition = (tell, ...more) =>
          find(
            place => {
              tell(place);
              found();
            },
            ...more,
          );
      }),
  );
  await circle(page).click();
  await isFound;
  await context.setGeolocation({ longitude: 121.6, latitude: 31.3 });
  tell();
  await press(page, 'Confirm');
  await expect(circle(page)).toContainText('Success');
  expect(sandbox.world.attendances.all[0]).toMatchObject({ position: here });
});

test('a page that is open at midnight takes the new day’s punch', async ({ app, page, platform: { sandbox } }) => {
  // setHours gives a timestamp for 23:59:00 today, so the 60 000 ms that are run later cross
  // midnight. The clock must be installed before the app starts, or its timers would run on the
  // real one.
  await page.clock.install({ time: new Date().setHours(23, 59, 0) });
  checkIn(sandbox);
  await (await app.signedIn()).start();
  await openPunch(page);
  await expect(circle(page)).toContainText('Success');
  // Only the browser's clock is moved, and for the sandbox it is still the same day. Emptying the
  // list gives it the state of a day without punches.
  sandbox.world.attendances.all.length = 0;
  await page.clock.runFor(60_000);
  await expect(circle(page)).toContainText('Check in');
});

test('a punch that is still being saved when its page is opened anew is not asked for again', async ({ app, page, platform }) => {
  await page.clock.install();
  const { all } = platform.sandbox.world.attendances;
  const before = all.length;
  const held: Route[] = [];
  await page.route('**/SaveWorkAttendance', route => void held.push(route));
  await (await app.signedIn()).start();
  await openPunch(page);
  await circle(page).click();
  await press(page, 'Confirm');
  await page.getByRole('button', { name: 'Back' }).last().click();
  await press(page, 'Clocking-in');
  await circle(page).click();
  await page.clock.runFor(15_000);
  await expect(page.getByText('Submitting')).toBeVisible();
  await circle(page).click();
  // Real time, in which a second question or a second punch would have the chance to come up
  // before the first one is let through.
  await page.waitForTimeout(500);
  await held[0].continue();
  await expect(circle(page)).toContainText('Success');
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  expect(all).toHaveLength(before + 1);
});

test('a punch whose answer is lost has not failed: the page shows what became of it', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await openPunch(page);
  await circle(page).click();
  sandbox.faults.add({ path: 'WorkAttendance/SaveWorkAttendance', cut: true });
  await press(page, 'Confirm');
  await expect(page.getByText('It may have been carried out all the same')).toBeVisible();
  await expect(circle(page)).toContainText('Success');
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
});

test('a punch without an answer shows as soon as the page has heard of it', async ({ app, page }) => {
  await page.clock.install();
  await (await app.signedIn()).start();
  await openPunch(page);
  await circle(page).click();
  // The request is carried out, but its answer is never handed to the page. The sandbox therefore
  // has the punch while the page goes on waiting.
  await page.route('**/SaveWorkAttendance', route => void route.fetch());
  const sent = page.waitForRequest(/SaveWorkAttendance/);
  await press(page, 'Confirm');
  // The clock may move only when the request is out; otherwise the 30 seconds could pass before
  // the page has begun to wait.
  await sent;
  await page.clock.runFor(30_000);
  await expect(page.getByText('It may have been carried out all the same')).toBeVisible();
  await expect(circle(page)).toContainText('Success');
});

test('back in front the next morning, the page takes a new punch of the same kind, with the picked device', async ({
  app,
  page,
  platform: { sandbox },
}) => {
  checkIn(sandbox);
  await (await app.signedIn()).start();
  await openPunch(page);
  await expect(circle(page)).toContainText('Success');
  await choose(page, 'login pump');
  sandbox.world.attendances.all.length = 0;
  // The document stays visible throughout, so the bare event looks to the page like coming back to
  // the front.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await expect(circle(page)).toContainText('Check in');
  await expect(circle(page)).toBeEnabled();
  await expect(page.locator('punch-the-clock-page')).toContainText('Choose device: login pump');
});

/** Somebody presses what is just about to go. */
async function comeBack(page: Page) {
  // Event and click run in one go inside the page, so the button cannot vanish between them. A
  // click by Playwright would come later and find it gone.
  await page.getByRole('button', { name: 'Confirm' }).evaluate((button: HTMLElement) => {
    document.dispatchEvent(new Event('visibilitychange'));
    button.click();
  });
}

for (const [when, pass] of [
  ['after a minute', (page: Page) => page.clock.runFor(60_000)],
  ['when the app has been away', comeBack],
] as const) {
  test(`the question of a punch goes ${when}, and nothing is saved`, async ({ app, page, platform: { sandbox } }) => {
    const before = sandbox.world.attendances.all.length;
    await page.clock.install();
    await (await app.signedIn()).start();
    await openPunch(page);
    await circle(page).click();
    const question = page.getByRole('alertdialog');
    await expect(question).toContainText('After confirming');
    await pass(page);
    await expect(question).toHaveCount(0);
    // A new question must come at the next press, so the old one went without blocking the page.
    // It is not confirmed, which is why the count stays the same.
    await circle(page).click();
    await expect(question).toContainText('After confirming');
    expect(sandbox.world.attendances.all).toHaveLength(before);
  });
}

for (const fault of [{ delay: 60_000 }, { status: 500 }]) {
  test(`the chosen device stays when the choice is confirmed ${fault.delay ? 'before' : 'without'} any devices`, async ({
    app,
    page,
    platform: { sandbox },
  }) => {
    await (await app.signedIn()).start();
    await openPunch(page);
    await choose(page, 'login pump');
    // Added after the first choice, which needs the devices. With the delay no device has come
    // when the choice is confirmed; with the 500 the message is awaited first, so that the failure
    // is certain.
    sandbox.faults.add({ path: 'Device/GetDeviceForPunchTheClock', ...fault });
    await press(page, 'Reselect');
    if (fault.status) await expect(page.getByText('This answer was asked to fail')).toBeVisible();
    await press(page, 'Confirm');
    await expect(page.locator('punch-the-clock-device-choose-page')).toHaveCount(0);
    await expect(page.locator('punch-the-clock-page')).toContainText('Choose device: login pump');
  });
}
