// @vitest-environment jsdom
import { provideZonelessChangeDetection } from '@angular/core';
import { Subject } from 'rxjs';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { TestBed } from '../../../testing/test-bed';
import { LoadingService } from '../../core/loading/loading.service';
import { ToastService } from '../../core/message/toast.service';
import { loaded } from './loaded';
import { Orders } from './orders';

/**
 * Stands where the toast's `aside` would be, so its calls count the failures told.
 */
const told = vi.fn();
let answer: Subject<string>;
/**
 * `answer` is the newest request's subject only: a test that still needs an older one has to keep
 * it before the next request.
 */
const ask = vi.fn(() => (answer = new Subject()));
/**
 * The resource asks from an effect, some time after the change that causes it.
 */
const asked = (times: number) => vi.waitFor(() => expect(ask).toHaveBeenCalledTimes(times));

/**
 * `text` has to differ from what is shown already, or the wait ends before the answer has got
 * through.
 */
async function reply(text: string, thing: { value(): unknown }) {
  answer.next(text);
  answer.complete();
  await vi.waitFor(() => expect(thing.value()).toBe(text));
}

beforeEach(() => {
  vi.clearAllMocks();
  TestBed.configureTestingModule({
    providers: [
      provideZonelessChangeDetection(),
      { provide: ToastService, useValue: { aside: told } },
      { provide: LoadingService, useValue: { showLoading: () => () => undefined } },
    ],
  });
});
afterEach(() => void TestBed.resetTestingModule());

test('what is shown stays while it is asked for anew, however often that fails, and each failure is told', async () => {
  const thing = TestBed.runInInjectionContext(() => loaded(() => 1, ask));
  await asked(1);
  await reply('known', thing);
  for (const time of [1, 2]) {
    // A resource doesn't restart a load in progress, so `reload` would be lost before this.
    await vi.waitFor(() => expect(thing.loading()).toBe(false));
    thing.reload();
    await asked(time + 1);
    expect(thing.value()).toBe('known');
    answer.error({ message: 'lost' });
    await vi.waitFor(() => expect(told).toHaveBeenCalledTimes(time));
    // Asking again leaves `question` the same object, so the answer held still counts as known.
    expect([thing.value(), thing.known()]).toEqual(['known', 'known']);
  }
});

test('what an order may have changed is shown, but not known, until an answer from after it', async () => {
  const thing = TestBed.runInInjectionContext(() => loaded(() => 1, ask, { followsOrders: true }));
  await asked(1);
  await reply('waiting', thing);
  // The new count makes a new `question` object: `known` compares that object, `value` only what
  // it is about, still 1.
  TestBed.inject(Orders).next();
  expect([thing.value(), thing.known()]).toEqual(['waiting', undefined]);
  await asked(2);
  const before = answer;
  // The answer under way may have been given before this one.
  TestBed.inject(Orders).next();
  await asked(3);
  // The second request was dropped when the question changed, so its answer must not show up as
  // known.
  before.next('waiting');
  answer.error({ message: 'lost' });
  await vi.waitFor(() => expect(told).toHaveBeenCalledOnce());
  expect([thing.value(), thing.known()]).toEqual(['waiting', undefined]);
  // No order has come since the third request, so this answer is from after both.
  thing.reload();
  await asked(4);
  await reply('done', thing);
  expect(thing.known()).toBe('done');
});
