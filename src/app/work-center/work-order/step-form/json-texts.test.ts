/*
 * Checks how JSON texts are read: unreadable ones give null, and null entries leave lists but stay
 * as members of objects.
 */
import { expect, test } from 'vitest';
import { strToObj, strToObjMapKey } from './json-texts';

test.each([
  ['', null],
  ['abc', null],
  ['5', 5],
  [{ a: 1 }, null],
  ['[null, { "results": [null, 1], "value": null }]', [{ results: [1], value: null }]],
])('%j holds %j', (text, held) => expect(strToObj(text)).toEqual(held));

test('settings are read under small keys, also those inside', () => {
  // Keys change at every depth of objects, while a list is returned untouched.
  const settings = { DependentField: 'f1', fields: { CommunicationDeviceSns: 'Box Number' }, options: ['Name'] };
  expect(strToObjMapKey(JSON.stringify(settings))).toEqual({
    dependentField: 'f1',
    fields: { communicationDeviceSns: 'Box Number' },
    options: ['Name'],
  });
});
