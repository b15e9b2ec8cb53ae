// @vitest-environment jsdom
import { NavigationStart, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { defer, lastValueFrom, Observable, of, Subject, tap, throwError } from 'rxjs';
import { beforeEach, expect, test, vi } from 'vitest';
import { StorageKeys } from '../../abp/storage/storage-keys';
import { rootInjector } from '../../testing/root-injector';
import { CommonService, LeadOn } from '../core/common/common.service';
import { ProfileServiceProxy } from '../core/service-proxies/platform/profile.service-proxy';
import {
  AuthenticateModel,
  AuthenticateResultModel,
  TokenAuthServiceProxy,
} from '../core/service-proxies/platform/token-auth.service-proxy';
import { LoginService } from './login.service';

/**
 * The reply about password rules. The reset row expects it back as JSON text among the query
 * parameters.
 */
const setting = { requireDigit: true, requiredLength: 8 };
const navigateForward = vi.fn(async () => true);
/**
 * Stands for the function that leads into the app. Tests count its calls, as receiving it does not
 * yet open anything.
 */
const enter = vi.fn();
/**
 * Lets a test send router events by hand, which is how a sign-in learns that the user has gone to
 * another page.
 */
const events = new Subject();
const setUserConfiguration = vi.fn((): Observable<LeadOn> => of(enter));
const authenticate = vi.fn();
const getPasswordComplexitySetting = vi.fn((): Observable<{ setting: typeof setting }> => of({ setting }));
let service: LoginService;

// Clearing the mocks drops their recorded calls but keeps the default replies given to vi.fn. The
// service is made anew, so no answer or body of one test is left for the next.
beforeEach(() => {
  vi.clearAllMocks();
  const stand = (provide: unknown, useValue: unknown) => ({ provide, useValue });
  // The url matters: askForCode refuses to open a page whose path the url already starts with.
  // From '/login' both code pages can still be opened.
  service = rootInjector(
    LoginService,
    stand(NavController, { navigateForward }),
    stand(Router, { events, url: '/login' }),
    stand(CommonService, { setUserConfiguration }),
    stand(TokenAuthServiceProxy, { authenticate }),
    stand(ProfileServiceProxy, { getPasswordComplexitySetting }),
  ).get(LoginService);
});

/**
 * All demands at once, along with a token. A test switches off the earlier ones to reach a later
 * one, which pins the order: new password, confirmation, second factor, token.
 */
const everything = {
  accessToken: 'token',
  encryptedAccessToken: 'sealed',
  userId: 7,
  shouldResetPassword: true,
  passwordResetCode: 'code',
  requiresTwoFactorConfirmation: true,
  emailAddress: 'wei@example.com',
  phoneNumber: '13800000007',
  requiresTwoFactorVerification: true,
  loginConfirmationType: 2 as const,
};

/**
 * Takes the last function emitted and calls it, as a page would. A throw while the answer is
 * processed rejects the promise in the same way as an error in the stream.
 */
const lead = async (answer: AuthenticateResultModel) => (await lastValueFrom(defer(() => service.processAuthenticateResult(answer))))();

test.each([
  [
    'a new password',
    {},
    '/reset-password',
    { userId: 7, tenantId: undefined, resetCode: 'code', passwordComplexitySetting: JSON.stringify(setting) },
  ],
  [
    'a confirmed address',
    { shouldResetPassword: false },
    '/login/confirm-code',
    { userId: 7, emailAddress: 'wei@example.com', phoneNumber: '13800000007' },
  ],
  [
    'a second factor',
    { shouldResetPassword: false, requiresTwoFactorConfirmation: false },
    '/login/send-code',
    { userId: 7, loginConfirmationType: 2 },
  ],
])('an answer that asks for %s leads there first, and no token is kept', async (_, answer, path, queryParams) => {
  // With shouldResetPassword off, for example, requiresTwoFactorConfirmation is the first demand
  // still true, so the path is '/login/confirm-code'.
  await lead(new AuthenticateResultModel({ ...everything, ...answer }));
  // Only queryParams is compared, so skipLocationChange may be there or not. The reset also passes
  // userName, which is undefined here because no body was sent, and this comparison disregards
  // undefined values.
  expect(navigateForward).toHaveBeenCalledExactlyOnceWith([path], expect.objectContaining({ queryParams }));
  expect(setUserConfiguration).not.toHaveBeenCalled();
  expect(localStorage.getItem(StorageKeys.authToken)).toBeNull();
});

test.each([
  ['the rules for a new password', everything, getPasswordComplexitySetting, { setting }],
  ['who the token names', { accessToken: 'token' }, setUserConfiguration, enter],
])('who goes elsewhere before the platform has said %s is not led on, nor signed in', async (_, answer, question, reply) => {
  // Holds the reply back, so that the test can put a navigation between the question and its
  // answer.
  const replies = new Subject<never>();
  question.mockReturnValueOnce(replies);
  authenticate.mockReturnValueOnce(of(new AuthenticateResultModel(answer)));
  // signIn emits a function that does nothing as soon as the password is answered. Without that
  // value lastValueFrom would reject once the navigation ends the stream empty.
  const ended = lastValueFrom(service.signIn(new AuthenticateModel()).pipe(tap(leadOn => leadOn())));
  // The question is asked some microtasks after the subscription, since authenticate is async. A
  // navigation sent before that would end the sign-in too early to test anything.
  await vi.waitFor(() => expect(replies.observed).toBe(true));
  events.next(new NavigationStart(1, '/login/sign-up'));
  replies.next(reply as never);
  // Resolves because the navigation completes the stream. The reply sent after it finds no
  // subscriber.
  await ended;
  expect([navigateForward.mock.calls.length, enter.mock.calls.length]).toEqual([0, 0]);
  // In the second row the token had been kept before the question was asked. Ending the stream
  // without a reply makes login forget it again.
  expect(localStorage.getItem(StorageKeys.authToken)).toBeNull();
});

test('a token opens the app, without the filter of who was there before; an answer without anything is a failure', async () => {
  // Left by an earlier session; login has to remove it before it keeps the new tokens.
  localStorage.setItem(StorageKeys.deviceFilter, '{}');
  const { accessToken, encryptedAccessToken } = everything;
  await lead(new AuthenticateResultModel({ accessToken, encryptedAccessToken }));
  expect(enter).toHaveBeenCalledOnce();
  expect([StorageKeys.authToken, StorageKeys.encryptedAuthToken].map(key => localStorage.getItem(key))).toEqual(['token', 'sealed']);
  expect(localStorage.getItem(StorageKeys.deviceFilter)).toBeNull();

  await expect(lead(new AuthenticateResultModel({ accessToken: '' }))).rejects.toThrow();
  // The one call comes from the first answer. The second throws before login is reached.
  expect(setUserConfiguration).toHaveBeenCalledOnce();
});

test('a refused body is not held for the next step', async () => {
  const [accepted, refused] = [new AuthenticateModel(), new AuthenticateModel()];
  authenticate.mockReturnValueOnce(of(new AuthenticateResultModel())).mockReturnValueOnce(throwError(() => ({ message: 'Login failed' })));
  await service.authenticate(accepted);
  await expect(service.authenticate(refused)).rejects.toEqual({ message: 'Login failed' });
  // The body is stored only after the answer has arrived, so a rejection skips that step and the
  // accepted one stays.
  expect(service.authenticateModel).toBe(accepted);
});
