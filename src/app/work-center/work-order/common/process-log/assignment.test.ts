/*
 * Checks the wording for each action, for a plain name that is no JSON list, and for empty text.
 */
import { expect, test } from 'vitest';
import { assignment } from './assignment';

test.each([
  ['转交', '["Wei Lin","Mara Holt"]', '转交给：Wei Lin, Mara Holt'],
  ['Submit', '["Wei Lin"]', '指派给：Wei Lin'],
  ['Submit', 'Wei Lin', '指派给：'],
  ['Submit', '', ''],
])('%s to %s', (actionName, assignTo, text) => expect(assignment({ actionName, assignTo })).toBe(text));
