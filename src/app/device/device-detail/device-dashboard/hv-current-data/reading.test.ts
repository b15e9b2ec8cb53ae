/*
 * Checks which name `readingLook` picks, and whether it gives a colour, for variables with and
 * without a state and a value.
 */
import { expect, test } from 'vitest';
import { readingLook } from './reading';

/**
 * The 9 and 99 are states of the value itself; 0, 1 and 3 in the cases below are states of the
 * variable.
 */
const good = { variableName: '', state: 9, value: 0 };
const doubtful = { variableName: '', state: 99, value: 0 };

test.each([
  ['nothing heard yet', {}, undefined, false],
  ['reached, no value yet', { state: 0 }, 'Dashboard.Normal', true],
  ['reached, with a good value', { state: 0, value: good }, 'Dashboard.Normal', true],
  ['reached, with a doubtful value', { state: 0, value: doubtful }, 'Dashboard.Error', true],
  ['out of reach, whatever its last value was', { state: 1, value: doubtful }, 'Dashboard.Offline', true],
  ['not bound', { state: 3 }, 'Dashboard.Unbind', true],
  ['a value before any state', { value: good }, 'Dashboard.Unbind', false],
])('a variable: %s', (_, reading, name, isMarked) => {
  const look = readingLook(reading);
  // Only the presence of a colour is compared, so the colours can change without touching the
  // cases.
  expect([look.name, !!look.color]).toEqual([name, isMarked]);
});
