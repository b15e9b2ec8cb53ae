/*
 * Checks how documents from the platform are laid over each other, and which rights come of it.
 * The first tests call `merged` on bare values. The later ones pass documents through
 * `UserConfiguration.merge` and ask by name, so they also cover its emptying of rights before the
 * new document is laid on.
 */
import { expect, test } from 'vitest';
import { merged } from './merged';
import { UserConfiguration } from './user-configuration';

// Each row holds what is held, what is given and the result. In the second, only places 0 and 1
// are given, so 1 and 2 are replaced and the 3 stays.
test.each([
  ['members', { a: 1, b: { c: 2, d: 3 } }, { b: { c: 4 } }, { a: 1, b: { c: 4, d: 3 } }],
  ['lists by place', { a: [1, 2, 3] }, { a: [4, { b: 5 }] }, { a: [4, { b: 5 }, 3] }],
  ['null over a value', { a: { b: 1 } }, { a: null }, { a: null }],
  ['another kind', { a: [1], b: { c: 1 } }, { a: { d: 1 }, b: [2] }, { a: { d: 1 }, b: [2] }],
])('lays documents over each other: %s', (_, held, given, result) => expect(merged(held, given)).toEqual(result));

test('no document reaches the prototype of everything', () => {
  // `JSON.parse` makes `__proto__` an ordinary member, which `Object.entries` lists. Written as a
  // literal, it would set the prototype instead and test nothing.
  merged({}, JSON.parse('{ "__proto__": { "polluted": true } }'));
  expect({}).not.toHaveProperty('polluted');
});

test('grants what the platform knows and the user holds', () => {
  const configuration = new UserConfiguration();
  configuration.merge({
    auth: {
      allPermissions: { known: 'true', gone: null, free: 'true' },
      grantedPermissions: { known: 'true', gone: 'true', unknown: 'true' },
    },
    features: { allFeatures: { on: { value: 'True' }, off: { value: 'false' } } },
  });
  // Both lists must hold a value: `gone` is null in the first, `free` isn't granted, and `unknown`
  // is missing from the first.
  expect(['known', 'gone', 'free', 'unknown'].filter(name => configuration.isGranted(name))).toEqual(['known']);
  expect(['on', 'off', 'other'].filter(name => configuration.isEnabled(name))).toEqual(['on']);
});

test('whoever signs in next has no right of the user before him', () => {
  const configuration = new UserConfiguration();
  const allPermissions = { known: 'true' };
  const auth = { allPermissions, grantedPermissions: allPermissions };
  configuration.merge({ auth, features: { allFeatures: { on: { value: 'true' } } }, appRecordNumber: 'ICP 1' });
  configuration.merge({ auth: { allPermissions, grantedPermissions: {} } });
  const { document } = configuration;
  // The second document doesn't mention `features`, yet `on` is off: rights are emptied with each
  // document, while `appRecordNumber` stays.
  expect([configuration.isGranted('known'), configuration.isEnabled('on'), document.appRecordNumber]).toEqual([false, false, 'ICP 1']);
});
