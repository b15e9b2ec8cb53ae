/*
 * Runs the countdown on a fake clock and compares what a page would show after each second, also
 * across a restart and jumps of the clock.
 */
import { runInInjectionContext } from '@angular/core';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { rootInjector } from '../../testing/root-injector';
import { SendCodeRemain } from './send-code-remain';

// The fake timers replace Date as well, so advancing them moves the interval and the clock
// together.
beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

const make = () => runInInjectionContext(rootInjector(), () => new SendCodeRemain());
const shown = (remain: SendCodeRemain) => remain.hasBeenSendCode() && remain.remainingSeconds();

test.each([
  ['the first second counted', 59],
  ['all seconds shown', 60],
])('counts down with %s', (_, first) => {
  const remain = make();
  remain.start(first);
  const seen = [shown(remain)];
  for (let second = 1; second <= first; second++) {
    vi.advanceTimersByTime(1000);
    seen.push(shown(remain));
  }
  // From 59 this is 59 down to 1 and then false: 60 entries, the last without a count.
  expect(seen).toEqual([...Array.from({ length: first }, (_, second) => first - second), false]);
  expect(vi.getTimerCount()).toBe(0);
});

test('begins again on one timer, and keeps to the clock while the phone sleeps', () => {
  const remain = make();
  remain.start();
  vi.advanceTimersByTime(5000);
  remain.start();
  expect(vi.getTimerCount()).toBe(1);
  // Moves the clock without firing the interval, as sleep does. The next tick finds 30 seconds
  // gone and shows 60 - 30 = 30.
  vi.setSystemTime(Date.now() + 29_000);
  vi.advanceTimersByTime(1000);
  expect(shown(remain)).toBe(30);
  // The network may also set the phone's clock back.
  vi.setSystemTime(Date.now() - 3_600_000);
  // By the clock alone 3629 seconds would be left; the limit of one less than shown gives 30 - 1 =
  // 29.
  vi.advanceTimersByTime(1000);
  expect(shown(remain)).toBe(29);
});
