/*
 * Checks which page each button leads to. Pages count from 0, and the arguments are the page shown
 * and the last page, which may lie before it.
 */
import { expect, test } from 'vitest';
import { pageTurns } from './alarm-element';

const { first, previous, next, last } = pageTurns;

test.each([
  ['first', first(3, 4), 0],
  ['previous', previous(3, 4), 2],
  ['previous on the first page', previous(0, 4), 0],
  ['next', next(3, 4), 4],
  ['next on the last page', next(4, 4), 4],
  ['next when the list has become shorter', next(3, 0), 3],
  ['last when the list has become shorter', last(3, 0), 0],
])('the button %s turns the page', (_, page, expected) => expect(page).toBe(expected));
