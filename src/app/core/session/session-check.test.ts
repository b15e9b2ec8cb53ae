/*
 * Checks what follows when a request is refused: the platform is asked whether the session still
 * holds, and only a clear no ends it. `fetch` is a stub that plays the platform, and the stored
 * token and the number of reloads show the outcome. The cases cover refusals that come together,
 * answers that settle nothing, and users who leave or sign in while the question is open.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Credentials } from '../../../abp/auth/credentials';
import { StorageKeys } from '../../../abp/storage/storage-keys';
import { rootInjector } from '../../../testing/root-injector';
import { AppHelper } from '../../share/helpers/app-helper';
import { SessionCheck } from './session-check';
import { UserTraces } from './user-traces';

const reload = vi.spyOn(AppHelper, 'reload').mockImplementation(() => undefined);
const platform = vi.fn<typeof fetch>();

beforeEach(() => {
  vi.useFakeTimers();
  // Empties the records of calls but keeps what the stubs do, so `reload` still does nothing.
  vi.clearAllMocks();
  vi.stubGlobal('fetch', platform);
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  localStorage.setItem(StorageKeys.authToken, 'token');
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const envelope = (result: unknown) => Response.json({ __abp: true, success: true, result });
/**
 * Answers are functions because the body of a `Response` can be read only once; a shared one would
 * fail at the second question.
 */
const signedIn = async () => envelope({ user: { id: 1 } });
const nobody = async () => envelope({ user: null });
const stored = () => localStorage.getItem(StorageKeys.authToken);

test.each([
  // what the platform says of the session, the token left, whether the app starts anew, and how often it is asked for refusals that follow
  ['that it holds', signedIn, 'token', 0, 1],
  ['that nobody is signed in', nobody, '', 1, 1],
  ['401', async () => new Response('', { status: 401 }), '', 1, 1],
  ['nothing', async () => envelope(null), 'token', 0, 2],
  ['that it is out of order', async () => new Response('', { status: 500 }), 'token', 0, 2],
  ['nothing, without a line', () => Promise.reject(new TypeError('Failed to fetch')), 'token', 0, 2],
])('asked after a refusal, the platform says %s', async (_, answer, left, starts, asked) => {
  platform.mockImplementation(answer);
  const { refused } = rootInjector().get(SessionCheck);
  // Two refusals at once share one question. The third comes after the answer: it asks again only
  // if the first answer settled nothing, hence 2 in the last three cases and 1 in the others.
  await Promise.all([refused('token'), refused('token')]);
  await refused('token');
  expect([stored(), reload.mock.calls.length, platform.mock.calls.length]).toEqual([left, starts, asked]);
});

test('who has asked to be signed out is told of no session that has ended', async () => {
  const injector = rootInjector();
  injector.get(UserTraces).leaves({ userId: 1, tenantId: 1 });
  platform.mockImplementation(nobody);
  await injector.get(SessionCheck).refused('token');
  // The token is `null`, so it was removed, whereas a session found to have ended leaves an empty
  // text.
  expect([stored(), reload.mock.calls.length]).toEqual([null, 1]);
});

test('a session that has ended since it held last is noticed', async () => {
  const { refused } = rootInjector().get(SessionCheck);
  platform.mockImplementation(signedIn);
  await refused('token');
  platform.mockImplementation(nobody);
  // A good answer is relied on for a while, as the cases above show with their single question.
  // After a minute it no longer counts, so the next refusal asks anew and learns that nobody is
  // signed in.
  await vi.advanceTimersByTimeAsync(60_000);
  await refused('token');
  expect(reload).toHaveBeenCalledOnce();
});

test('who signs in anew while the platform is asked about the old session stays signed in', async () => {
  const injector = rootInjector();
  platform.mockImplementation(async () => {
    // The new token is stored before the answer arrives. That answer concerns the old token, so it
    // must neither clear the new one nor reload the page.
    injector.get(Credentials).keep('new', 'new');
    return nobody();
  });
  await injector.get(SessionCheck).refused('token');
  expect([stored(), reload.mock.calls.length]).toEqual(['new', 0]);
});

// In these cases the refused token is not the one in force, or there is none, so the platform
// isn't even asked.
test.each([
  ['of a token that has been replaced', 'new', 'old'],
  ['of a request without one', 'new', undefined],
  ['when nobody is signed in', '', ''],
])('a refusal %s concerns its caller only', async (_, held, refused) => {
  localStorage.setItem(StorageKeys.authToken, held);
  await rootInjector().get(SessionCheck).refused(refused);
  expect(platform).not.toHaveBeenCalled();
});
