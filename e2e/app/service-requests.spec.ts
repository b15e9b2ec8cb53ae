/*
 * Drives the service request form in a browser, from signing in to the stored request, and
 * compares what the page shows with what the sandbox behind it holds. The helpers up to
 * describeBoiler bring the form to a known state; the tests then submit, leave, reopen or cancel
 * it. Failures and delays come from sandbox.faults: add answers in place of the server, while hold
 * stops a call until the function it returned is called. Faults therefore have to be set before
 * the step that sends the call. Requests are read from sandbox.world, where the newest stands
 * first, so a new one is found at index 0.
 */
import type { Page } from '@playwright/test';
import { type App, expect, test } from './app';
import { addPhoto, open, press, pressTwice } from './pages';
import { Phone } from './phone';

// The due date is chosen as a local day and expected as midnight in UTC, so 2027-01-02 equals
// 2027-01-02T00:00:00.000Z only while the browser itself runs in UTC.
test.use({
  userAgent: 'Mozilla/5.0 (Linux; Android 16; Pixel) AppleWebKit/537.36 Chrome/140.0 Mobile Safari/537.36',
  timezoneId: 'UTC',
});

/**
 * The bytes are no real video. Name and type are enough here, and the stored path is expected to
 * keep the .mp4 ending.
 */
const clip = { name: 'clip.mp4', mimeType: 'video/mp4', buffer: Buffer.from('not really') };
const upload = '/FsmTempFile/UploadTempFile';
/**
 * Has no leading slash, since the route patterns below put their own in front of it.
 */
const order = 'ServiceRequestMobile/CreateOrUpdateServiceRequestAsync';

const form = (page: Page) => page.locator('add-request-page');
/**
 * Bound to the form because the detail page shows request-device elements as well.
 */
const devices = (page: Page) => form(page).locator('request-device');

async function openForm(page: Page) {
  await open(page, '/main/work-center/request');
  await press(page, 'New Request');
}

/**
 * The choice counts only after Confirm, so a level must be confirmed before the one below it is
 * opened.
 */
async function pick(page: Page, level: string, name: string) {
  await page.getByRole('combobox', { name: level }).click();
  await page.getByRole('radio', { name }).check();
  await press(page, 'Confirm');
}

/**
 * Goes from the largest region to the smallest, as the cities depend on the province. The three
 * names end up joined without a separator, as 江苏省苏州市昆山市.
 */
async function fillIn(page: Page) {
  await pick(page, 'Province', '江苏省');
  await pick(page, 'City', '苏州市');
  await pick(page, 'District', '昆山市');
  await fillInTexts(page);
}

/**
 * Kept apart from the regions for the tests in which there is no city or no province to pick.
 */
async function fillInTexts(page: Page) {
  await page.getByLabel('Company Name').fill('Acme');
  await page.getByRole('textbox', { name: 'Address' }).fill('Main Street 1');
  await page.getByLabel('Contact Name').fill('Li');
  await page.getByLabel('PhoneNumber').fill('13800000001');
}

async function tick(page: Page, ...names: string[]) {
  for (const name of names) await page.getByRole('checkbox', { name }).check();
}

/** Goes as far as to what is wrong with a device, where pictures are added. */
async function describeBoiler(app: App, page: Page) {
  await (await app.signedIn()).start();
  await openForm(page);
  await fillIn(page);
  await press(page, 'Add Request Device');
  await tick(page, 'Boiler 1');
  // This confirms the choice of devices and leads to their descriptions. Tests press Confirm once
  // more to get back to the form.
  await press(page, 'Confirm');
}

test('a request with devices, texts, a photo and a video arrives once, as it was filled in', async ({
  app,
  page,
  platform: { sandbox },
}) => {
  const { serviceRequests } = sandbox.world;
  // The sandbox may already hold requests, so the tests compare with this count and not with a
  // fixed number.
  const before = serviceRequests.all.length;
  // Or midnight may come while it is being filled in.
  const today = '2027-01-02';
  // The clock is set before the app starts, so that the form and its calendar see this day from
  // the beginning.
  await page.clock.install({ time: new Date(`${today}T10:00:00Z`) });
  await (await app.signedIn()).start();
  await openForm(page);
  await expect(page.getByRole('button', { name: 'Submit' })).toBeDisabled();
  await fillIn(page);
  await press(page, 'high');
  await page.getByLabel('Due Date').click();
  await press(page, 'Ok');

  await press(page, 'Add Request Device');
  await tick(page, 'Boiler 1', 'Test Bench');
  await page.getByPlaceholder('Device Name').last().fill('login');
  await page.keyboard.press('Enter');
  // The search for login has taken Boiler 1 off the list. Its tick must outlive that: three
  // devices are expected on the form although one is visible when Confirm is pressed.
  await expect(page.getByRole('checkbox', { name: 'Boiler 1' })).toHaveCount(0);
  await tick(page, 'login pump');
  await press(page, 'Confirm');
  // The first description belongs to Boiler 1 and the last malfunction code to the login pump.
  // Test Bench between them gets neither, which is why the expected devices have an empty object
  // in the middle.
  await page.getByLabel('Description').first().fill('Steam leaks');
  await page.getByLabel('MalfunctionCode').last().fill('E7');
  await addPhoto(page);
  await expect(page.getByText('Upload Successfully')).toBeVisible();
  // Set after the photo has been uploaded, so that it is the video that is held.
  const takeVideo = sandbox.faults.hold({ path: upload });
  await addPhoto(page, clip);
  await press(page, 'Confirm');
  await expect(devices(page)).toHaveCount(3);
  await expect(page.getByRole('button', { name: 'high' }).last()).toHaveAttribute('aria-pressed', 'true');

  // The video is still on its way, and the answer takes its time.
  const answer = sandbox.faults.hold({ path: order });
  // Both presses fall into the time in which the video is still held. Together they may lead to
  // one order, which the journal and the final count confirm.
  await pressTwice(page.getByRole('button', { name: 'Submit' }));
  takeVideo();
  await expect.poll(() => sandbox.journal.requests(order).length).toBe(1);
  answer();
  await expect(page.getByText('Commit Success')).toBeVisible({ timeout: 20_000 });
  await expect(page.locator('request-page article').first()).toContainText('Main Street 1');
  expect(serviceRequests.all).toHaveLength(before + 1);
  // The press on high arrives as priority 0, and the day accepted in the calendar as its midnight.
  // Both files hang on the same device, in the order in which they were added.
  expect(serviceRequests.all[0]).toMatchObject({
    facts: { companyName: 'Acme', approximateAddress: '江苏省苏州市昆山市', priority: 0, dueDate: `${today}T00:00:00.000Z`, source: 1 },
    devices: [{ description: 'Steam leaks' }, {}, { device: { data: { name: 'login pump' } }, malfunctionCode: 'E7' }],
    pictures: [
      { deviceId: 1, filePath: expect.stringMatching(/\.png$/) },
      { deviceId: 1, filePath: expect.stringMatching(/\.mp4$/) },
    ],
  });

  await page.locator('request-page article').first().click();
  await expect(page.locator('request-detail-page request-device')).toHaveCount(3);
  await expect(page.locator('request-detail-page')).toContainText(`Due Date：${today}`);
});

test('a form that is sent days later asks for no day that has passed', async ({ app, page, platform: { sandbox } }) => {
  await page.clock.install({ time: new Date('2027-01-02T10:00:00Z') });
  await (await app.signedIn()).start();
  await openForm(page);
  await fillIn(page);
  await page.getByLabel('Due Date').click();
  await press(page, 'Ok');
  await expect(page.getByLabel('Due Date')).toContainText('2027-01-02');
  // Moves the date four days on while the form stays open with 2 January in it.
  await page.clock.setSystemTime(new Date('2027-01-06T10:00:00Z'));
  await press(page, 'Submit');
  await expect(page.getByText('Commit Success')).toBeVisible();
  // The chosen day has passed by the time of sending, so 6 January, the day of sending, takes its
  // place.
  expect(sandbox.world.serviceRequests.all[0].facts.dueDate).toBe('2027-01-06T00:00:00.000Z');
});

test('devices are told apart by whatever ids their server gives them', async ({ app, page, platform: { sandbox } }) => {
  // These ids are texts, dev-Lathe and dev-Press. Turned into numbers both would be NaN, and a
  // tick on one could no longer be told from a tick on the other.
  const items = ['Lathe', 'Press'].map(name => ({ id: `dev-${name}`, name, serialNumber: name }));
  sandbox.faults.add({ path: 'GetServiceRequestDevices', result: { totalCount: 2, items } });
  await (await app.signedIn()).start();
  await openForm(page);
  await press(page, 'Add Request Device');
  await tick(page, 'Press');
  await expect(page.getByRole('checkbox', { name: 'Lathe' })).not.toBeChecked();
  await press(page, 'Confirm');
  // The first Confirm closes the choice of devices, the second their descriptions.
  await press(page, 'Confirm');
  await expect(devices(page)).toHaveCount(1);
  await expect(devices(page)).toContainText('Press');
});

test('the cities of a province that was given up never stand under the next one', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await openForm(page);
  await page.getByRole('combobox', { name: 'Province' }).click();
  await expect(page.getByRole('radio', { name: '江苏省' })).toBeVisible();
  // Set once the provinces are visible, because they are asked for at the same path and would
  // otherwise be held too.
  const answer = sandbox.faults.hold({ path: 'Region/QueryRegion' });
  await page.getByRole('radio', { name: '江苏省' }).check();
  await press(page, 'Confirm');
  await pick(page, 'Province', '浙江省');
  answer();
  // Nothing on the page tells that the late answer has been ignored, so it gets half a second in
  // which it could do harm.
  await page.waitForTimeout(500);
  await page.getByRole('combobox', { name: 'City' }).click();
  // Three is the number of cities of the second province alone. Cities left over from the first
  // would raise it.
  await expect(page.getByRole('radio')).toHaveCount(3);
  await expect(page.getByRole('radio', { name: '杭州市' })).toBeVisible();
});

test('a picture from the album is made as small as one from the camera', async ({ app, page }) => {
  const phone = await Phone.around(page, { Camera: { chooseFromGallery: { results: [] } } });
  await describeBoiler(app, page);
  await press(page, 'Upload Images');
  await press(page, 'Choose from albums');
  await expect.poll(() => phone.calls('Camera')).toMatchObject([{ options: { quality: 94, targetWidth: 1024, targetHeight: 1024 } }]);
});

test('what was written in two lines still stands in two when it is changed', async ({ app, page }) => {
  await describeBoiler(app, page);
  await page.getByLabel('Description').fill('Steam leaks\nat the flange');
  await press(page, 'Confirm');
  // Compared through innerText because toContainText treats a line break like a space and would
  // pass if the two lines had run together.
  expect(await devices(page).innerText()).toContain('Steam leaks\nat the flange');
  await devices(page).getByRole('button', { name: 'Edit' }).first().click();
  await expect(page.getByRole('alertdialog').getByRole('textbox')).toHaveValue('Steam leaks\nat the flange');
});

test('a name that is cut at its limit says so', async ({ app, page }) => {
  await (await app.signedIn()).start();
  await openForm(page);
  const name = page.getByLabel('Company Name');
  // Eight characters stay below the limit of ten, so no message may appear yet. The next six would
  // make fourteen; the field keeps the first ten, Acme Preci, and says so.
  await name.pressSequentially('Acme Pre');
  await expect(page.getByText('at most 10 characters')).toHaveCount(0);
  await name.pressSequentially('cision');
  await expect(name).toHaveValue('Acme Preci');
  await expect(page.getByText('at most 10 characters')).toBeVisible();
});

test('what is refused keeps the form as it is, also for who leaves it, and no picture is left behind', async ({
  app,
  page,
  platform: { sandbox },
}) => {
  const { serviceRequests } = sandbox.world;
  const before = serviceRequests.all.length;
  await describeBoiler(app, page);
  // The first failure meets the upload when the photo is added, the second meets the new attempt
  // that Submit makes. The Submit after that gets the photo through.
  sandbox.faults.add({ path: upload, status: 500, times: 2 });
  await addPhoto(page);
  await expect(page.locator('request-device-choose-pagee').getByText('Upload Failed')).toBeVisible();
  await press(page, 'Confirm');

  await press(page, 'Submit');
  await expect(devices(page).getByText('Upload Failed')).toBeVisible();
  // As long as a picture has failed, no request may be stored without it.
  expect(serviceRequests.all).toHaveLength(before);

  // Without times this refusal is used up by one call, so the last Submit of the test succeeds.
  sandbox.faults.add({ path: order, status: 500, message: 'The company is not known.' });
  await press(page, 'Submit');
  await expect(page.getByText('The company is not known.')).toBeVisible();
  await page.goBack();
  await expect(form(page)).toHaveCount(0);
  // The form was closed by going back after the refusal, and opening it anew must bring the same
  // entries.
  await press(page, 'New Request');
  await expect(page.getByLabel('Company Name')).toHaveValue('Acme');
  await press(page, 'Submit');
  await expect(page.getByText('Commit Success')).toBeVisible();
  expect(serviceRequests.all).toHaveLength(before + 1);
  // One picture, although it took three attempts to upload it: neither lost nor doubled.
  expect(serviceRequests.all[0].pictures).toHaveLength(1);
});

test('a video that takes time to be read belongs to the request all the same', async ({ app, page, platform: { sandbox } }) => {
  // Has to be registered before the app is loaded. Reading a blob address then takes three
  // seconds, so Submit is pressed while the video is still being read and its upload has not
  // begun.
  await page.addInitScript(() => {
    // The original is taken out first; otherwise the replacement would call itself.
    const { fetch } = window;
    window.fetch = async (input, init) => {
      if (String(input).startsWith('blob:')) await new Promise(resolve => setTimeout(resolve, 3000));
      return fetch(input, init);
    };
  });
  await describeBoiler(app, page);
  await addPhoto(page, clip);
  await press(page, 'Confirm');
  await press(page, 'Submit');
  await expect(page.getByText('Commit Success')).toBeVisible({ timeout: 20_000 });
  expect(sandbox.world.serviceRequests.all[0].pictures).toHaveLength(1);
});

test('a form that is left while it waits for a video is sent all the same', async ({ app, page, platform: { sandbox } }) => {
  await describeBoiler(app, page);
  const takeVideo = sandbox.faults.hold({ path: upload });
  await addPhoto(page, clip);
  await press(page, 'Confirm');
  await press(page, 'Submit');
  await press(page, 'Back');
  await expect(form(page)).toHaveCount(0);
  // Released only after the form is gone, so the request has to be finished without the page on
  // which it was filled in.
  takeVideo();
  await expect(page.getByText('Commit Success')).toBeVisible();
  expect(sandbox.world.serviceRequests.all[0]).toMatchObject({
    facts: { approximateAddress: '江苏省苏州市昆山市' },
    pictures: [{ deviceId: 1 }],
  });
  await expect(page.locator('request-page article').first()).toContainText('Main Street 1');
});

test('whoever comes back to a form that waits for a video can take that out, and then it is sent once', async ({
  app,
  page,
  platform: { sandbox },
}) => {
  // This is the array itself and not a copy, so its length can be compared again after the request
  // was added.
  const { all } = sandbox.world.serviceRequests;
  const before = all.length;
  await describeBoiler(app, page);
  // The release function is dropped on purpose: this upload never ends, and deleting the video is
  // the only way on.
  sandbox.faults.hold({ path: upload });
  await addPhoto(page, clip);
  await press(page, 'Confirm');
  await press(page, 'Submit');
  await press(page, 'Back');
  await expect(form(page)).toHaveCount(0);
  await press(page, 'New Request');
  // The form is already waiting since the first Submit. This second one must join that wait and
  // not start another request.
  await press(page, 'Submit');
  await expect(page.getByText('Submitting')).toBeVisible();
  await expect(devices(page).getByRole('progressbar')).toBeVisible();
  // What else stands there has been sent as it is.
  await expect(form(page).locator('[inert]', { hasText: 'Remark' })).toHaveCount(1);
  // Taking out the video ends the wait, and the request goes off without a further press on
  // Submit.
  await press(page, 'Delete');
  await expect(page.getByText('Commit Success')).toBeVisible();
  await expect(page.getByLabel('Company Name')).toHaveValue('');
  expect(all).toHaveLength(before + 1);
  expect(all[0].pictures).toHaveLength(0);
});

// To the page both cases look the same, a lost connection. With true the request is stored and its
// answer cut off; with false it is aborted in the browser and never reaches the sandbox.
for (const isTaken of [true, false]) {
  test(`a request whose answer is lost leads to the list, which ${isTaken ? 'shows it' : 'lacks it'}, and is there until it is given up`, async ({
    app,
    page,
    platform: { sandbox },
  }) => {
    const { all } = sandbox.world.serviceRequests;
    const before = all.length;
    await (await app.signedIn()).start();
    await open(page, '/main/work-center/request');
    // Sets a filter on the list beforehand. It has to be off again after the loss, or it could
    // hide the very request the user is meant to look for.
    await press(page, 'low');
    await press(page, 'New Request');
    await fillIn(page);
    if (isTaken) sandbox.faults.add({ path: order, cut: true });
    else await page.route(`**/${order}`, route => route.abort('connectionreset'));
    await press(page, 'Submit');
    await expect(page.getByText('It may have been carried out all the same')).toBeVisible();
    await expect(form(page)).toHaveCount(0);
    const rows = page.locator('request-page article');
    // If the request did not arrive, the first row is still the one that was newest before.
    await expect(rows.first()).toContainText(isTaken ? 'Main Street 1' : all[0].facts.address!);
    await expect(page.getByRole('button', { name: 'low', exact: true })).toHaveAttribute('aria-pressed', 'false');
    // Two rounds on the same draft. Going back keeps it, so Acme is there again; Cancel then gives
    // it up, and the next form is empty.
    for (const [leave, left] of [
      [() => page.goBack(), 'Acme'],
      [() => press(page, 'Cancel'), ''],
    ] as const) {
      await press(page, 'New Request');
      await expect(page.getByLabel('Company Name')).toHaveValue('Acme');
      await leave();
      await expect(form(page)).toHaveCount(0);
      await press(page, 'New Request');
      await expect(page.getByLabel('Company Name')).toHaveValue(left);
      await page.goBack();
      await expect(form(page)).toHaveCount(0);
    }
    expect(all).toHaveLength(before + Number(isTaken));
  });
}

test('a request that is answered late never comes back as unsent', async ({ app, page, platform: { sandbox } }) => {
  const { all } = sandbox.world.serviceRequests;
  const before = all.length;
  await page.clock.install();
  await (await app.signedIn()).start();
  await openForm(page);
  await fillIn(page);
  const answer = sandbox.faults.hold({ path: order });
  // The wait is set up before the press, so that the request cannot slip by unnoticed.
  const sent = page.waitForRequest(`**/${order}`);
  await press(page, 'Submit');
  await sent;
  // Half a minute passes at once, and with it the app's patience. The clock may move only after
  // the request is out, or the time would run before the waiting has begun.
  await page.clock.runFor(30_000);
  await expect(form(page)).toHaveCount(0);
  await press(page, 'New Request');
  await expect(page.getByLabel('Company Name')).toHaveValue('Acme');
  await press(page, 'Submit');
  answer();
  await expect(page.getByText('Commit Success')).toBeVisible();
  await expect(page.getByLabel('Company Name')).toHaveValue('');
  // Submit was pressed twice for the same entries, and the first answer came after the second
  // press, yet one request is stored.
  expect(all).toHaveLength(before + 1);
});

test('a form that is given up takes its photos with it', async ({ app, page, platform: { sandbox } }) => {
  await describeBoiler(app, page);
  const refuse = sandbox.faults.hold({ path: upload, status: 500, message: 'Disk full' });
  await addPhoto(page);
  await press(page, 'Confirm');
  await press(page, 'Back');
  await expect(page.locator('add-request-page')).toHaveCount(0);
  // The upload fails only now, when the form has been left without Submit. No message may follow
  // for a photo nobody wants any more.
  refuse();
  await page.waitForTimeout(1000);
  expect(await page.getByText('Disk full').count()).toBe(0);
});

test('every way back leads to the page before, and takes nothing away', async ({ app, page }) => {
  const phone = await Phone.around(page);
  const back = () => phone.tell('App', 'backButton');
  await (await app.signedIn()).start();
  await open(page, '/main/work-center');
  await openForm(page);
  await page.getByLabel('Company Name').fill('Acme');
  // A second press adds no step to the way back.
  await pressTwice(page.getByRole('button', { name: 'Add Request Device' }));
  await tick(page, 'Boiler 1');
  await press(page, 'Confirm');
  await page.getByLabel('Description').fill('Steam leaks');
  // Goes from the descriptions back to the choice of devices, where the tick must still be set.
  // Confirming again has to bring the typed description back.
  await back();
  await expect(page.getByRole('checkbox', { name: 'Boiler 1' })).toBeChecked();
  await press(page, 'Confirm');
  await expect(page.getByLabel('Description')).toHaveValue('Steam leaks');
  await press(page, 'Confirm');
  await expect(devices(page)).toContainText('Steam leaks');

  await press(page, 'Add Request Device');
  await page.getByRole('checkbox', { name: 'Boiler 1' }).uncheck();
  // Cancel drops the change made in this round, so the device unticked a moment ago is still on
  // the form.
  await press(page, 'Cancel');
  await expect(devices(page)).toContainText('Steam leaks');
  await expect(page.getByLabel('Company Name')).toHaveValue('Acme');
  await back();
  await expect(page.locator('request-page article').first()).toBeVisible();
  // One press leads from the form to the list and one from there to the work center. An extra step
  // left by the double press above would make this end on another page.
  await back();
  await expect(page).toHaveURL(/\/main\/work-center$/);
});

test('a request that is left and then fails for its photo is not lost: the next one begins with it, once', async ({
  app,
  page,
  platform: { sandbox },
}) => {
  const before = sandbox.world.serviceRequests.all.length;
  await describeBoiler(app, page);
  const refuse = sandbox.faults.hold({ path: upload, status: 500, message: 'Disk full' });
  await addPhoto(page);
  await press(page, 'Confirm');
  await press(page, 'Submit');
  await press(page, 'Back');
  refuse();
  await expect(page.getByText('Not sent Disk full')).toBeVisible();
  expect(sandbox.world.serviceRequests.all).toHaveLength(before);
  // With the regions unavailable, the name of the city can come only from what was kept with the
  // draft.
  sandbox.faults.add({ path: 'Region/QueryRegion', status: 500, times: 9 });
  await pressTwice(page.getByRole('button', { name: 'New Request' }));
  await expect(page.getByLabel('Company Name')).toHaveValue('Acme');
  await expect(page.getByRole('combobox', { name: 'City' })).toHaveText('苏州市');
  await expect(devices(page)).toContainText('Boiler 1');
  await press(page, 'Submit');
  await expect(page.getByText('Commit Success')).toBeVisible();
  expect(sandbox.world.serviceRequests.all[0]).toMatchObject({
    facts: { approximateAddress: '江苏省苏州市昆山市' },
    pictures: [{ deviceId: 1 }],
  });
  // The draft was used up by the successful request, so this form begins empty.
  await press(page, 'New Request');
  await expect(page.getByLabel('Company Name')).toHaveValue('');
});

// With undefined the sandbox's own provinces are used and one without cities is picked. The empty
// array counts as true in the condition below, so it replaces the answer; nothing is picked and
// the address stays empty.
for (const [what, provinces, approximateAddress] of [
  ['a province without cities', undefined, '香港特别行政区'],
  ['a country without provinces', [], ''],
] as const) {
  test(`${what} asks for none`, async ({ app, page, platform: { sandbox } }) => {
    await (await app.signedIn()).start();
    if (provinces) sandbox.faults.add({ path: 'Region/QueryRegion', result: provinces });
    await openForm(page);
    if (!provinces) await pick(page, 'Province', '香港特别行政区');
    await fillInTexts(page);
    await press(page, 'Submit');
    await expect(page.getByText('Commit Success')).toBeVisible();
    expect(sandbox.world.serviceRequests.all[0].facts).toMatchObject({ approximateAddress });
  });
}

test('a photo notices, too, that the session has ended', async ({ app, page, platform: { sandbox } }) => {
  await describeBoiler(app, page);
  // Ended after the form is filled in, so that the upload of the photo is what runs into it.
  sandbox.signIns.end(sandbox.world.users.byName('demo')!);
  await addPhoto(page);
  await expect(page.getByText('Your session has ended')).toBeVisible();
});

test('the list of all devices shows the pictures of those that the page leaves out', async ({ app, page, platform: { sandbox } }) => {
  const request = sandbox.world.serviceRequests.all[0];
  const last = request.devices.at(-1)!.device.data.id;
  // The last device is one that the detail page does not show by itself. As it alone has a
  // picture, exactly one strip may appear in the full list.
  request.pictures = [{ deviceId: last }] as typeof request.pictures;
  await (await app.signedIn()).start();
  await open(page, '/main/work-center/request');
  await page.locator('request-page article').first().click();
  await page.getByRole('button', { name: /More/ }).click();
  await expect(page.locator('show-device-list picture-strip')).toHaveCount(1);
  const drawing = page.locator('show-device-list picture-strip img');
  // An image that has not loaded has a natural width of 0, so the element being there would not
  // prove that the picture is shown.
  await expect.poll(() => drawing.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0);
});

test('with the largest text of an iPhone, requests can still be chosen by their status', async ({ app, page }) => {
  await (await app.signedIn()).start();
  await open(page, '/main/work-center/request');
  const list = page.locator('request-page');
  await expect(list.locator('article').first()).toBeVisible();
  await page.addStyleTag({ content: 'html { font-size: 53px !important; }' });
  await list.locator('ion-select').click();
  await page.getByRole('radio', { name: 'Approve' }).click();
  await expect(list.locator('.status').filter({ hasNotText: 'Approve' })).toHaveCount(0);
  const words = list.locator('ion-select .select-text');
  await expect(words).toHaveText('Approve');
  // Text that is cut off is wider than its box. One pixel is allowed because both widths are
  // rounded.
  expect(await words.evaluate(({ scrollWidth, clientWidth }) => scrollWidth - clientWidth)).toBeLessThanOrEqual(1);
});
