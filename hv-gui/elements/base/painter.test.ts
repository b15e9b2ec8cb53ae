/*
 * Checks the painter's timing and order with a clock that the tests move by hand. Each test asks
 * for paints, lets time pass and looks at which draws have run. Between them they hold the painter
 * to its quick start, its later pace, its turns and its handling of failures.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { LoggerService } from '../../logger';
import { Painter } from './painter';

const error = vi.fn();
let painter: Painter;

beforeEach(() => {
  vi.useFakeTimers();
  // Frames become timers of 16 ms, so advancing the fake timers runs them too.
  vi.stubGlobal('requestAnimationFrame', (draw: () => void) => setTimeout(draw, 16));
  error.mockClear();
  painter = new Painter({ error } as unknown as LoggerService);
});

test('the latest state is painted, the first ones at once, then at most ten times a second', () => {
  const element = { isDisposed: false };
  const painted: number[] = [];
  let value = 0;
  const draw = () => painted.push(value);
  for (; value < 2000; value++) {
    painter.paint(draw, element);
    vi.advanceTimersByTime(1);
  }
  vi.advanceTimersByTime(150);
  // At one paint per 100 ms the third would come only after about 200 asks.
  expect(painted[2]).toBeLessThan(60);
  expect(painted.at(-1)).toBe(2000);
  // The last 1000 ms hold ten intervals, and one more paint may fall on the edge.
  expect(painted.filter(each => each > 1000).length).toBeLessThanOrEqual(11);
});

test('what changes later waits, however few first values there were', () => {
  const draw = vi.fn();
  const element = { isDisposed: false };
  painter.paint(draw, element);
  // Goes past the first 1000 ms, counted from the first ask, in which paints don't wait.
  vi.advanceTimersByTime(3000);
  draw.mockClear();
  for (let time = 0; time < 1000; time++) {
    painter.paint(draw, element);
    vi.advanceTimersByTime(1);
  }
  expect(draw.mock.calls.length).toBeLessThanOrEqual(11);
});

test('an element that fails or has ended does not keep the others from being painted', () => {
  const painted: string[] = [];
  const failing = () => {
    throw new Error('broken');
  };
  painter.paint(failing, { isDisposed: false });
  painter.paint(() => painted.push('ended'), { isDisposed: true });
  painter.paint(() => painted.push('alive'), { isDisposed: false });
  vi.runAllTimers();
  // The ended owner's draw is skipped without a log entry, so the one error is that of the failing
  // draw.
  expect(painted).toEqual(['alive']);
  expect(error).toHaveBeenCalledOnce();
});

test('a large batch is spread over frames', () => {
  let now = 0;
  vi.spyOn(performance, 'now').mockImplementation(() => now);
  let painted = 0;
  for (let index = 0; index < 10; index++) {
    // A function of its own for each round: the painter keeps what waits by function, so a shared
    // one would be painted once.
    const draw = () => {
      painted++;
      now += 15;
    };
    painter.paint(draw, { isDisposed: false });
  }
  vi.advanceTimersToNextTimer();
  // After three draws 45 ms have passed, which is more than the 40 of a turn. The other seven wait
  // for later frames.
  expect(painted).toBe(3);
  vi.runAllTimers();
  expect(painted).toBe(10);
});
