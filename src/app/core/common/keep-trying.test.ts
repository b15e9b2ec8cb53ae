// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import { AppHelper } from '../../share/helpers/app-helper';
import { hurry, keepTrying } from './keep-trying';

// `begun` holds the seconds at which tries start. Failing at once gives pauses of 5, 10, 15 and 15
// s; a hang adds its 30 s to each, as a pause counts from the end of a try: 0 + 30 + 5 = 35, then
// 35 + 30 + 10 = 75. A share of 1 cuts each pause to two thirds, and without a line it stays at 5
// s.
test.each([
  { when: 'fails at once', takes: 0, begun: [0, 5, 15, 30, 45] },
  { when: 'hangs', takes: 30, begun: [0, 35, 75, 120, 165] },
  { when: 'has failed for all phones at the same moment', takes: 0, share: 1, begun: [0, 3.3, 10, 20, 30] },
  { when: 'cannot be reached without a line', takes: 0, isOnline: false, begun: [0, 5, 10, 15, 20] },
])('a platform that $when is left in peace between tries', async ({ takes, share = 0, isOnline = true, begun }) => {
  vi.useFakeTimers();
  vi.spyOn(Math, 'random').mockReturnValue(share);
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(isOnline);
  vi.spyOn(console, 'warn').mockReturnValue();
  // Its picture may be blocked where the platform isn't.
  vi.spyOn(AppHelper, 'hasNetwork').mockResolvedValue(false);
  // Read once the clock is faked, or the differences would mix real and fake time.
  const first = Date.now();
  const tries: number[] = [];
  const ask = () => {
    tries.push(Math.floor((Date.now() - first) / 100) / 10);
    return new Promise<never>((_, fail) => setTimeout(fail, takes * 1000));
  };
  void keepTrying({ ask, tell: () => undefined, isOccupied: () => false, isOver: () => tries.length === begun.length });
  await vi.advanceTimersByTimeAsync(200_000);
  expect(tries).toEqual(begun);
  vi.useRealTimers();
});

test('whoever asks for the next try gets it at once', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(AppHelper, 'hasNetwork').mockResolvedValue(true);
  const ask = vi.fn(async () => 'in').mockRejectedValueOnce(new Error('Out of order'));
  const told = new Promise<void>(resolve => {
    void keepTrying({ ask, tell: () => setTimeout(resolve), isOccupied: () => false, isOver: () => false });
  });
  await told;
  // A Subject keeps nothing for later subscribers; this works because the pause is already under
  // way when `tell` is called.
  hurry.next();
  await vi.waitFor(() => expect(ask).toHaveBeenCalledTimes(2));
});
