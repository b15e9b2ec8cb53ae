import { ElementRef, runInInjectionContext } from '@angular/core';
import { firstValueFrom, Subject } from 'rxjs';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { rootInjector } from '../../../testing/root-injector';
import { ToastService } from '../../core/message/toast.service';
import { busyGuard, patience } from './busy';
import { newestOnly } from './newest';

test('only the newest of several calls answers, whatever order the answers come in', () => {
  const newest = newestOnly();
  const [old, fresh] = [new Subject<string>(), new Subject<string>()];
  const seen: string[] = [];
  const ended = vi.fn();
  newest(old).subscribe({ next: text => seen.push(text), complete: ended });
  newest(fresh).subscribe(text => seen.push(text));
  expect(ended).toHaveBeenCalledOnce();
  fresh.next('fresh');
  old.next('old');
  expect(seen).toEqual(['fresh']);
});

describe('a press', () => {
  const told = vi.fn();
  const done = vi.fn();
  let leave: () => void;
  let answer: Subject<string>;

  function setUp(options?: Parameters<typeof busyGuard>[0], element?: object) {
    const toast = { error: told, warn: told } as unknown as ToastService;
    const injector = rootInjector(
      { provide: ToastService, useValue: toast },
      { provide: ElementRef, useValue: element && new ElementRef(element) },
    );
    leave = () => injector.destroy();
    const saving = runInInjectionContext(injector, () => busyGuard(options));
    const press = () => saving(answer, done);
    press();
    return { saving, press };
  }

  async function succeed() {
    answer.next('saved');
    answer.complete();
    await vi.advanceTimersByTimeAsync(0);
  }

  beforeEach(() => {
    vi.useFakeTimers();
    vi.clearAllMocks();
    answer = new Subject();
  });
  afterEach(() => void vi.useRealTimers());

  test('does nothing while the last one is under way, and counts again once that has failed', async () => {
    const { saving, press } = setUp();
    press();
    answer.error({ message: 'refused' });
    expect([told.mock.calls, saving.active()]).toEqual([[['refused']], false]);
    answer = new Subject();
    press();
    await succeed();
    expect([done.mock.calls, saving.active()]).toEqual([[['saved']], false]);
  });

  test.each([
    // what, whether the button is free after the limit, and how many successes count: a late one, then two with the page gone
    ['is given up', undefined, true, 0, 0],
    ['that makes something stays held until it has ended', { isOrder: true }, false, 1, 0],
    ['that the phone must follow finishes all the same', { outlivesPage: true }, true, 1, 2],
  ])('without an answer %s', async (_, options, isFree, late, without) => {
    const { saving } = setUp(options);
    await vi.advanceTimersByTimeAsync(patience);
    expect([told.mock.calls.length, saving.active()]).toEqual([1, !isFree]);
    await succeed();
    expect([done.mock.calls.length, saving.active()]).toEqual([late, false]);

    done.mockClear();
    answer = new Subject();
    const left = setUp(options);
    leave();
    await succeed();
    answer = new Subject();
    left.press();
    await succeed();
    expect([done.mock.calls.length, told.mock.calls.length]).toEqual([without, 1]);
  });

  test('answered while another page covers its own waits for that one, however long', async () => {
    const page = Object.assign(new EventTarget(), { closest: () => page });
    const { saving } = setUp(undefined, page);
    await succeed();
    await vi.advanceTimersByTimeAsync(patience);
    expect([done.mock.calls.length, told.mock.calls.length]).toEqual([0, 0]);
    page.dispatchEvent(new Event('ionViewDidEnter'));
    await vi.advanceTimersByTimeAsync(0);
    expect([done.mock.calls.length, saving.active()]).toEqual([1, false]);
  });

  test('holds its button until what it led to is there', async () => {
    const next = new Subject<void>();
    done.mockReturnValueOnce(firstValueFrom(next));
    const { saving } = setUp();
    await succeed();
    expect(saving.active()).toBe(true);
    next.next();
    await vi.advanceTimersByTimeAsync(0);
    expect(saving.active()).toBe(false);
  });
});
