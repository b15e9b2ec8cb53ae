/*
 * Holds the extracter to one table of texts that are read against a format, and to another of
 * formats that it refuses with an exception.
 */
import { expect, test } from 'vitest';
import { FormattedStringValueExtracter } from './formatted-string-value-extracter';

const extracter = new FormattedStringValueExtracter();

test.each([
  ['a1.x/b1.y', '{A}.x/{B}.y', ['a1', 'b1']],
  ['a1.x/b1.y', '{A}.z/{B}', null],
  ['x.a1', '.{A}', null],
  ['https://acme.host/', 'https://{A}.host', ['acme']],
  ['}{', '}{', []],
  ['', '', []],
  ['text', '', null],
])('reads "%s" against "%s"', (text, format, values) => {
  expect(extracter.Extract(text, format).IsMatch).toBe(values !== null);
  // An empty array comes back both for a mismatch and for a match without placeholders, so only
  // the check above tells them apart.
  expect(extracter.IsMatch(text, format)).toEqual(values ?? []);
});

// Positions in the messages count from 0: in `a{}b`, char 2 is the closing bracket.
test.each([
  ['a{}b', 'Incorrect syntax at char 2! Brackets does not containt any chars.'],
  ['a}b', 'Incorrect syntax at char 1! These is no opening brackets for the closing bracket }.'],
  ['{a{b}}', 'Incorrect syntax at char 2! format string can not contain nested dynamic value expression!'],
  ['a{b', 'There is no closing } char for an opened { char.'],
])('refuses the format "%s"', (format, message) => {
  // The text differs from every format here; an equal one would match before the format is parsed,
  // and nothing would be thrown.
  expect(() => extracter.Extract('text', format)).toThrow(message);
});
