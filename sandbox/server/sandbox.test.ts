/*
 * Tests the sandbox from outside, over HTTP, against one instance that all tests of the file
 * share. It holds 60 devices without drift, so that counts can be exact. The reset after each test
 * brings a new world and clears faults and journal, but sign-ins survive it, so each test signs in
 * for itself where it needs a token.
 */
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { code } from '../data/users';
import { startSandbox } from './sandbox';
import { controlOf, signIn } from './testing';

let platform: Awaited<ReturnType<typeof startSandbox>>;
let control: ReturnType<typeof controlOf>;

beforeAll(async () => {
  platform = await startSandbox({ devices: 60, drift: false });
  control = controlOf(platform.platformUrl);
});
afterEach(() => control('reset'));
afterAll(() => platform.stop());

/**
 * A body makes the request a POST, and without one it is a GET. The answer is always parsed as
 * JSON, so a body that is none, or that breaks off, rejects here instead of giving a result.
 */
async function ask(operation: string, { token, body }: { token?: string; body?: object } = {}) {
  const answer = await fetch(`${platform.platformUrl}/api/services/mobile/${operation}`, {
    method: body ? 'POST' : 'GET',
    headers: { ...(token && { Authorization: `Bearer ${token}` }), 'Content-Type': 'application/json' },
    body: body && JSON.stringify(body),
  });
  const { success, result, error } = await answer.json();
  return { status: answer.status, success, result, error };
}

test('only sign-in and start answer strangers, and a stale token counts as none', async () => {
  // An unknown token finds no user. The open operation still answers, with the tenant alone being
  // checked, while the next one needs a user and gives a 401.
  expect(await ask('Session/GetCurrentLoginInformations', { token: 'stale' })).toMatchObject({
    status: 200,
    result: { tenant: { id: 1 } },
  });
  expect(await ask('Device/GetDevices', { token: 'stale' })).toMatchObject({ status: 401, success: false });
  const { accessToken: token } = await signIn(platform.platformUrl, 'viewer');
  expect(await ask('Session/GetCurrentLoginInformations', { token })).toMatchObject({ result: { user: { userName: 'viewer' } } });
  // The empty object is there to make this a POST. Afterwards the very token that worked above has
  // to count as none.
  await ask('Account/UserSignOut', { token, body: {} });
  expect(await ask('Device/GetDevices', { token })).toMatchObject({ status: 401 });
});

test('each gated account gets in by its own road', async () => {
  // `more` is spread last, so it can add fields and also replace the password, as the end of this
  // test does.
  const attempt = (userName: string, more = {}) =>
    ask('TokenAuth/Authenticate', { body: { userNameOrEmailAddressOrPhoneNumber: userName, password: 'Sandbox#1', ...more } });

  // The refused sign-in shows as 500, which is also what `refuse` sends when a refusal names no
  // status.
  expect(await attempt('code', { twoFactorVerificationCode: '12345' })).toMatchObject({ status: 500 });
  expect(await attempt('code', { twoFactorVerificationCode: code })).toMatchObject({
    result: { userId: 5, accessToken: expect.any(String) },
  });

  expect(await attempt('confirm')).toMatchObject({ result: { requiresTwoFactorConfirmation: true, emailAddress: 'confirm@example.com' } });
  const confirmation = {
    requestFromConfirmation: true,
    twoFactorConfirmationCode: code,
    confirmationType: 0,
    emailOrPhone: 'new@example.com',
  };
  expect(await attempt('confirm', confirmation)).toMatchObject({ result: { accessToken: expect.any(String) } });

  // The right password gives this account no token yet but a user id and a reset code, which the
  // next calls hand back.
  const { result } = await attempt('reset');
  const reset = { userId: String(result.userId), resetCode: result.passwordResetCode };
  // The weak password must not use up the code, since the next call sends the same one again.
  expect(await ask('Account/ResetPassword', { body: { ...reset, password: 'weak' } })).toMatchObject({ success: false });
  expect(await ask('Account/ResetPassword', { body: { ...reset, password: 'Sandbox#2' } })).toMatchObject({ result: { canLogin: true } });
  // `attempt` still sends `Sandbox#1` by default, which the change has just made wrong.
  expect(await attempt('reset')).toMatchObject({ error: { message: 'Login failed' } });
  expect(await attempt('reset', { password: 'Sandbox#2' })).toMatchObject({ result: { accessToken: expect.any(String) } });
});

test('pages and filters of the device list agree with each other', async () => {
  const { accessToken: token } = await signIn(platform.platformUrl, 'demo');
  const list = async (query: string) =>
    (await ask(`Device/GetDevices?${query}`, { token })).result as { totalCount: number; items: { id: number }[] };

  // With 60 devices and pages of 25, skipping 0, 25, 50 and 75 leaves 25, 25, 10 and 0 items.
  const pages = await Promise.all([0, 25, 50, 75].map(skip => list(`Filter=&Sorting=&MaxResultCount=25&SkipCount=${skip}`)));
  expect(pages.map(({ items }) => items.length)).toEqual([25, 25, 10, 0]);
  // The lengths alone would also fit if pages overlapped. 60 different ids show that no device
  // comes twice and none is left out.
  expect(new Set(pages.flatMap(({ items }) => items.map(({ id }) => id)))).toHaveLength(60);

  const states = await Promise.all([1, 3, 4, 5].map(state => list(`DeviceState=${state}`)));
  expect(states.every(({ totalCount }) => totalCount > 0)).toBe(true);
  // A device that all four filters missed, or that two of them counted, would move the sum away
  // from 60.
  expect(states.reduce((sum, { totalCount }) => sum + totalCount, 0)).toBe(60);
  expect(await list('Filter=BOILER%201&DeviceState=1&DeviceState=4')).toMatchObject({ totalCount: 1, items: [{ id: 1 }] });
});

// `%23` stands for `#` in the colour: written plainly, it would begin the URL's fragment and never
// reach the server.
test.each([
  ['a state as released', '/Gallary/GetRleasedGraphState?graphId=1&stateIndex=1', 'stroke="#37474f"'],
  ['a coloured state', '/Gallary/GetRleasedGraphState?graphId=2&stateIndex=0&fill=%23ff0000&stroke=none', 'fill="#ff0000"'],
  ['the gallery', '/gallery/2/index.json', '"url":"1.svg"'],
  ["the gallery's picture", '/gallery/2/1.svg', '<svg'],
  ['an uploaded picture', '/ConfigureComponent/GetImage?id=logo', '>logo<'],
  ['the default picture', '/assets/common/images/configure/defaultImage.png', 'PNG'],
])('screens get %s without a token', async (_, path, content) => {
  const answer = await fetch(platform.platformUrl + path);
  expect(await answer.text()).toContain(content);
});

test('answers go wrong as asked, as often as asked', async () => {
  const path = 'Session/GetCurrentLoginInformations';
  // A list runs the control once for each item. The five faults this makes are for the same path,
  // so their order decides which request gets which.
  await control('next', [
    { path, times: 2, status: 503, message: 'Closed for lunch' },
    { path, result: { tenant: null } },
    { path, body: 'no JSON' },
    { path, cut: true },
  ]);
  const closed = { status: 503, error: { message: 'Closed for lunch' } };
  // The calls are awaited one after the other. Sent together, they could arrive in another order
  // and take each other's faults.
  expect([await ask(path), await ask(path), await ask(path)]).toMatchObject([closed, closed, { success: true, result: { tenant: null } }]);
  await expect(ask(path)).rejects.toThrow('JSON');
  // The cut comes after the answer has begun, so `fetch` itself succeeds and reading the body is
  // what fails.
  await expect(ask(path)).rejects.toThrow('terminated');
  expect(await ask(path)).toMatchObject({ result: { tenant: { id: 1 } } });

  const log = await (await fetch(`${platform.platformUrl}/sandbox/log`)).json();
  // The cut request keeps an undefined status because the server leaves before setting one.
  // Controls aren't journaled, so neither `next` nor this call for the log adds an entry.
  expect(log.map(({ status }: { status?: number }) => status)).toEqual([503, 503, 200, 200, undefined, 200]);
});

test('an operation that nobody has built is refused by its name', async () => {
  expect(await ask('Device/Sing')).toMatchObject({ status: 404, error: { message: 'The sandbox has no Device/Sing.' } });
  // No token is needed here, as the ticket service looks for the route before it asks who is
  // calling.
  const answer = await fetch(`${platform.ticketUrl}/api/app/ticket/1/song`, { method: 'PATCH' });
  expect(await answer.json()).toMatchObject({ error: { message: 'The sandbox has no PATCH /api/app/ticket/1/song.' } });
});
