/*
 * Tests `AccountCheck` under fake timers against a fake of its two server calls. Each call is
 * noted in `asked` and stays open until a test answers or fails it by index, so answers can come
 * late, out of order or not at all. `type` edits a field and lets time pass, by default just long
 * enough for the check to fire.
 */
import { runInInjectionContext } from '@angular/core';
import { Subject } from 'rxjs';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { EmailPhoneVerifyResultDto } from '../../core/service-proxies/platform/user-reset-password.service-proxy';
import { rootInjector } from '../../../testing/root-injector';
import { AccountCheck } from './account-check';

/** The questions asked, oldest first, to be answered in any order. */
let asked: { question: string; answer: (isRight: boolean) => void; fail: () => void }[];
let check: AccountCheck;

beforeEach(() => {
  vi.useFakeTimers();
  asked = [];
  const ask = <T>(question: string, reply: (isRight: boolean) => T) => {
    const answers = new Subject<T>();
    const answer = (isRight: boolean) => {
      answers.next(reply(isRight));
      answers.complete();
    };
    asked.push({ question, answer, fail: () => answers.error(new TypeError('Failed to fetch')) });
    return answers;
  };
  const accounts: ConstructorParameters<typeof AccountCheck>[0] = {
    checkUserName: name => ask(`${name}`, isRight => isRight),
    checkEmailPhoneExist: ({ emailOrPhone, userName }) =>
      ask(`${userName} ${emailOrPhone}`, validate => new EmailPhoneVerifyResultDto({ validate })),
  };
  // The constructor injects `DestroyRef`, which fails outside an injection context.
  check = runInInjectionContext(rootInjector(), () => new AccountCheck(accounts));
});
afterEach(() => vi.useRealTimers());

const type = (field: 'userName' | 'contact', text: string, rest = AccountCheck.debounceTime) => {
  check.edit(field, text);
  vi.advanceTimersByTime(rest);
};
const questions = () => asked.map(({ question }) => question);
const errors = () => [check.errors.userName(), check.errors.contact()];

test('asks once the user rests: of the name alone, then of both', () => {
  type('userName', 'de', 499);
  type('userName', 'demo');
  type('contact', 'x@example.com');
  type('contact', 'y@example.com', 100);
  type('contact', 'x@example.com');
  expect(questions()).toEqual(['demo', 'demo x@example.com']);
});

test('marks the field that was filled last, until the two belong together', () => {
  type('contact', 'x@example.com');
  expect(questions()).toEqual([]);
  type('userName', 'demo');
  asked[0].answer(false);
  expect(errors()).toEqual(['Account.EmailOrPhoneAndUserIdNotExist', undefined]);
  type('contact', 'y@example.com');
  asked[1].answer(false);
  expect(errors()).toEqual([undefined, 'Account.InvalidPhoneNumberOrEmail']);
  type('userName', 'viewer');
  asked[2].answer(true);
  expect(errors()).toEqual([undefined, undefined]);
});

// The empty text stood for only 100 ms, so 'ghost' is still the last one tested and its verdict
// returns without a second question.
test('an answer marks only the text that it was given for, also when that is restored', () => {
  type('userName', 'ghost');
  type('userName', '', 100);
  asked[0].answer(false);
  expect(errors()).toEqual([undefined, undefined]);
  type('userName', 'ghost');
  expect(errors()).toEqual(['Account.UserNameNotExists', undefined]);
  expect(questions()).toEqual(['ghost']);
});

test('a check that is never answered holds nobody up for long', () => {
  type('userName', 'demo');
  expect(check.asyncValidating()).toBe(true);
  vi.advanceTimersByTime(10_000);
  expect([check.asyncValidating(), ...errors()]).toEqual([false, undefined, undefined]);
});

// The failure makes 'demo' count as untested. By the time it is typed again there is a contact, so
// the pair is asked of.
test('is busy until the last check has ended, and tests again after a failed one', () => {
  type('userName', 'demo');
  type('contact', 'x@example.com');
  asked[0].fail();
  expect(check.asyncValidating()).toBe(true);
  asked[1].answer(true);
  expect(check.asyncValidating()).toBe(false);
  type('userName', 'demo');
  expect(questions()).toEqual(['demo', 'demo x@example.com', 'demo x@example.com']);
});
