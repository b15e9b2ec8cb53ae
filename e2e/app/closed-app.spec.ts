/*
 * Sees what is left of somebody's work when the phone closes the app at a bad moment. A test fills
 * in a form or sends something, often with the answer held back, puts the app in the background,
 * closes its page and starts it in a new one that shares the storage. Then it reads what the start
 * tells of, and whether the form still has its words. The sandbox's journal shows whether a
 * request had gone out, which decides between "Not sent" and "No answer yet".
 */
import type { Page } from '@playwright/test';
import { StorageKeys } from '../../src/abp/storage/storage-keys';
import { templates } from '../../sandbox/data/ticket-templates';
import { password } from '../../sandbox/data/users';
import { appOn, expect, test } from './app';
import { addPhoto, open, press, shown } from './pages';

const noAnswer = 'No answer yet. It may have been carried out all the same.';
const words = (page: Page) => page.getByRole('alert');
const description = (page: Page) => page.getByLabel('Fault Description');

/**
 * Waits for the device's name, so that the form is filled in only once its device has come.
 */
async function describe(page: Page) {
  await open(page, '/main/work-center/repair?deviceId=1');
  await expect(page.locator('device-summary')).toContainText('Boiler 1');
}

/**
 * Makes the document say that it is hidden and sends the event that goes with it, which is how a
 * web page learns that it has gone to the background.
 */
const pocket = (page: Page) =>
  page.evaluate(() => {
    Object.defineProperty(document, 'hidden', { value: true });
    document.dispatchEvent(new Event('visibilitychange'));
  });

/** The phone has closed the app, which it doesn't show, and somebody opens it again. */
async function startAgain(page: Page, platform: Parameters<typeof appOn>[1]): Promise<Page> {
  // The same context keeps the local storage. Nothing is planted in the new app, so it finds just
  // what the last page wrote.
  const next = await page.context().newPage();
  await page.close();
  await (await appOn(next, platform)).start();
  return next;
}

test('a repair that the end of the app has cut off is told of at the next start, as far as it had come', async ({
  app,
  page,
  platform,
}) => {
  const { faults, journal, world } = platform.sandbox;
  const sent = () => journal.requests('Repair/CreateRepair').length;
  const before = world.repairs.all.length;
  await (await app.signedIn()).start();
  await describe(page);
  await description(page).fill('Steam leaks');
  // The photo's upload gets no answer, so the repair that waits for it isn't sent either, and
  // `sent()` is still 0 further down.
  faults.hold({ path: 'Repair/UploadTempFile' });
  await addPhoto(page);
  await press(page, 'Submit');
  // Signing out would cut it off, too, and no start would tell of it.
  await open(page, '/main/sign-out');
  await press(page, 'Log Out');
  await expect(page.getByRole('alertdialog')).toHaveText(/If you exit now:\s+Boiler 1\s+Repair: Not sent\s+Upload Failed/);
  await press(page, 'Later');
  await pocket(page);
  page = await startAgain(page, platform);
  await expect(words(page)).toHaveText(/Boiler 1\s+Repair: Not sent\s+Upload Failed/);
  await describe(page);
  await expect(description(page)).toHaveValue('Steam leaks');
  expect(sent()).toBe(0);

  // This time the photo arrives in the pocket, and the repair with it.
  const photoArrives = faults.hold({ path: 'Repair/UploadTempFile' });
  // The repair will reach the sandbox, but its answer won't reach the app. That is the case in
  // which nobody on the phone can know whether it was carried out.
  faults.hold({ path: 'Repair/CreateRepair' });
  await addPhoto(page);
  await press(page, 'Submit');
  await pocket(page);
  photoArrives();
  await expect.poll(sent).toBe(1);
  page = await startAgain(page, platform);
  // The words differ from the first time because the request did go out: it may have been carried
  // out, so "Not sent" would be wrong.
  await expect(words(page)).toHaveText(new RegExp(`Boiler 1\\s+${noAnswer}`));
  await press(page, 'Close');
  await describe(page);
  await expect(page.locator('ion-toast').getByText(noAnswer)).toBeVisible();
  await expect(description(page)).toHaveValue('Steam leaks');

  // And now the answer, too.
  const answer = faults.hold({ path: 'Repair/CreateRepair' });
  await press(page, 'Submit');
  await expect.poll(sent).toBe(2);
  await pocket(page);
  const left = () => page.evaluate(key => localStorage.getItem(key), StorageKeys.leftBehind);
  // The draft has to be in the storage while the answer is still open, as the phone may close the
  // app at any moment from here on.
  expect(await left()).toContain('Steam leaks');
  answer();
  // An answer that arrives in the background clears the draft, or the next start would tell of a
  // repair that is done.
  await expect.poll(left).toBeNull();
  page = await startAgain(page, platform);
  await describe(page);
  await expect(description(page)).toHaveValue('');
  await expect(words(page)).toHaveCount(0);
  // Two and not one: the second repair was carried out as well, though its answer never came. The
  // first was never sent.
  expect(world.repairs.all).toHaveLength(before + 2);
});

const [template] = templates.filter(({ name }) => name === 'Replace spare part');
// Each case gives something whose answer is held, and names the words by which the user should
// know it again.
for (const { what, path, called, give } of [
  {
    what: 'an order without a form',
    path: 'WorkOrder/AcceptedWorkOrder',
    called: /WO\d+/,
    give: async (page: Page) => {
      await open(page, '/main/work-center/work-order/work-order-detail?workOrderId=5');
      await press(page, 'Receive');
    },
  },
  {
    what: 'a new ticket',
    path: 'app/ticket',
    called: /Replace spare part/,
    give: async (page: Page) => {
      const query = `templateId=${template.id}&templateName=${template.name}`;
      await open(page, `/main/work-center/work-order/work-order-creation-detail?${query}`);
      await shown(page).getByLabel('Which part?').fill('Gasket');
      await press(page, 'Submit');
    },
  },
]) {
  test(`${what} is told of at the next start, too, by what it was for`, async ({ app, page, platform }) => {
    const { faults, journal } = platform.sandbox;
    await (await app.signedIn()).start();
    faults.hold({ path });
    await give(page);
    // The request must have gone out before the app is closed, or the next start would have to say
    // something else.
    await expect.poll(() => journal.requests(path).length).toBe(1);
    await pocket(page);
    const next = await startAgain(page, platform);
    // The case's pattern and the common words are joined into one, so the name must stand right
    // before them, as in `WO12 No answer yet.`
    await expect(words(next)).toHaveText(new RegExp(`${called.source}\\s+${noAnswer}`));
  });
}

test('a request that was being filled in still names its regions when none can be had', async ({ app, page, platform }) => {
  // Used before and after the restart, as the form has to be opened anew in the new page.
  const begin = async () => {
    await open(page, '/main/work-center/request');
    await press(page, 'New Request');
  };
  const province = () => page.getByRole('combobox', { name: 'Province' });
  await (await app.signedIn()).start();
  await begin();
  await province().click();
  await page.getByRole('radio', { name: '江苏省' }).check();
  await press(page, 'Confirm');
  await pocket(page);
  page = await startAgain(page, platform);
  // With the regions refused, the name can't be looked up again and must come from what the phone
  // has kept.
  platform.sandbox.faults.add({ path: 'Region/QueryRegion', status: 500, times: 9 });
  await begin();
  await expect(province()).toHaveText('江苏省');
});

test('a page that the phone loads anew where it stood begins at the start, and its form is kept', async ({ app, page, platform }) => {
  await (await app.signedIn()).start();
  await describe(page);
  await description(page).fill('Steam leaks');
  await pocket(page);
  platform.sandbox.faults.add({ path: 'UserConfiguration/GetAll', delay: 500 });
  // A reload keeps the address of the repair page, yet the app is expected to come up at its first
  // page.
  await page.reload();
  await app.settled();
  await expect(page).toHaveURL(/device-center$/);
  await describe(page);
  await expect(description(page)).toHaveValue('Steam leaks');
});

test('what the end of the session has refused was not sent, whatever its server says', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await describe(page);
  await description(page).fill('Steam leaks');
  // The session ends on the platform alone. The page still holds its token and learns of it by the
  // refusal of what it submits.
  sandbox.signIns.end(sandbox.world.users.byName('demo')!);
  await press(page, 'Submit');
  const login = page.locator('page-login');
  await login.getByPlaceholder('Username').fill('demo');
  await login.getByPlaceholder('Password').fill(password);
  await login.getByRole('button', { name: 'Login' }).click();
  // A refused request was surely not carried out, so the words must be the plain ones and not
  // those about a missing answer.
  await expect(words(page)).toHaveText(/Boiler 1\s+Not sent/);
  // Whoever opens a page before the sign-in leads on has called it off.
  await expect(page).toHaveURL(/device-center$/);
  await describe(page);
  await expect(description(page)).toHaveValue('Steam leaks');
});

test('nor is it lost with an app that is closed before the phone has written it', async ({ app, page, platform }) => {
  await (await app.signedIn()).start();
  await describe(page);
  await description(page).fill('Steam leaks');
  // Taken before the repair is submitted, so it holds nothing that the app writes once it is
  // refused.
  const written = await page.evaluate(() => ({ ...localStorage }));
  // A slow phone leaves the page before it hears anything more.
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: 6 });
  platform.sandbox.signIns.end(platform.sandbox.world.users.byName('demo')!);
  await press(page, 'Submit');
  await expect(page).toHaveURL(/#\/login$/);
  // Takes away what was written since, so that the next page starts with the copy and nothing
  // else.
  await page.evaluate(() => localStorage.clear());
  const next = await page.context().newPage();
  await page.close();
  const nextApp = (await appOn(next, platform)).with(written);
  await nextApp.start();
  // The words were typed before the copy was made, so they must be found again from it alone.
  expect(await nextApp.stored(StorageKeys.leftBehind)).toContain('Steam leaks');
});
