/*
 * Plays through signing out, removing an account, quick double taps and a change of language. A
 * test plants a signed-in storage, starts the app, and often holds, drops or refuses the request
 * that signs out, to see what the app does meanwhile. What is left afterwards is read in three
 * places: the phone's storage, the calls that reached the push plugin, and the sandbox's journal
 * of requests. Where a test watches the phone's calls, `Phone.around` comes before the start, so
 * that those of the start are seen too.
 */
import type { Page } from '@playwright/test';
import { StorageKeys } from '../../src/abp/storage/storage-keys';
import { password } from '../../sandbox/data/users';
import { type App, appOn, expect, test } from './app';
import { keepOnScreen, open, passUntilShown, press, stopTime } from './pages';
import { Phone } from './phone';
import { passTime } from './troubles';

async function openMe(page: Page) {
  await page.locator('ion-tab-button').last().click();
}

/**
 * Returns as soon as Exit is tapped and doesn't wait for the outcome, so that a test can act while
 * the request is still under way.
 */
async function exit(page: Page) {
  await openMe(page);
  await page.getByRole('button', { name: 'Log Out' }).click();
  await page.getByRole('button', { name: 'Exit' }).click();
}

/** After the app has started afresh: neither the phone nor the push service knows the user any more. */
async function expectNoTraces(app: App, page: Page, phone: Phone) {
  await expect(page).toHaveURL(/#\/login$/);
  await app.settled();
  const kept = [StorageKeys.authToken, StorageKeys.encryptedAuthToken, StorageKeys.deviceFilter];
  expect(await Promise.all(kept.map(key => app.stored(key)))).toEqual([null, null, null]);
  const told = await phone.calls('JPush');
  // The list holds earlier calls too, such as those of the start, so the last one of a kind
  // decides.
  expect(told.findLast(call => call.operation === 'setBadgeNumber')?.options).toEqual({ badge: 0 });
  // Setting and deleting both end in `Alias`. An alias set after the deletion would be found here
  // and fail the test.
  expect(told.findLast(call => call.operation.endsWith('Alias'))).toEqual({
    operation: 'deleteAlias',
    options: { alias: 'user1@1', sequence: 1 },
  });
}

test('signing out holds, and a refusal says why', async ({ app, page, platform: { sandbox } }) => {
  const phone = await Phone.around(page);
  await (await app.signedIn()).with({ [StorageKeys.deviceFilter]: '{}' }).start();
  // The request is kept waiting until `answer()` is called, and is then refused with this message.
  const answer = sandbox.faults.hold({ path: 'Account/UserSignOut', status: 500, message: 'Out of order' });
  await exit(page);
  // He looks at another page while he waits.
  await page.locator('ion-tab-button').first().click();
  answer();
  const warning = page.locator('ion-alert', { hasText: 'You are still signed in' });
  await expect(warning).toContainText('Out of order');
  // A refused sign-out must leave him signed in, so the token has to be there still.
  expect(await app.stored(StorageKeys.authToken)).not.toBeNull();
  // By this the next start lets nobody in, should the phone close the app before he has read it.
  expect(await app.stored(StorageKeys.leaver)).not.toBeNull();
  // Tapped beside it, it stays.
  await page.mouse.click(5, 5);
  await warning.getByRole('button', { name: 'Stay signed in' }).click();

  // This time nothing holds or refuses the request, and he has to get out in spite of the failed
  // try before.
  await exit(page);
  await expectNoTraces(app, page, phone);
  // The start after a reload reads the storage again, so a token that had come back would show
  // here.
  await page.reload();
  await app.settled();
  await expect(page).toHaveURL(/#\/login$/);
});

test('whoever waits at the question for what is under way sees it end', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  // Held so that the order is still under way when the question comes up.
  const answer = sandbox.faults.hold({ path: 'WorkOrder/AcceptedWorkOrder' });
  await open(page, '/main/work-center/work-order/work-order-detail?workOrderId=5');
  await press(page, 'Receive');
  await open(page, '/main/sign-out');
  await press(page, 'Log Out');
  const question = page.getByRole('alertdialog');
  await expect(question).toContainText('If you exit now');
  answer();
  // The warning has to go by itself while the question stays open, hence both checks: a dialog
  // that had closed would pass the first one alone.
  await expect(question).not.toContainText('If you exit now');
  await expect(question).toBeVisible();
});

test('whoever is signed out leaves nothing, though no answer says so before another page is refused', async ({
  app,
  page,
  platform: { sandbox },
}) => {
  const phone = await Phone.around(page);
  await (await app.signedIn()).with({ [StorageKeys.deviceFilter]: '{}' }).start();
  // What `hold` gives back is dropped, so this request gets no answer for the rest of the test.
  sandbox.faults.hold({ path: 'Account/UserSignOut' });
  await exit(page);
  // The platform must have the request before another page asks for something, or that page would
  // not be refused yet.
  await expect.poll(() => sandbox.journal.requests('Account/UserSignOut')).toHaveLength(1);
  await page.locator('ion-tab-button').first().click();
  await expectNoTraces(app, page, phone);
  // He asked to be signed out, so the refusal must not be told to him as a surprise.
  await expect(page.getByText('Your session has ended')).toBeHidden();
});

test('nor does whoever closes the app before his wish has left the phone: the next start sees to it', async ({ app, page }) => {
  const phone = await Phone.around(page);
  await (await app.signedIn()).with({ [StorageKeys.deviceFilter]: '{}' }).start();
  // A handler that neither continues nor aborts leaves the request hanging in the browser. It does
  // so once, so the one that the next start sends gets through.
  await page.route('**/Account/UserSignOut', () => undefined, { times: 1 });
  // The wait is set up before the tap, as a request that had already gone by would not be noticed.
  const asked = page.waitForRequest('**/Account/UserSignOut');
  await exit(page);
  await asked;
  await page.reload();
  await expectNoTraces(app, page, phone);
  await expect(page.getByText('Your session has ended')).toBeHidden();
});

test('and whoever closes it before the phone has written that he is out', async ({ app, page, platform }) => {
  await (await app.signedIn()).start();
  // The storage as it is while he is still signed in. Planted in the next page, it stands for a
  // phone that lost the last writes.
  const written = await page.evaluate(() => ({ ...localStorage }));
  await page.route('**/Account/UserSignOut', route => route.abort());
  await exit(page);
  await page.getByRole('button', { name: 'Log out on this phone only' }).click();
  await expect(page).toHaveURL(/#\/login$/);
  // A page of the same context shares its local storage but has a session storage of its own, so
  // the app's start script plants the copy there again.
  const next = await page.context().newPage();
  await page.close();
  const nextApp = (await appOn(next, platform)).with(written);
  await nextApp.start();
  await expect(next).toHaveURL(/#\/login$/);
  expect(await nextApp.stored(StorageKeys.authToken)).toBeNull();
});

test('whoever stays for want of an answer keeps what is his when he is signed out after all', async ({ app, page }) => {
  await page.clock.install();
  const phone = await Phone.around(page);
  await (await app.signedIn()).start();
  // Set by the route's handler when the request comes, so it can be called only after `asked`.
  let arrive!: () => void;
  await page.route('**/Account/UserSignOut', route => void (arrive = () => void route.continue()));
  const asked = page.waitForRequest('**/Account/UserSignOut');
  await exit(page);
  await asked;
  // The clock is the test's own, so ten seconds pass at once and bring up the dialog about the
  // missing answer.
  await page.clock.runFor(10_000);
  const dialog = page.getByRole('alertdialog', { name: 'No answer yet' });
  await expect(dialog).toBeVisible();
  // The phone's back button closes the dialog, which counts as staying.
  await phone.tell('App', 'backButton');
  await expect(dialog).toBeHidden();
  // Only now does the request go on to the platform, which ends the session of somebody who has
  // chosen to stay.
  arrive();
  await expect(page.getByText('Your session has ended')).toBeVisible();
  // He still gets his notifications.
  expect((await phone.calls('JPush')).filter(call => call.operation === 'deleteAlias')).toEqual([]);
});

// The old alias has to go in both cases: with nobody signed in it is deleted, and with a colleague
// his own takes its place.
for (const { next, signIn, alias } of [
  { next: 'nobody', signIn: false, alias: { operation: 'deleteAlias', options: { alias: 'user1@1', sequence: 1 } } },
  { next: 'a colleague', signIn: true, alias: { operation: 'setAlias', options: { alias: 'user2@1', sequence: 1 } } },
]) {
  test(`a phone is handed on without a line, and then gets the notifications of ${next}`, async ({ app, page, platform: { sandbox } }) => {
    await page.clock.install();
    const phone = await Phone.around(page);
    await (await app.signedIn()).with({ [StorageKeys.deviceFilter]: '{}' }).start();
    // Takes in the sign-out as well as what the app asks for at its start and on its pages, so
    // that the phone is without a line altogether.
    const questions = /\/(UserConfiguration|api)\//;
    await page.route(questions, route => route.abort());
    await exit(page);
    await page.getByRole('button', { name: 'Log out on this phone only' }).click();
    await expect(page).toHaveURL(/#\/login$/);
    const kept = [StorageKeys.authToken, StorageKeys.encryptedAuthToken, StorageKeys.deviceFilter];
    expect(await Promise.all(kept.map(key => app.stored(key)))).toEqual([null, null, null]);

    await page.unroute(questions);
    // Calls up to here are left out below, so that the alias must be told once the line is back.
    const before = (await phone.calls('JPush')).length;
    if (signIn) {
      await page.getByPlaceholder('Username/Email/Phone').fill('viewer');
      await page.getByPlaceholder('Password').fill(password);
      await page.keyboard.press('Enter');
      await expect(page).toHaveURL(/device-center$/);
    }
    await passTime(page, async () => expect((await phone.calls('JPush')).slice(before)).toContainEqual(alias));
    // Twenty seconds more give a late deletion the time to come, which would take the colleague's
    // alias away again.
    await page.clock.runFor(20_000);
    expect((await phone.calls('JPush')).findLast(call => call.operation.endsWith('Alias'))).toEqual(alias);
    // Once the push service has been told, the note of the alias left behind must go, or there
    // would still be something to make up for.
    await expect.poll(() => app.stored(StorageKeys.leftAlias)).toBeNull();
    // The platform learns whose phone it is now.
    await expect.poll(() => sandbox.journal.requests('AppUserDeviceInfo/Create')).toHaveLength(signIn ? 1 : 0);
  });
}

test('an account is removed once, for the right password', async ({ app, page, platform: { sandbox } }) => {
  await page.clock.install();
  await keepOnScreen(page, 'Toast');
  const phone = await Phone.around(page);
  await (await app.signedIn()).with({ [StorageKeys.deviceFilter]: '{}' }).start();
  await openMe(page);
  await page.getByText('System').click();
  await page.getByText('Delete Account').click();
  await page.getByRole('button', { name: 'Understand the risks' }).click();
  await page.getByRole('button', { name: 'Delete Now' }).click();
  const confirm = page.getByRole('button', { name: 'Confirm Delete' });
  await page.getByPlaceholder('Please Input Password').fill('wrong');
  await confirm.click();
  await expect(page.getByText('Wrong password.')).toBeVisible();
  // The words lie over it.
  await page.getByRole('button', { name: 'Back' }).click({ trial: true });

  await page.getByPlaceholder('Please Input Password').fill(password);
  // The try with the wrong password is in the journal as well and would be counted below.
  sandbox.journal.clear();
  // The app starts afresh soon after it has said so.
  await stopTime(page);
  await confirm.dblclick();
  await passUntilShown(page, page.getByText('Your account has been removed.'));
  // With the double click this makes three taps on the button, and the journal may show one
  // request.
  await confirm.click();
  await page.clock.resume();
  await expectNoTraces(app, page, phone);
  expect(sandbox.journal.requests('UnRegisterUser')).toHaveLength(1);
});

test('the second tap of a double one is not meant for the page that has come up meanwhile', async ({ app, page }) => {
  await (await app.signedIn()).start();
  await openMe(page);
  // Measured beforehand, as the row is covered once the next page has come.
  const row = (await page.getByText('System').boundingBox())!;
  // However slow this machine is, the second one comes in time.
  await page.addStyleTag({ content: 'system-setting::after { animation-duration: 60s !important }' });
  await page.getByText('System').dispatchEvent('click');
  await expect(page.getByText('Language')).toBeVisible();
  // A raw click at the row's old place lands on whatever lies there now, as a finger's second tap
  // would.
  await page.mouse.click(row.x, row.y);
  // The address is right already, so without this pause the check would pass before a wrong tap
  // could lead anywhere.
  await page.waitForTimeout(300);
  await expect(page).toHaveURL(/system-setting$/);
});

test('nor is it meant for what a dialog has covered', async ({ app, page }) => {
  await (await app.signedIn()).start();
  await openMe(page);
  await page.getByText('Log Out').click();
  await page.getByRole('button', { name: 'Later' }).waitFor();
  await page.addStyleTag({ content: 'page-main::after { animation-duration: 60s !important }' });
  // Asked within the page, because the second tap comes sooner than a test can.
  const hit = page.getByRole('button', { name: 'Later' }).evaluate(async button => {
    const { x, y } = button.getBoundingClientRect();
    // Nine pixels in from the button's corner, so that the point lies within the button.
    const hit = () => document.elementFromPoint(x + 9, y + 9);
    const dialog = button.closest('ion-alert');
    (button as HTMLElement).click();
    // Giving way to the page on each turn lets the dialog close. The loop ends at the first moment
    // when the point meets something beneath it.
    while (dialog?.contains(hit())) await new Promise(resolve => setTimeout(resolve));
    // A cover drawn by `::after` is hit as its own element. So `page-main` means that the cover
    // caught the tap, and any other name that something within the page did.
    return hit()?.localName;
  });
  expect(await hit).toBe('page-main');
});

test('another language is there at once, on the pages beneath too, and stays', async ({ app, page }) => {
  await (await app.signedIn()).start();
  await openMe(page);
  await page.getByText('System').click();
  await page.getByText('Language').click();
  await page.getByText('简体中文').click();
  await expect(page.locator('language-setting')).toContainText('多语言');
  // The pages beneath stay in the document and have headers too, so the button is sought on the
  // one that isn't hidden.
  const back = page.locator('.ion-page:not(.ion-page-hidden) > app-page-header button');
  await back.click();
  await page.getByText('隐私协议').click();
  await expect(page.locator('page-agreement')).toContainText('本协议说明我们如何处理您的数据');
  await back.click();
  // Until the page that was left is gone, two back buttons might match.
  await expect(page.locator('page-agreement')).toHaveCount(0);
  await back.click();
  await expect(page.getByText('退出登录')).toBeVisible();
  await expect(page.locator('ion-tab-bar')).toContainText('通知中心');
  await page.reload();
  await app.settled();
  await expect(page.locator('ion-tab-bar')).toContainText('通知中心');
});
