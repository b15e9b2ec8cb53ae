/*
 * Opens the app in a browser and checks where a start ends: at the domain form, at the login form
 * or on a signed-in page. Each test first seeds the phone's storage through the app fixture and
 * bends the server's answers with sandbox faults or browser routes, and only then opens the app,
 * because the start sends its requests at once. It then reads the address, the words on the page
 * and the tokens left in storage. Where the app has to wait or try again, the page's clock is
 * installed before the start and moved on by the test.
 */
import type { Route } from '@playwright/test';
import { readFileSync } from 'node:fs';
import { SourceMap } from 'node:module';
import { join } from 'node:path';
import { folderOf } from '../../scripts/built';
import { StorageKeys } from '../../src/abp/storage/storage-keys';
import en from '../../src/assets/localization/en.json' with { type: 'json' };
import { expect, test } from './app';
import { isAt, passTime, slowLine, troubles } from './troubles';

const texts = en.Account;
/**
 * These serve as a fault's path and, for the session, also as the end of a URL glob, so they are
 * written without a leading slash.
 */
const session = 'Session/GetCurrentLoginInformations';
const configuration = 'UserConfiguration/GetAll';

test('an empty phone asks for the domain and forgets an old token', async ({ app, page }) => {
  // The tokens are stored without withDomain(), so the phone holds a sign-in but no domain that it
  // could belong to.
  await app.with({ [StorageKeys.authToken]: 'old', [StorageKeys.encryptedAuthToken]: 'old' }).start();
  await expect(page).toHaveURL(/#\/domain$/);
  expect([await app.stored(StorageKeys.authToken), await app.stored(StorageKeys.encryptedAuthToken)]).toEqual([null, null]);
});

test('an empty phone whose first question is lost says so and asks again', async ({ app, page }) => {
  // The clock has to be in place before the page loads. Timers that the app had set on the real
  // clock would not be moved by runFor().
  await page.clock.install();
  // A handler that neither continues nor answers leaves the request hanging. It does so once, so
  // the app's second request gets through and the message can go away again.
  await page.route('**/appconfig.json*', () => undefined, { times: 1 });
  const asked = page.waitForRequest('**/appconfig.json*');
  await app.open();
  await asked;
  // The request must be out before time is moved. Otherwise the fifteen seconds could pass before
  // the app has begun to wait for an answer.
  await page.clock.runFor(15_000);
  await expect(page.getByText('Bad Connection')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Agree', exact: true })).toBeVisible();
  await expect(page.getByText('Bad Connection')).toBeHidden();
});

test('of two links one above the other, each opens its own agreement', async ({ app, page }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await app.start();
  // The style goes in after the start, since a load of the document would throw it away. The odd
  // size on a narrow screen brings the links close together, where a tap could land on the
  // neighbour.
  await page.addStyleTag({ content: 'html { font-size: 18.5px !important; }' });
  for (const name of ['Privacy policy', 'User agreement']) {
    // The link's name includes the quotation marks and the dialog's does not. If the tap hit the
    // other link, the dialog would carry the other name and the next check would fail.
    await page.getByRole('button', { name: `"${name}"` }).click();
    await expect(page.getByRole('alertdialog', { name })).toBeVisible();
    await page.getByRole('button', { name: 'Back' }).click();
  }
});

test('an agreement that comes only once the user has agreed leaves him to his typing', async ({ app, page }) => {
  // The route's handler sets this when the request comes, hence the exclamation mark. Until it is
  // called, the text of the agreement stays on its way.
  let answer!: () => void;
  await page.route('**/GetPrivacyContent*', route => void (answer = () => void route.continue()));
  await app.start();
  const asked = page.waitForRequest(/GetPrivacyContent/);
  await page.getByRole('button', { name: '"Privacy policy"' }).click();
  await asked;
  await page.getByRole('button', { name: 'Agree', exact: true }).click();
  await page.getByPlaceholder('Domain').fill('acme');
  const answered = page.waitForResponse(/GetPrivacyContent/);
  answer();
  await answered;
  // The check for no dialog would pass at once, before a late one had time to open. So the page
  // gets a moment of real time after the answer.
  await page.waitForTimeout(300);
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
});

test('a stack from the app as it ships leads back to the sources', async ({ app, page }) => {
  // Needs the map files that lie in a folder named maps beside the built app's own, so it runs
  // only when BUILT is set.
  test.skip(!process.env.BUILT, 'What `npm start` serves has maps of its own.');
  // An init script runs before the page's own scripts, so the app's very first read of the storage
  // throws already.
  await page.addInitScript(() => {
    Storage.prototype.getItem = () => {
      throw new Error('The storage is broken.');
    };
  });
  const failed = page.waitForEvent('console', message => message.text().includes('is broken'));
  await app.open();
  const [, file, line, column] = /([\w-]+\.js):(\d+):(\d+)/.exec((await failed).text())!;
  const map = new SourceMap(JSON.parse(readFileSync(join(folderOf('app'), '../maps', `${file}.map`), 'utf8')));
  // findOrigin() counts lines and columns from 1, as a stack does, so the numbers go in unchanged.
  // findEntry() would want them counted from 0.
  const origin = map.findOrigin(Number(line), Number(column));
  expect(origin).toMatchObject({ fileName: expect.stringMatching(/^src\/abp\/storage/) });
});

test('without a valid token it asks who you are', async ({ app, page }) => {
  await app
    .withDomain()
    .with({ [StorageKeys.authToken]: 'stale' })
    .start();
  await expect(page).toHaveURL(/#\/login$/);
  expect(await app.stored(StorageKeys.authToken)).toBeNull();
});

// Each pair holds the last view stored and the address expected. An empty view and one that no
// longer exists both end at the device center, while the map is opened again as stored.
for (const [view, path] of [
  ['', '/main/device-center'],
  ['/main/device-center/map', '/main/device-center/map'],
  ['/main/gone', '/main/device-center'],
]) {
  test(`a signed-in user who last saw ${view || 'nothing'} sees ${path}`, async ({ app, page, platform }) => {
    // The dictionary is answered with an error here, so the start has to reach the view without
    // it.
    platform.sandbox.faults.add({ path: 'DataDictionary/GetDictionaryCodeObject', status: 500 });
    await (await app.signedIn()).with({ [StorageKeys.lastView]: view }).start();
    // The dollar sign matters: without it, /main/device-center would also match
    // /main/device-center/map, and the first and last cases could pass on the wrong page.
    await expect(page).toHaveURL(new RegExp(`#${path}$`));
    // Local addresses name no tenant, so the requests do.
    expect(await app.stored(StorageKeys.tenantId)).toBe('1');
  });
}

// The words fall back to the timeout text. Only the answer without a tenant is told differently,
// since there the platform did reply but knows no such domain.
for (const { when, fault, words = 'Connection timeout, please try again' } of [
  { when: 'the platform fails', fault: { path: configuration, status: 500 } },
  { when: 'the platform is too slow', fault: { path: configuration, delay: 60_000 } },
  { when: 'the platform says nothing', fault: { path: configuration, result: null } },
  { when: 'the session cannot be had', fault: { path: session, status: 500 } },
  { when: 'there is no tenant', fault: { path: session, result: { tenant: null } }, words: 'Incorrect Domain' },
]) {
  test(`when ${when}, it asks for the domain, says why, keeps the token and goes on trying`, async ({ app, page, platform }) => {
    await page.clock.install();
    // One failure would be over at the next attempt. A hundred outlast the tries made while time
    // is moved on, until clear() ends them.
    platform.sandbox.faults.add({ ...fault, times: 100 });
    await (await app.signedIn()).open();
    await passTime(page, isAt(page, /#\/domain$/));
    await expect(page.locator('page-domain').getByText(words)).toBeVisible();
    // The token has to outlast the failures, because the way to the device center below asks for
    // no new sign-in.
    expect(await app.stored(StorageKeys.authToken)).not.toBeNull();
    platform.sandbox.faults.clear();
    await passTime(page, isAt(page, /device-center$/));
  });
}

for (const { when, make } of troubles) {
  test(`a signed-in user comes in when ${when}`, async ({ app, page, platform }) => {
    await page.clock.install();
    // The trouble is set up before the app opens, so that it already meets the first requests.
    await make(page, platform.sandbox);
    await (await app.signedIn()).open();
    await passTime(page, isAt(page, /device-center$/));
  });
}

// What becomes of the domain's configuration: it is passed on, answered with 404, or left hanging
// by a handler that does nothing.
for (const { own, meet } of [
  { own: 'is there', meet: (route: Route) => route.continue() },
  { own: 'cannot be had', meet: (route: Route) => route.fulfill({ status: 404 }) },
  { own: 'never comes', meet: () => undefined },
]) {
  test(`on a slow line, whoever names his domain once more comes in by the start under way, though its configuration ${own}`, async ({
    app,
    page,
    platform,
  }) => {
    await page.clock.install();
    await slowLine.make(page, platform.sandbox);
    // Playwright asks the route registered last first. This one therefore decides about the
    // configuration even if the slow line has set a route that matches it too.
    await page.route('**/appconfig.json*', meet);
    await (await app.signedIn()).open();
    await passTime(page, isAt(page, /#\/domain$/));
    // A reload would give the page a new window without this mark. Finding it at the end proves
    // that the start already under way has led in.
    await page.evaluate(() => Object.assign(window, { isSameRun: true }));
    await page.getByPlaceholder('Domain').fill(platform.domain);
    // Two quick taps must do no more than one: the field is emptied, the form says that it is
    // still trying, and the domain is not called wrong.
    await page.getByRole('button', { name: 'Next' }).dblclick();
    await expect(page.getByPlaceholder('Domain')).toHaveValue('');
    await expect(page.locator('page-domain').getByText('No answer yet, still trying')).toBeVisible();
    await expect(page.getByText('Incorrect Domain')).toBeHidden();
    await passTime(page, isAt(page, /device-center$/));
    expect(await page.evaluate(() => 'isSameRun' in window)).toBe(true);
  });
}

test('a domain that is named once more is followed to where its platform has moved', async ({ app, page, platform }) => {
  // The stored address is replaced after signedIn(), so the phone keeps its valid token but looks
  // for the platform in the wrong place. Naming the domain has to correct that without a new
  // sign-in.
  await (await app.signedIn()).with({ [StorageKeys.serviceUrl]: 'http://localhost:1' }).start();
  await page.getByPlaceholder('Domain').fill(platform.domain);
  await page.getByRole('button', { name: 'Next' }).click();
  await expect(page).toHaveURL(/device-center$/);
});

test('who is not signed in stays at the form for it when the start fails, which moves nothing there', async ({ app, page, platform }) => {
  await page.clock.install();
  // hold() keeps the answer back until the function it returns is called. That leaves time to
  // measure the form before the failure arrives.
  const fail = platform.sandbox.faults.hold({ path: configuration, status: 500 });
  await app.withDomain().open();
  const name = page.getByPlaceholder(texts.UsernameOrEmailOrPhone);
  const place = await name.boundingBox();
  fail();
  const words = page.getByText('Connection timeout, please try again');
  await expect(words).toBeVisible();
  await expect(page).toHaveURL(/#\/login$/);
  // The same box before and after means that the message took no room from the form, so nothing
  // shifts under a finger about to tap.
  expect(await name.boundingBox()).toEqual(place);

  const answer = platform.sandbox.faults.hold({ path: 'TokenAuth/Authenticate' });
  await name.fill('demo');
  await page.getByPlaceholder(texts.Password).fill('Sandbox#1');
  await page.keyboard.press('Enter');
  await expect(words).toBeHidden();
  // Four seconds on the page's clock are enough for the button to change its words. The sign-in
  // itself is still held and goes through after answer().
  await page.clock.runFor(4000);
  await expect(page.getByRole('button', { name: 'No answer yet, still trying' })).toBeVisible();
  answer();
  await expect(page).toHaveURL(/device-center$/);
});

test('without a connection it says so in the language of the phone, and once there is one it leads on whoever is not typing', async ({
  app,
  page,
}) => {
  await page.clock.install();
  const outside = /check-connection|UserConfiguration/;
  await page.route(outside, route => route.abort());
  await (await app.signedIn()).with({ [StorageKeys.language]: 'zh' }).start();
  await expect(page).toHaveURL(/#\/domain$/);
  await expect(page.locator('page-domain').getByText('网络异常')).toBeVisible();
  await page.getByPlaceholder('域名').fill('acme');
  await page.unroute(outside);
  // Two kinds of time are needed: the page's clock sets off the app's next attempts, and the half
  // second of real time below lets their answers arrive.
  await page.clock.runFor(20_000);
  await page.waitForTimeout(500);
  await expect(page).toHaveURL(/#\/domain$/);
  // The typed text is what kept the user on the form. Once the field is empty, the app may lead on
  // to the device center.
  await page.getByPlaceholder('域名').fill('');
  await passTime(page, isAt(page, /device-center$/));
});

test('a start that fails leaves alone whoever signs in meanwhile', async ({ app, page, platform }) => {
  const answer = platform.sandbox.faults.hold({ path: configuration, status: 500 });
  await app.withDomain().open();
  await page.getByPlaceholder(texts.UsernameOrEmailOrPhone).fill('demo');
  answer();
  await app.settled();
  // A reload or a change of page would have emptied the field, so the name still standing there
  // shows that the failure disturbed nothing.
  await expect(page.getByPlaceholder(texts.UsernameOrEmailOrPhone)).toHaveValue('demo');
});

test('a token that is refused for good leads to sign-in, not to reloads without end', async ({ app, page, platform }) => {
  // Refused twice, so asking once more does not help and the app has to give up the token.
  platform.sandbox.faults.add({ path: session, status: 401, times: 2 });
  await (await app.signedIn()).open();
  await expect(page).toHaveURL(/#\/login$/);
  // The page can't be asked while it reloads.
  await expect.poll(() => app.stored(StorageKeys.authToken).catch(() => 'reloading')).toBeNull();
  await app.settled();
  // The first check could have caught a passing moment between two loads. The address is looked at
  // again when the app has come to rest.
  await expect(page).toHaveURL(/#\/login$/);
  await expect(page.getByText('Your session has ended')).toBeVisible();
});

test('a token that even the first question is refused for leads to sign-in, too', async ({ app, page, platform }) => {
  platform.sandbox.faults.add({ path: configuration, status: 401 });
  await (await app.signedIn()).start();
  await expect(page).toHaveURL(/#\/login$/);
  await expect(page.getByText('Your session has ended')).toBeVisible();
});

test('who waits in vain for his session can sign in anew', async ({ app, page, platform: { sandbox } }) => {
  await page.clock.install();
  // Only the first request for the session hangs. The one that follows the new sign-in is
  // answered, or the test could not reach the device center.
  await page.route(`**/${session}`, () => undefined, { times: 1 });
  const isAsked = page.waitForRequest(`**/${session}`);
  await (await app.signedIn()).open();
  await isAsked;
  const name = page.getByPlaceholder(texts.UsernameOrEmailOrPhone);
  await expect(name).toBeHidden();
  await page.clock.runFor(10_000);
  await page.getByRole('button', { name: texts.SignUp }).click();
  // Both agreements are opened on the way, as their requests are among those whose headers are
  // checked at the end.
  for (const agreement of ['Privacy agreement', 'User agreement']) {
    await page.getByRole('button', { name: agreement }).click();
    await page.getByRole('button', { name: 'Close' }).click();
    await expect(page.locator('app-agreement-modal')).toHaveCount(0);
  }
  await page.locator('page-sign-up').getByRole('button', { name: 'Back' }).click();
  await name.fill('demo');
  await page.locator('page-login').getByPlaceholder(texts.Password).fill('Sandbox#1');
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL(/#\/main\/device-center$/);
  // The token that the phone still held may have been somebody else's.
  const asked = ['GetPrivacyContent', 'GetUserAgreementContent', 'Authenticate'].flatMap(name => sandbox.journal.requests(name));
  // The list pins the number as well as the headers: exactly three requests, none of which carries
  // a token.
  expect(asked.map(({ headers }) => headers.authorization)).toEqual([undefined, undefined, undefined]);
});

test('a sign-in while the start still waits for a slow server is not undone by its late answer', async ({ app, page, platform }) => {
  // Held without a status, so answer() lets the platform's ordinary reply through, only late.
  const answer = platform.sandbox.faults.hold({ path: session });
  await app.withDomain().open();
  await page.getByLabel(texts.UsernameOrEmailOrPhone).fill('demo');
  await page.getByLabel(texts.Password, { exact: true }).first().fill('Sandbox#1');
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL(/#\/main\/device-center$/);
  // The start's own session, without a user.
  answer();
  // The address is right already, so the late answer needs some real time in which it could do
  // harm before the address is checked again.
  await page.waitForTimeout(500);
  await expect(page).toHaveURL(/#\/main\/device-center$/);
  expect(await app.stored(StorageKeys.authToken)).not.toBeNull();
});

test('a sign-in does not wait behind a start that hangs', async ({ app, page, platform }) => {
  // The function that would release the answer is not kept. The sign-in has to come through while
  // the start's request stays open.
  platform.sandbox.faults.hold({ path: session });
  await app.withDomain().open();
  await page.getByPlaceholder(texts.UsernameOrEmailOrPhone).fill('demo');
  await page.getByPlaceholder(texts.Password).fill('Sandbox#1');
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL(/#\/main\/device-center$/);
});

test('whoever changes the domain while the start still waits is left alone, and needs no other host for it', async ({
  app,
  page,
  platform,
}) => {
  const answer = platform.sandbox.faults.hold({ path: session });
  // The configuration answers with errors throughout, so neither opening the domain form nor
  // typing into it may depend on it.
  platform.sandbox.faults.add({ path: 'assets/appconfig.json', status: 500, times: 100 });
  await app.withDomain().open();
  await page.getByText('Change Domain').click();
  await page.getByPlaceholder('Domain').fill('acme');
  answer();
  await page.waitForTimeout(500);
  await expect(page).toHaveURL(/#\/domain$/);
  await expect(page.getByPlaceholder('Domain')).toHaveValue('acme');
});
