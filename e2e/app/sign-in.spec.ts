/*
 * These browser tests follow the way into the app: domain, password, second factor, new password,
 * confirmation and sign-up, with answers that fail, come late or get lost. Most start at the login
 * page with a domain already set, send the form through signIn, and bend the replies with sandbox
 * faults or page routes. A held fault returns a function that releases the answer, so a test can
 * act while a request is open. Waiters are registered before the action that triggers them, and
 * the sandbox journal shows how many requests really arrived.
 */
import type { Page, Route } from '@playwright/test';
import { StorageKeys } from '../../src/abp/storage/storage-keys';
import { code, password } from '../../sandbox/data/users';
import en from '../../src/assets/localization/en.json' with { type: 'json' };
import { expect, test } from './app';
import { isAt, passTime, troubles } from './troubles';

const texts = en.Account;
const authenticate = 'TokenAuth/Authenticate';

/** A button of one page: for a moment the page before it is still there. */
const press = (page: Page, selector: string, name: string) => page.locator(selector).getByRole('button', { name }).click();

/**
 * Returns once the button is pressed and waits for no answer, so callers can act while the sign-in
 * is open. The password field is looked up inside page-login because placeholders match by
 * substring: "Password" would also find "Please Input Password" on another page that is still
 * there.
 */
async function signIn(page: Page, userName: string, word = password): Promise<void> {
  await page.getByPlaceholder(texts.UsernameOrEmailOrPhone).fill(userName);
  await page.locator('page-login').getByPlaceholder(texts.Password).fill(word);
  await press(page, 'page-login', texts.Login);
}

const inTheApp = /#\/main\/device-center$/;

test('from an empty phone into the app, where one still is after a restart', async ({ app, page, platform }) => {
  await app.start();
  await page.getByRole('button', { name: '"Privacy policy"' }).click();
  await expect(page.getByText('This agreement says how we handle your data').first()).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).click();
  // Without exact, the name matches as a substring in any case, so a button such as "Privacy
  // agreement" would fit too.
  await page.getByRole('button', { name: 'Agree', exact: true }).click();
  await page.getByPlaceholder('Domain').fill(platform.domain);
  await page.getByRole('button', { name: 'Next' }).click();
  await signIn(page, 'demo');
  await expect(page).toHaveURL(inTheApp);
  // This loads the page afresh and without the route in its address, so only what was stored can
  // bring the user back into the app.
  await page.goto('/');
  await expect(page).toHaveURL(inTheApp);
  // Both stores are turned into text whole, so the password would be found under any key.
  expect(await page.evaluate(() => JSON.stringify([localStorage, sessionStorage]))).not.toContain(password);
});

test('a refused domain changes nothing that is stored', async ({ app, page, platform }) => {
  // The failing configuration makes the start end on the domain page although a session is stored.
  // That leaves something in storage for the refused domains below to damage.
  platform.sandbox.faults.add({ path: 'UserConfiguration/GetAll', status: 500 });
  await (await app.signedIn()).with({ [StorageKeys.domainHistory]: JSON.stringify([platform.domain]) }).start();
  const stored = () => page.evaluate(() => JSON.stringify(localStorage));
  const before = await stored();
  const failedStart = page.locator('page-domain').getByText('Connection timeout');
  await expect(failedStart).toBeVisible();
  for (const domain of [`ghost.${platform.domain}`, 'localhost:1']) {
    await page.getByPlaceholder('Domain').fill(domain);
    await page.getByRole('button', { name: 'Next' }).click();
    await expect(page.getByText('Incorrect Domain')).toBeVisible();
    await expect(failedStart).toBeHidden();
    // The message has to be gone before the next round, or the second domain would pass on the
    // words shown for the first.
    await expect(page.getByText('Incorrect Domain')).toBeHidden();
  }
  platform.sandbox.faults.add({ path: 'Tenant/IsTenantOrHostNameValid', status: 500, message: 'Out of order' });
  await page.getByPlaceholder('Domain').fill(`acme.${platform.domain}`);
  await page.getByRole('button', { name: 'Next' }).click();
  // A refusal that brings its own words from the server appears as a dialog that must be closed by
  // hand, unlike the message above, which goes away by itself.
  await expect(page.getByRole('alertdialog', { name: 'Incorrect Domain' })).toContainText('Out of order');
  await page.getByRole('button', { name: 'Ok' }).click();
  expect(await stored()).toBe(before);

  // The domain in use is as good as before, and so is the session.
  await page.getByPlaceholder('Domain').fill(platform.domain);
  await page.getByRole('button', { name: 'Next' }).click();
  await expect(page).toHaveURL(inTheApp);
});

const appConfig = '**/appconfig.json*';

// An answer of 503 and no answer at all both count as a timeout, while a failed connection and a
// 404 both blame the domain. The last case fails just as the third does, but the check-connection
// image is out of reach too, and that turns "Incorrect Domain" into "Bad Connection".
for (const { when, meet, isAway = false, words } of [
  { when: 'is out of order', meet: (route: Route) => route.fulfill({ status: 503, body: '<html>' }), words: 'Connection timeout' },
  { when: 'is silent', meet: () => undefined, words: 'Connection timeout' },
  { when: 'does not exist', meet: (route: Route) => route.abort(), words: 'Incorrect Domain' },
  { when: 'does not know the app', meet: (route: Route) => route.fulfill({ status: 404 }), words: 'Incorrect Domain' },
  { when: 'cannot be reached, nor any other', meet: (route: Route) => route.abort(), isAway: true, words: 'Bad Connection' },
]) {
  test(`when the server behind a domain ${when}, it says "${words}"`, async ({ app, page, platform }) => {
    // The clock is replaced before the app starts, so that the app's timers run on it. The silent
    // server never answers, so only a timer can end that wait.
    await page.clock.install();
    await app.with({ [StorageKeys.privacyAgreed]: 'true' }).start();
    await page.route(appConfig, meet);
    if (isAway) await page.route('**/check-connection.svg*', route => route.abort());
    // Copied out of a browser.
    await page.getByPlaceholder('Domain').fill(` http://${platform.domain}/ `);
    const asked = page.waitForRequest(appConfig);
    await page.getByRole('button', { name: 'Next' }).click();
    // Time may move only once the request is out. Moved earlier, it would pass before the app had
    // begun to wait.
    await asked;
    await passTime(page, () => expect(page.getByText(words)).toBeVisible({ timeout: 100 }));
    // The field is left as it was, with spaces, scheme and slash around the domain. Reaching the
    // login page on the second press shows that they are stripped.
    await page.unroute(appConfig);
    await page.getByRole('button', { name: 'Next' }).click();
    await expect(page).toHaveURL(/#\/login$/);
  });
}

test('the second factor takes a code that begins with a zero, and a new sign-in knows nothing of a wrong one', async ({
  app,
  page,
  platform,
}) => {
  await app.withDomain().start();
  await signIn(page, 'code');
  await page.getByRole('button', { name: 'Get code' }).dblclick();
  await expect(page.getByText('Email：code@example.com')).toBeVisible();
  // The double click above counts as two presses, yet one code may be sent.
  expect(platform.sandbox.journal.requests('SendTwoFactorAuthCode')).toHaveLength(1);
  await page.getByPlaceholder('Verification Code').fill('999999');
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page.getByPlaceholder('Verification Code')).toBeFocused();
  await press(page, 'page-send-two-factor-code', 'Back');

  // Name and password are still in the login form, so pressing the button is enough.
  await press(page, 'page-login', texts.Login);
  await page.getByPlaceholder('Verification Code').fill(code);
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL(inTheApp);
  // Four sign-ins are expected in this order: password alone, wrong code, password alone again,
  // right code. The third must be undefined, or the wrong code would have been carried over. The
  // last is compared as text, because a code like "0123" sent as a number would arrive as 123.
  const bodies = platform.sandbox.journal.requests(authenticate).map(({ body }) => body);
  expect(bodies.map(body => (body as { twoFactorVerificationCode?: string }).twoFactorVerificationCode)).toEqual([
    undefined,
    '999999',
    undefined,
    code,
  ]);
});

test('a forgotten password is proven and replaced, with the proof in no address', async ({ app, page }) => {
  await app.withDomain().start();
  // This value is there to be cleared: after the reset the login page must show an empty password
  // field.
  await page.getByPlaceholder(texts.Password).fill('wrong');
  await page.getByRole('button', { name: 'Forgot Password' }).click();
  await page.getByPlaceholder('Please Input Username').fill('ghost');
  await expect(page.getByText('Username not exists')).toBeVisible();
  // While a check is under way, nothing can be pressed.
  const type = async (label: string, text: string, check: string) => {
    // The wait is set up before the field is filled, since the check may be answered at once. The
    // star at the end of the pattern leaves room for a query string.
    const checked = page.waitForResponse(`**/${check}*`);
    await page.getByPlaceholder(label).fill(text);
    await checked;
  };
  await type('Please Input Username', 'demo', 'CheckUserName');
  await type('Please Input Phone/Email', 'demo@example.com', 'CheckEmailPhoneExist');
  await page.getByRole('button', { name: 'Get code' }).click();
  await page.getByPlaceholder('Verification Code').fill(code);
  await page.getByRole('button', { name: 'Next' }).click();

  const passwords = page.getByPlaceholder('Please Input Password');
  await passwords.first().fill('short');
  await expect(page.getByText('Passwords must be at least 8 characters.')).toBeVisible();
  // all() takes the fields present at that moment and does not wait for more. Filling the first
  // one above has already made sure that the form is there.
  for (const field of await passwords.all()) await field.fill('NewWord#9');
  expect(page.url()).not.toContain('token');
  await page.getByRole('button', { name: 'Reset Password' }).click();
  await expect(page.getByText('Reset Password Success, please login in')).toBeVisible();
  await expect(page.locator('page-login').getByPlaceholder(texts.Password)).toHaveValue('');
  await signIn(page, 'demo', 'NewWord#9');
  await expect(page).toHaveURL(inTheApp);
});

/**
 * Fills both fields alike and presses Ok without waiting for the outcome, which differs from
 * caller to caller.
 */
async function setPassword(page: Page, word: string) {
  await page.getByPlaceholder('Enter new password').fill(word);
  await page.getByPlaceholder('ReEnter password').fill(word);
  await page.getByRole('button', { name: 'Ok' }).click();
}

test('a password that must be changed is, and the app has its live line', async ({ app, page, platform }) => {
  await app.withDomain().start();
  await signIn(page, 'reset');
  await page.getByPlaceholder('Enter new password').fill(password);
  await page.getByPlaceholder('ReEnter password').fill('typo');
  await page.keyboard.press('Enter');
  await expect(page.getByText('Inconsistent password')).toBeVisible();
  // This user signed in with the same password, so the two fields now agree but the server's rule
  // against keeping the old one applies.
  await setPassword(page, password);
  await expect(page.getByText('The new password must differ from the old one.')).toBeVisible();
  // A code that has run out is only replaced by another sign-in.
  await press(page, 'page-reset-password', 'Back');
  await press(page, 'page-login', texts.Login);
  await expect(page.getByPlaceholder('Enter new password')).toBeVisible();
  // The code for the reset works once: when only the sign-in fails, the next press must do no more than that.
  platform.sandbox.faults.add({ path: authenticate, status: 500, message: 'Out of order' });
  await setPassword(page, 'NewWord#9');
  await expect(page.getByText('Out of order')).toBeVisible();
  await page.getByRole('button', { name: 'Ok' }).click();
  await expect(page).toHaveURL(inTheApp);
  // The live line is opened in its own time after the page has changed, so the count is polled
  // instead of read once.
  await expect.poll(() => platform.sandbox.journal.requests('negotiate').length).toBeGreaterThan(0);
});

// In the first case the password is set but the sign-in after it wants a code. In the second the
// reset itself says that the user cannot log in yet. In the third the sign-in fails and the user
// leaves the page himself. All three must end at the login page with the news that the new
// password holds.
for (const { when, fault } of [
  { when: 'asks for a code', fault: { path: authenticate, result: { requiresTwoFactorVerification: true } } },
  { when: 'may not sign in yet', fault: { path: 'Account/ResetPassword', result: { canLogin: false } } },
  { when: 'goes back because the sign-in fails', fault: { path: authenticate, status: 500, message: 'Out of order' } },
]) {
  test(`whoever must set a new password and then ${when} reads that it holds`, async ({ app, page, platform }) => {
    await app.withDomain().start();
    await signIn(page, 'reset');
    await expect(page.getByPlaceholder('Enter new password')).toBeVisible();
    // The fault comes only after the first sign-in has reached the reset page. Two of the three
    // cases use the same path as that sign-in and would otherwise hit it instead.
    platform.sandbox.faults.add(fault);
    await setPassword(page, 'NewWord#9');
    // Only the third case has a message, and only there does the page stay open until Back is
    // pressed. The other two return to the login page unaided.
    if (fault.message) {
      await expect(page.getByText(fault.message)).toBeVisible();
      await press(page, 'page-reset-password', 'Back');
    }
    await expect(page.getByText('Reset Password Success, please login in')).toBeVisible();
    await expect(page.locator('page-login').getByPlaceholder(texts.Password)).toHaveValue('');
  });
}

test('an address that must be confirmed is checked, corrected and confirmed', async ({ app, page, platform }) => {
  await app.withDomain().start();
  await signIn(page, 'confirm');
  const address = page.getByPlaceholder('Please enter your email address');
  await expect(address).toHaveValue('confirm@example.com');
  await address.fill('confirm@example');
  await page.getByRole('button', { name: 'Get code' }).click();
  await expect(page.getByText('Invalid mailbox .')).toBeVisible();
  await address.fill('new@example.com');
  await page.getByRole('button', { name: 'Get code' }).click();
  // Not every server refuses a wrong code.
  platform.sandbox.faults.add({ path: authenticate, result: { requiresTwoFactorConfirmation: true, emailAddress: 'new@example.com' } });
  await page.getByPlaceholder('Verification Code').fill('999999');
  await page.keyboard.press('Enter');
  // The reply is no error but asks for the confirmation once more. After a code has been sent,
  // that has to be read as a wrong code.
  await expect(page.getByText(texts.CodeError)).toBeVisible();
  await page.getByRole('button', { name: 'Ok' }).click();
  await page.getByPlaceholder('Verification Code').fill(code);
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL(inTheApp);
});

test('a new user signs up, then signs in', async ({ app, page }) => {
  await app.withDomain().start();
  await page.getByRole('button', { name: 'Sign Up' }).click();
  await page.getByPlaceholder('Please Input Organization').fill('Acme');
  await page.getByPlaceholder('Please Input Username').fill('new_user');
  await page.getByPlaceholder('Please Input Name').fill('New User');
  await page.getByPlaceholder('Please Input Phone/Email').fill('new@example.com');
  await page.getByRole('button', { name: 'Get code' }).click();
  await page.getByPlaceholder('Verification Code').fill(code);
  await page.getByPlaceholder('Please Input Password').fill('NewWord#9');
  await page.getByRole('button', { name: 'Privacy agreement' }).click();
  await page.getByRole('button', { name: 'Close' }).click();
  await page.getByRole('checkbox').check();
  await press(page, 'page-sign-up', 'Sign Up');
  await expect(page.getByText('Username can only contain letters and numbers')).toBeVisible();
  // The underscore in new_user was refused only on submit. Just the name is typed again, so the
  // form must have kept everything else, the code included.
  await page.getByPlaceholder('Please Input Username').fill('newUser');
  await press(page, 'page-sign-up', 'Sign Up');
  await expect(page.getByText('Submit Success')).toBeVisible();
  await press(page, 'page-commit-sign-up', 'Back');
  await signIn(page, 'newUser', 'NewWord#9');
  await expect(page).toHaveURL(inTheApp);
});

// The empty fault stands for the sandbox's own refusal of a wrong password, so none is added for
// it. The 502 carries HTML, which holds no message to show, and gets the general words. The last
// body stops in the middle of its JSON and is treated like an answer that never came.
for (const { when, fault, words } of [
  { when: 'refuses', fault: {}, words: 'Invalid user name or password' },
  { when: 'fails without words', fault: { status: 502, body: '<html>' }, words: 'An unexpected server error occurred.' },
  { when: 'breaks off', fault: { body: '{"__abp":true,"succ' }, words: 'Connection timeout, please try again' },
]) {
  test(`when the server ${when}, the user reads why and need not type again`, async ({ app, page, platform }) => {
    await app.withDomain().start();
    if (Object.keys(fault).length) platform.sandbox.faults.add({ path: authenticate, ...fault });
    await signIn(page, 'demo', 'wrong');
    await expect(page.getByText(words)).toBeVisible();
    await expect(page.getByPlaceholder(texts.UsernameOrEmailOrPhone)).toHaveValue('demo');
    await expect(page.getByPlaceholder(texts.Password)).toHaveValue('wrong');
  });
}

for (const userName of ['demo', 'code']) {
  for (const { when, make } of troubles) {
    test(`a good password of ${userName} leads into the app when ${when}`, async ({ app, page, platform }) => {
      await page.clock.install();
      await app.withDomain().start();
      // The trouble starts after the app is up and before the form is sent, so it strikes the
      // sign-in and not the start.
      await make(page, platform.sandbox);
      await signIn(page, userName);
      if (userName === 'code') {
        await passTime(page, isAt(page, /send-code/));
        await page.getByPlaceholder('Verification Code').fill(code);
        await page.keyboard.press('Enter');
      }
      await passTime(page, isAt(page, inTheApp));
      // User demo needs one request, and user code needs two: the password, then the password with
      // the code. A higher count would mean that the trouble made the app sign in twice.
      expect(platform.sandbox.journal.requests(authenticate)).toHaveLength(userName === 'code' ? 2 : 1);
    });
  }
}

test('however often one presses, one sign-in is sent', async ({ app, page, platform }) => {
  await app.withDomain().start();
  const answer = platform.sandbox.faults.hold({ path: authenticate });
  await signIn(page, 'demo');
  await page.getByPlaceholder(texts.Password).press('Enter');
  await page.locator('page-login').getByRole('button', { name: texts.Login }).dblclick();
  answer();
  await expect(page).toHaveURL(inTheApp);
  // The button was pressed once by signIn, then came Enter and a double click, all while the first
  // answer was held. One request may come of these four attempts.
  expect(platform.sandbox.journal.requests(authenticate)).toHaveLength(1);
  expect(await app.stored(StorageKeys.authToken)).not.toBeNull();
});

// For demo the answer to the sign-in itself is lost. For reset it is a later question, the one for
// the password rules, so the retry has to work from that point as well.
for (const { userName, question, next } of [
  { userName: 'demo', question: authenticate, next: 'Device Center' },
  { userName: 'reset', question: 'Profile/GetPasswordComplexitySetting', next: 'Reset Password' },
]) {
  test(`a sign-in of ${userName} whose answer is lost can be tried again`, async ({ app, page }) => {
    await page.clock.install();
    await app.withDomain().start();
    // A handler that does nothing leaves the request open for good. With times set to 1, the
    // second attempt passes through to the sandbox.
    await page.route(`**/${question}`, () => undefined, { times: 1 });
    const asked = page.waitForRequest(`**/${question}`);
    await signIn(page, userName);
    await asked;
    await page.clock.runFor(30_000);
    await expect(page.getByText('Connection timeout, please try again')).toBeVisible();
    await press(page, 'page-login', texts.Login);
    await expect(page.locator('ion-title', { hasText: next })).toBeVisible();
  });
}

// Sign-up opens without changing the address, so its case expects the login address just like
// typing on does. Only the forgotten password has an address of its own. The const assertion keeps
// each row a tuple, so act and path have their own types.
for (const [does, act, path] of [
  ['types on', (page: Page) => page.getByPlaceholder(texts.Password).pressSequentially('x'), /#\/login$/],
  ['goes to sign up', (page: Page) => page.getByRole('button', { name: texts.SignUp }).click(), /#\/login$/],
  ['has forgotten the password', (page: Page) => page.getByRole('button', { name: texts.ForgetPassword }).click(), /forget-password$/],
] as const) {
  test(`whoever ${does} after the press is left alone, free to sign in anew, and not signed in`, async ({ app, page, platform }) => {
    await app.withDomain().start();
    // The held request comes after the password was accepted. The token is therefore already
    // stored when the user turns to something else, and the app has to take it out again.
    const answer = platform.sandbox.faults.hold({ path: 'UserConfiguration/GetAll' });
    const asked = page.waitForRequest(/UserConfiguration/);
    await signIn(page, 'demo');
    await asked;
    expect(await app.stored(StorageKeys.authToken)).not.toBeNull();
    await act(page);
    // The form must be free before the answer is released, which shows that the user's own action
    // ended the sign-in and not the late reply.
    await expect(page.locator('page-login [type=submit]')).toHaveAttribute('aria-busy', 'false');
    answer();
    // Nothing is expected to happen, so there is no event to wait for. The pause gives the late
    // answer time to do harm, if it can.
    await page.waitForTimeout(500);
    await expect(page).toHaveURL(path);
    expect(await app.stored(StorageKeys.authToken)).toBeNull();
  });
}

test('Enter after the name, which sends it alone, does not hold up the whole sign-in', async ({ app, page, platform }) => {
  await app.withDomain().start();
  // The release function is dropped on purpose: the first sign-in, sent with a name and no
  // password, stays unanswered to the end. The second must go out regardless of it.
  platform.sandbox.faults.hold({ path: authenticate });
  await page.getByPlaceholder(texts.UsernameOrEmailOrPhone).fill('demo');
  const sent = page.waitForRequest(`**/${authenticate}`);
  await page.keyboard.press('Enter');
  await sent;
  // The keys go to whichever field has the focus, so this works only if the first Enter has moved
  // it to the password.
  await page.keyboard.type(password);
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL(inTheApp);
});

test('a token that names nobody leads back to the password, with words', async ({ app, page, platform }) => {
  await app.withDomain().start();
  await signIn(page, 'code');
  await page.getByPlaceholder('Verification Code').fill(code);
  // The reply has a tenant but no user. It is added after the password step, so it meets the
  // session question that follows the code.
  platform.sandbox.faults.add({ path: 'Session/GetCurrentLoginInformations', result: { tenant: { id: 1 } } });
  await page.keyboard.press('Enter');
  await expect(page.getByText('An unexpected server error occurred.')).toBeVisible();
  await expect(page).toHaveURL(/#\/login$/);
  expect(await app.stored(StorageKeys.authToken)).toBeNull();
});

test('a domain without a tenant can be named once more, which begins a start', async ({ app, page, platform }) => {
  await app.withDomain().start();
  // Here the tenant is missing, and that leads to the domain page instead of back to the password.
  platform.sandbox.faults.add({ path: 'Session/GetCurrentLoginInformations', result: { tenant: null } });
  await signIn(page, 'demo');
  await expect(page.locator('page-domain').getByText('Incorrect Domain')).toBeVisible();
  await page.getByPlaceholder('Domain').fill(platform.domain);
  await page.getByRole('button', { name: 'Next' }).click();
  await expect(page).toHaveURL(/#\/login$/);
});

test('who goes back before the answer comes stays there', async ({ app, page, platform }) => {
  await app.withDomain().start();
  await signIn(page, 'code');
  await page.getByPlaceholder('Verification Code').fill(code);
  const answer = platform.sandbox.faults.hold({ path: authenticate });
  const answered = page.waitForResponse(reply => reply.url().endsWith(authenticate));
  await page.keyboard.press('Enter');
  await press(page, 'page-send-two-factor-code', 'Back');
  // The answer may be released only when the code page is really gone. Otherwise it could still
  // reach a page that is waiting for it.
  await expect(page.locator('page-send-two-factor-code')).toHaveCount(0);
  answer();
  await answered;
  // The wrong password shows that the form works again and is sure to bring no token. A token
  // found below could only come from the late answer.
  await signIn(page, 'code', 'wrong');
  await expect(page.getByText('Invalid user name or password')).toBeVisible();
  expect(await app.stored(StorageKeys.authToken)).toBeNull();
});

/**
 * Fills the fields by position, so the six texts must stand in the order of the inputs on the
 * page. The checkbox is left out of the count because it cannot be filled with text. No code is
 * requested first: the fixed one is accepted without that.
 */
async function fillSignUp(page: Page) {
  await page.getByRole('button', { name: 'Sign Up' }).click();
  const fields = page.locator('page-sign-up input:not([type=checkbox])');
  for (const [index, text] of ['Acme', 'newUser', 'New User', 'new@example.com', code, 'NewWord#9'].entries()) {
    await fields.nth(index).fill(text);
  }
  await page.getByRole('checkbox').check();
}

test('a sign-up that is answered after half a minute has succeeded', async ({ app, page }) => {
  await page.clock.install();
  const held: Route[] = [];
  // Each request is kept in the list and neither answered nor passed on until the test continues
  // it. The void operator discards the new length that push returns.
  await page.route('**/RegisterUser', route => void held.push(route));
  await app.withDomain().start();
  await fillSignUp(page);
  await press(page, 'page-sign-up', 'Sign Up');
  await expect.poll(() => held.length).toBe(1);
  await page.clock.runFor(31_000);
  await expect(page.getByText('It may have been carried out all the same')).toBeVisible();
  // The first request is still open, so this press must not send a second one. The length of one
  // at the end checks that.
  await page.locator('page-sign-up [type=submit]').click();
  await held[0].continue();
  await expect(page.getByText('Submit Success')).toBeVisible();
  expect(held).toHaveLength(1);
});

test('a code that was sent after half a minute can be typed', async ({ app, page }) => {
  await page.clock.install();
  const held: Route[] = [];
  await page.route('**/SendEmailVerificationCode', route => void held.push(route));
  await app.withDomain().start();
  await fillSignUp(page);
  await press(page, 'page-sign-up', 'Get code');
  await expect.poll(() => held.length).toBe(1);
  await page.clock.runFor(31_000);
  await expect(page.getByText('It may have been carried out all the same')).toBeVisible();
  // The request reaches the server only now, after the app has already warned. Its answer must
  // still count, with both the message and the focus on the code field.
  await held[0].continue();
  await expect(page.getByText('We have sent security code')).toBeVisible();
  await expect(page.getByPlaceholder('Verification Code')).toBeFocused();
});

test('who signs in while his sign-up for somebody else is still under way is not taken out of the app', async ({ app, page, platform }) => {
  await app.withDomain().start();
  await fillSignUp(page);
  const answer = platform.sandbox.faults.hold({ path: 'UserRegistration/RegisterUser' });
  const answered = page.waitForResponse(/RegisterUser/);
  await press(page, 'page-sign-up', 'Sign Up');
  await press(page, 'page-sign-up', 'Back');
  await signIn(page, 'demo');
  await expect(page).toHaveURL(inTheApp);
  answer();
  await answered;
  // The late success could still open the page that follows a sign-up. The pause lets that show
  // before the address is checked a second time.
  await page.waitForTimeout(300);
  await expect(page).toHaveURL(inTheApp);
});

test('a reload between password and code begins again at the password', async ({ app, page }) => {
  await app.withDomain().start();
  await signIn(page, 'code');
  await expect(page).toHaveURL(/send-code/);
  // The reload keeps the address of the code page but loses what was in memory, so the app cannot
  // simply go on from there.
  await page.reload();
  await expect(page).toHaveURL(/#\/login$/);
  await expect(page.getByPlaceholder(texts.Password)).toBeVisible();
});

test('an Enter that takes over what was spelled neither sends a form nor searches, also on Safari', async ({
  app,
  page,
  platform: { sandbox },
}) => {
  // The events are built by hand because a real key press carries neither mark. Each goes to the
  // focused field and bubbles, so handlers on the elements around it see it as well.
  const takeOver = async () => {
    // Safari tells only by the code that an input method has used the key.
    for (const hint of [{ isComposing: true }, { keyCode: 229 }])
      await page.locator(':focus').dispatchEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true, ...hint });
  };
  const asked = (path: string) => sandbox.journal.requests(path).length;
  await app.withDomain().start();
  await page.getByPlaceholder('Username/Email/Phone').fill('demo');
  await page.getByPlaceholder('Password').fill(password);
  await takeOver();
  expect(asked('Authenticate')).toBe(0);
  // The plain Enter shows that the key does work here, so the zero above is not due to a form that
  // ignores it.
  await page.keyboard.press('Enter');
  await expect(page.locator('device-row').first()).toBeVisible();
  // The list has already loaded its devices, so the count is compared with this value and not with
  // zero.
  const before = asked('GetDevices');
  await page.locator('ion-searchbar input').fill('水泵');
  await takeOver();
  expect(asked('GetDevices')).toBe(before);
  await page.keyboard.press('Enter');
  await expect(page.locator('device-row').first()).toContainText('水泵');
});
