/*
 * Checks that a stored choice gives its names, whether names or whole variables were kept, and an
 * empty list for anything but a readable array.
 */
import { expect, test } from 'vitest';
import { keptNames } from './variable-choice';

test.each([
  ['names', '["pressure","speed"]', ['pressure', 'speed']],
  ['whole variables', '[{"variableGroupName":"Steam","name":"pressure","dataType":2}]', ['pressure']],
  ['nothing', null, []],
  ['what is no list', '{"name":"pressure"}', []],
  ['what can not be read', '[pressure', []],
])('a kept choice of %s', (_, text, names) => expect(keptNames(text)).toEqual(names));
