/*
 * Checks `passwordFaults` against a table of passwords, rules and the faults expected.
 */
import { expect, test } from 'vitest';
import { passwordFaults } from './password-faults';

const all = { requireDigit: true, requireLowercase: true, requireUppercase: true, requireNonAlphanumeric: true, requiredLength: 8 };

// The order of the faults counts, as `toEqual` compares arrays place by place. `Ä` meets the
// non-alphanumeric rule but not the uppercase one, since only A to Z count there. A space within
// is allowed.
test.each([
  ['', all, []],
  ['abc', all, ['requireDigit', 'requireUppercase', 'requireNonAlphanumeric', 'requiredLength']],
  ['ABCDEFG8', all, ['requireLowercase', 'requireNonAlphanumeric']],
  ['Abcdefg8', all, ['requireNonAlphanumeric']],
  ['Abcdef 8', all, []],
  ['Abcdef8密', all, []],
  ['Abcde#8', all, ['requiredLength']],
  ['Äbcdefg8', all, ['requireUppercase']],
  ['a', {}, []],
  ['a', { requiredLength: 0 }, []],
  [' abc', {}, ['containsSpaces']],
  ['abc\u00a0', {}, ['containsSpaces']],
  ['a\nb', {}, ['containsSpaces']],
])('%j breaks the rules %j: %j', (password, rules, faults) => expect(passwordFaults(password, rules)).toEqual(faults));
