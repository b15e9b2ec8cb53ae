/*
 * Compares the two language files by key and placeholder, so that a text added or changed in only
 * one of them is noticed.
 */
import { expect, test } from 'vitest';
import chinese from '../../../assets/localization/zh.json';
import english from '../../../assets/localization/en.json';

/**
 * Flattens nested groups into dotted keys: `{ a: { b: 'x' } }` yields `a.b` with `x`.
 */
function* texts(group: object, path = ''): Generator<[key: string, text: string]> {
  for (const [name, entry] of Object.entries(group)) {
    if (typeof entry === 'string') yield [path + name, entry];
    else yield* texts(entry, `${path}${name}.`);
  }
}

/**
 * Sorted, as word order differs between languages. Texts without placeholders keep an empty list,
 * so missing keys show up too.
 */
const placeholders = (file: object) =>
  Object.fromEntries([...texts(file)].map(([key, text]) => [key, (text.match(/{{.*?}}/g) ?? []).sort()]));

test('both languages hold the same texts with the same placeholders', () => {
  const expected = placeholders(english);
  // Shown in English in both languages.
  delete expected['WorkCenter.PleaseEnter'];
  expect(placeholders(chinese)).toEqual(expected);
});
