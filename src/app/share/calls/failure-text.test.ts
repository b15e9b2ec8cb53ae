/*
 * Runs `failureText` over refusals, lost answers, errors of the app itself and values without
 * usable words, each with and without `details` preferred, and expects a text to show every time.
 */
import { TimeoutError } from 'rxjs';
import { expect, test } from 'vitest';
import { unexpectedErrorMessage } from '../../../abp/http/envelope';
import { LostConnection } from '../../../abp/http/lost-connection';
import { SwaggerException } from '../../core/service-proxies/kit/swagger-exception';
import { failureText } from './failure-text';

// The key stands in for its text here: no language is loaded.
const unexpected = 'UnexpectedError';
/**
 * Carries both kinds of words, so the two expected texts differ and show which one was preferred.
 */
const refusal = { code: 0, message: 'Login failed', details: 'The user is locked.' };

// The last two columns are the text by default and with `details` preferred. The TypeError's own
// words stay hidden, as they aren't the server's, and a number or an object doesn't count as
// words.
test.each([
  ['a refusal', refusal, 'Login failed', 'The user is locked.'],
  ['a refusal without details', { message: 'Login failed', details: null }, 'Login failed', 'Login failed'],
  ['a refusal that has details only', { message: '', details: 'The user is locked.' }, 'The user is locked.', 'The user is locked.'],
  ['a refusal of the ticket service', { error: refusal }, 'Login failed', 'The user is locked.'],
  ['an unexpected status', new SwaggerException(unexpectedErrorMessage, 502, '<html>', new Headers()), unexpected, unexpected],
  ['a lost connection', new LostConnection('Failed to fetch'), 'BadConnection', 'BadConnection'],
  ['an answer not waited for', new TimeoutError(), 'BadConnection', 'BadConnection'],
  ['a fault of our own', new TypeError('x is undefined'), unexpected, unexpected],
  ['nothing', undefined, unexpected, unexpected],
  ['null', null, unexpected, unexpected],
  ['a bare text', 'no', unexpected, unexpected],
  ['words that are none', { message: 7, details: {} }, unexpected, unexpected],
])('%s has words to show', (_, failure, text, detailed) => {
  expect([failureText(failure), failureText(failure, 'details')]).toEqual([text, detailed]);
});
