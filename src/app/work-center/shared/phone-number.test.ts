/*
 * Runs the number check over texts that must pass and texts that must fail, an empty one and
 * undefined among them, since both count as no number.
 */
import { expect, test } from 'vitest';
import { isPhoneNumber } from './phone-number';

test.each([
  ['0571-88888888', true],
  ['057188888888', true],
  ['010-8888888', true],
  ['0108888888', true],
  ['13800000001', true],
  ['19900000001', true],
  ['12800000001', false],
  ['1380000000', false],
  ['+8613800000001', false],
  ['138 0000 0001', false],
  ['0571 88888888', false],
  ['0571-888888', false],
  ['88888888', false],
  ['', false],
  [undefined, false],
])('%s: %s', (text, isOne) => expect(isPhoneNumber(text)).toBe(isOne));
