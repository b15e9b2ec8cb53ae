/*
 * Plays out what may happen between asking a server and its answer: calls overtaken, lost,
 * answered late or after their page has gone, and lists that change while a page of them is under
 * way. The answers are mostly Subjects that a test releases itself, and fake timers stand in for
 * waiting, so the order of events is the test's own. Presses and orders run through one shared set
 * of tests that expects different ends of them. The guards take toast, page element and end of
 * life from an injector built for each test, and destroying it stands for leaving the page.
 */
import { ElementRef, runInInjectionContext } from '@angular/core';
import { defer, firstValueFrom, NEVER, Subject } from 'rxjs';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { LostConnection } from '../../../abp/http/lost-connection';
import { rootInjector } from '../../../testing/root-injector';
import { ToastService } from '../../core/message/toast.service';
import { SwaggerException } from '../../core/service-proxies/kit/swagger-exception';
import { VirtualDeviceSignalRService } from '../virtual-device/virtual-device-signalr.service';
import { busyGuard, patience } from './busy';
import { isOpen, orderGuard, Orders } from './orders';
import { ListPlace } from './list-place';
import { newestOnly } from './newest';
import { PagedList, PageRequest } from './paged-list';
import { untilHad } from './until-had';

// It needs a page that is drawn.
vi.mock('./say-while', () => ({ sayWhile: () => undefined }));

/**
 * Both stubs of the toast service need these two: `pass` runs what it is given at once and hands
 * back its result, and `owe` gives a function that does nothing.
 */
const inPassing = { owe: () => () => undefined, pass: (_: unknown, tell: () => unknown) => tell() };

test('only the newest of several calls answers, whatever order the answers come in', () => {
  const newest = newestOnly();
  const [old, fresh] = [new Subject<string>(), new Subject<string>()];
  const seen: string[] = [];
  const ended = vi.fn();
  newest(old).subscribe({ next: text => seen.push(text), complete: ended });
  newest(fresh).subscribe(text => seen.push(text));
  // The older caller is completed as soon as the newer one subscribes, before either has an
  // answer, so whoever waits for its end isn't left hanging.
  expect(ended).toHaveBeenCalledOnce();
  fresh.next('fresh');
  old.next('old');
  expect(seen).toEqual(['fresh']);
});

test('what serves a page is asked for again by itself, also while the line holds', async () => {
  vi.useFakeTimers();
  // `connected` never tells of a line that is back, so a second asking can only come from the
  // helper's own waiting.
  const injector = rootInjector({ provide: VirtualDeviceSignalRService, useValue: { connected: NEVER } });
  const types = runInInjectionContext(injector, untilHad);
  const ask = vi.fn().mockRejectedValueOnce({ message: 'busy' }).mockResolvedValue('types');
  // `defer` calls `ask` at each subscription. A promise handed over directly would be the same
  // rejected one at every try.
  const had = firstValueFrom(types(defer(ask)));
  await vi.runAllTimersAsync();
  expect(await had).toBe('types');
  vi.useRealTimers();
});

// Each guard comes as a function, since it injects what it needs and so has to be called within
// the injection context of `setUp`.
describe.each([
  ['a press', busyGuard],
  ['an order', () => orderGuard({ thing: () => 'repair 7' })],
])('%s', (kind, guard) => {
  // Where the two kinds part, the expected values do too: a press ends with its page or with its
  // patience, an order goes on until it is answered.
  const isOrder = kind === 'an order';
  const told = vi.fn();
  const warned = vi.fn();
  const done = vi.fn();
  const changed = vi.fn();
  let leave: () => void;
  let answer: Subject<string>;

  // Presses once itself, so each test starts with a call under way. Without an element the guard
  // finds no page whose showing it could wait for.
  function setUp(element?: object) {
    const toast = { ...inPassing, error: told, warn: warned, hint: vi.fn(), settle: vi.fn() } as unknown as ToastService;
    const injector = rootInjector(
      { provide: ToastService, useValue: toast },
      { provide: ElementRef, useValue: element && new ElementRef(element) },
    );
    // `Orders` emits when something at the server may have changed. A press has no part in that,
    // so its count stays at 0 throughout.
    injector.get(Orders).subscribe(changed);
    leave = () => injector.destroy();
    const saving = runInInjectionContext(injector, guard);
    // `answer` is read at the moment of the press. A test that wants a second call has to put a
    // new Subject there first, as one that has failed or completed would end the new call at once.
    const press = () => saving(answer, done);
    press();
    return { saving, press };
  }

  // Lets waiting promises and timers of no length run without using up any of the patience.
  const settled = () => vi.advanceTimersByTimeAsync(0);
  async function succeed() {
    answer.next('saved');
    answer.complete();
    await settled();
  }

  // The spies are shared by all tests of this block, so their calls have to be forgotten before
  // each one.
  beforeEach(() => {
    vi.useFakeTimers();
    vi.clearAllMocks();
    answer = new Subject();
  });
  afterEach(() => void vi.useRealTimers());

  test('does nothing while the last one is under way, and counts again once that has failed', async () => {
    const { saving, press } = setUp();
    // Had this press got through, both would listen to the same answer, and the refusal would be
    // told twice.
    press();
    answer.error({ message: 'refused' });
    await settled();
    expect([told.mock.calls, saving.active()]).toEqual([[['refused']], false]);
    answer = new Subject();
    press();
    await succeed();
    expect([done.mock.calls.map(([result]) => result), saving.active()]).toEqual([['saved'], false]);
    // The refusal, too, may tell of what somebody else has changed.
    expect(changed).toHaveBeenCalledTimes(isOrder ? 2 : 0);
  });

  const ends = isOrder ? 'is said to be open, stays under way and counts when it is answered' : 'has failed, whatever comes later';
  test(`without an answer for long ${ends}`, async () => {
    const { saving } = setUp();
    await vi.advanceTimersByTimeAsync(patience);
    // After 30,000 ms the press has failed with a timeout, told as an error. The order only gets a
    // warning, and `Orders` emits, because the server may have carried it out.
    expect([told, warned, changed].map(({ mock }) => mock.calls.length)).toEqual(isOrder ? [0, 1, 1] : [1, 0, 0]);
    expect(saving.active()).toBe(isOrder);
    // The timeout has ended the press's subscription, so this answer reaches nobody. The order
    // still listens, and `done` runs once.
    await succeed();
    expect([done.mock.calls.length, saving.active()]).toEqual([isOrder ? 1 : 0, false]);
  });

  test(`whose page is gone ${isOrder ? 'counts all the same' : 'does nothing'}`, async () => {
    setUp();
    // Comes before the answer: `takeUntilDestroyed` cuts the press off here, while the order has
    // to outlive its page.
    leave();
    await succeed();
    expect([done.mock.calls.length, changed.mock.calls.length]).toEqual(isOrder ? [1, 1] : [0, 0]);
  });

  test('that is lost on the way may have been carried out, if it is an order and has left the phone', async () => {
    const { press } = setUp();
    answer.error(new LostConnection('cut'));
    await settled();
    answer = new Subject();
    // Counts only because the lost call has freed the button. For the order, the first loss is a
    // warning and a change, the second, which never left the phone, a plain error: one of each.
    // The press tells both as errors.
    press();
    answer.error(new LostConnection('offline', false));
    await settled();
    expect([told, warned, changed].map(({ mock }) => mock.calls.length)).toEqual(isOrder ? [1, 1, 1] : [2, 0, 0]);
  });

  test('answered while another page covers its own leads on from there once that shows again', async () => {
    const title = { textContent: 'Repair' };
    // `closest` gives the page itself, so the element is its own page, and the event sent to it
    // further down is heard by whoever waits for it to show.
    const page = Object.assign(new EventTarget(), { closest: () => page, querySelector: () => title });
    const lead = vi.fn();
    // A press calls `done` only when its page shows again. An order calls it as soon as it is
    // answered, and what `done` gives back is the step that waits for the page.
    done.mockImplementationOnce(() => (isOrder ? lead : lead()));
    const { saving } = setUp(page);
    await succeed();
    // The patience counts up to the answer only. Time spent under another page must not turn an
    // answered call into a failed one.
    await vi.advanceTimersByTimeAsync(patience);
    expect([lead.mock.calls.length, told.mock.calls.length, saving.active()]).toEqual([0, 0, true]);
    page.dispatchEvent(new Event('ionViewDidEnter'));
    await settled();
    expect([lead.mock.calls.length, saving.active()]).toEqual([1, false]);
  });

  test('holds its button until what it led to is there', async () => {
    const next = new Subject<void>();
    const led = firstValueFrom(next);
    // The guard waits for the promise that `done` returns or, for an order, for the one that the
    // returned step gives. Until then a second press would still find the old page.
    done.mockReturnValueOnce(isOrder ? () => led : led);
    const { saving } = setUp();
    await succeed();
    expect(saving.active()).toBe(true);
    next.next();
    await settled();
    expect(saving.active()).toBe(false);
  });
});

// An order is open when nobody can say whether it was carried out. With 502 and 504 it was the
// gateway that answered, not the server behind it. A refusal, or a request that never went out,
// leaves no doubt.
test.each([
  ['one whose answer was lost', new LostConnection('cut'), true],
  ['one that has never left the phone', new LostConnection('offline', false), false],
  ['one that a gateway has given up', new SwaggerException('', 504, '', new Headers()), true],
  ['one whose server has left its gateway', new SwaggerException('', 502, '', new Headers()), true],
  ['one that its server has refused', { message: 'no' }, false],
])('%s is open', (_, failure, expected) => expect(isOpen(failure)).toBe(expected));

describe('an order', () => {
  const keep = vi.fn();
  const settle = vi.fn();
  const warn = vi.fn();
  afterEach(() => void vi.useRealTimers());

  /** On a page with a title. Each answer is for one press. */
  function setUp(options?: Partial<Parameters<typeof orderGuard>[0]>) {
    vi.clearAllMocks();
    // The spaces around the title are there on purpose: the message is expected to begin with
    // "Repair", without them.
    const page = Object.assign(new EventTarget(), { querySelector: () => ({ textContent: ' Repair ' }) });
    const injector = rootInjector(
      { provide: ToastService, useValue: { ...inPassing, keep, settle, warn } },
      { provide: ElementRef, useValue: new ElementRef({ closest: (selector: string) => (selector === '.ion-page' ? page : null) }) },
    );
    const saving = runInInjectionContext(injector, () => orderGuard({ thing: () => 'repair 7', ...options }));
    const press = () => {
      const answer = new Subject<void>();
      saving(answer);
      return answer;
    };
    return { saving, press, injector };
  }

  // Without a `name` the page's title tells which order it was; with one, the name goes first. It
  // has to be known although the page has gone by the time of the failure.
  test.each([
    ['Repair', undefined],
    ['WO202600005', { name: () => 'WO202600005' }],
  ])('whose page has been left tells of "%s" what has failed, and lets it stand', async (name, options) => {
    const { press, injector } = setUp(options);
    const answer = press();
    injector.destroy();
    answer.error({ message: 'Disk full' });
    // With the page gone, the failure goes to `keep`, to stand until it is read. This test runs on
    // real timers, so it waits for the message instead of moving the clock.
    await vi.waitFor(() => expect(keep).toHaveBeenCalledWith(expect.objectContaining({ kind: 'error', text: `${name}\r\nDisk full` })));
  });

  test('that is answered late takes away that it had no answer', async () => {
    vi.useFakeTimers();
    const { press, injector } = setUp();
    const answer = press();
    injector.destroy();
    await vi.advanceTimersByTimeAsync(patience);
    // The patience has run out, so one message stands that there was no answer. The answer must
    // take exactly that away, and completing without a value is enough of one.
    expect([keep, settle].map(({ mock }) => mock.calls.length)).toEqual([1, 0]);
    answer.complete();
    await vi.advanceTimersByTimeAsync(0);
    expect(settle).toHaveBeenCalledOnce();
  });

  test('that may be given once more holds its button and its thing until it has had no answer for long', async () => {
    vi.useFakeTimers();
    const { saving, press, injector } = setUp({ isRepeatable: () => true });
    const orders = injector.get(Orders);
    // Both are held directly in `Orders`, beside the button's own order, and never answered. Only
    // the first may be given once more, so after 30,000 ms "repair 7" is free and "new repair"
    // still held.
    orders.holding('repair 7', new Subject(), { isRepeatable: true }).subscribe();
    orders.holding('new repair', new Subject()).subscribe();
    const first = press();
    const isHeld = () => [saving.active(), orders.isHeld('repair 7'), orders.isHeld('new repair')];
    expect(isHeld()).toEqual([true, true, true]);
    await vi.advanceTimersByTimeAsync(patience);
    expect(isHeld()).toEqual([false, false, true]);
    press();
    // The first try ends while the second is under way. If its end freed the button, a third press
    // could slip in.
    first.error(new LostConnection('The answer took too long.'));
    await vi.advanceTimersByTimeAsync(0);
    // The end of the first is neither told again nor that of the second.
    expect([saving.active(), warn.mock.calls.length]).toEqual([true, 1]);
  });

  test('that fails after a later try has been carried out has not failed', async () => {
    vi.useFakeTimers();
    const { press, injector } = setUp({ isRepeatable: () => true });
    const first = press();
    await vi.advanceTimersByTimeAsync(patience);
    press().complete();
    // Once the page has been left, a failure would go to `keep`, as tested above. That is why an
    // untouched `keep` proves that the first try's failure is passed over.
    injector.destroy();
    first.error({ message: 'Somebody else was quicker' });
    await vi.advanceTimersByTimeAsync(0);
    expect(keep).not.toHaveBeenCalled();
  });
});

describe('a paged list', () => {
  interface Row {
    id: number;
  }
  // Builds a list in pages of two. Each request lands in `asked` with its own `answer` and `fail`,
  // so a test can settle them in any order, and its expectations can follow without waiting, since
  // a Subject delivers at once.
  function setUp(options: { endless?: boolean; whole?: boolean; place?: ListPlace<Row> } = {}) {
    const asked: { page: PageRequest<Row>; question: string; answer: (ids: number[], totalCount?: number) => void; fail: () => void }[] =
      [];
    // Held in an object because the list reads the text through a function at each refresh; a test
    // changes it after the list has been built.
    const search = { text: '' };
    const stale = vi.fn();
    const list = new PagedList<Row, string>(
      (question, page) => {
        const reply = new Subject<{ items: Row[]; totalCount?: number }>();
        asked.push({
          page,
          question,
          answer: (ids, totalCount) => {
            reply.next({ items: ids.map(id => ({ id })), totalCount });
            reply.complete();
          },
          fail: () => reply.error({ message: 'lost' }),
        });
        return reply;
      },
      () => search.text,
      { size: 2, key: row => row.id, ...options },
      stale,
    );
    return { list, asked, search, stale, ids: () => list.rows().map(row => row.id) };
  }

  test('grows to its end without a row twice, and with those that came meanwhile', () => {
    const { list, asked, ids } = setUp();
    void list.refresh();
    expect([list.coming(), list.empty()]).toEqual([true, false]);
    asked[0].answer([1, 2], 5);
    void list.loadMore();
    // Is ignored, as a page is already under way: only two requests have been made by now.
    void list.loadMore();
    expect(asked.map(({ page }) => [page.skipCount, page.last?.id])).toEqual([
      [0, undefined],
      [2, 2],
    ]);
    // Row 2 comes a second time and is left out, but still counts as given: 2 + 2 makes the next
    // page start at 4, not at 3.
    asked[1].answer([2, 3], 5);
    expect(ids()).toEqual([1, 2, 3]);
    void list.loadMore();
    expect(asked[2].page.skipCount).toBe(4);
    // Now 5 of 5 rows have been given, yet only 4 are held, so one has come in further up. The
    // list asks for all 5 from the start and finds row 9.
    asked[2].answer([4], 5);
    expect(asked[3].page).toEqual({ skipCount: 0, maxResultCount: 5 });
    asked[3].answer([9, 1, 2, 3, 4], 5);
    expect(ids()).toEqual([9, 1, 2, 3, 4]);
    expect([list.ended(), list.loading()]).toEqual([true, false]);
  });

  test('misses no row where one has gone', () => {
    const { list, asked, ids } = setUp();
    void list.refresh();
    asked[0].answer([1, 2], 4);
    // Taking a row away lowers the count of those given from 2 to 1. Asking from 2 would jump over
    // row 3, which has moved up by one.
    list.update(rows => rows.slice(1));
    void list.loadMore();
    expect(asked[1].page.skipCount).toBe(1);
    asked[1].answer([3, 4], 3);
    list.update(rows => rows.slice(1));
    expect([ids(), list.ended()]).toEqual([[3, 4], true]);

    void list.refresh();
    asked[2].answer([1, 2], 5);
    void list.loadMore();
    // The row goes while the page from 2 is under way. Its answer, 4 and 5, lacks row 3, so it is
    // dropped and asked for again from 1.
    list.update(rows => rows.slice(1));
    asked[3].answer([4, 5], 4);
    expect(asked[4].page.skipCount).toBe(1);
    asked[4].answer([3, 4, 5], 4);
    expect([ids(), list.ended()]).toEqual([[2, 3, 4, 5], true]);
  });

  test('asks a failed page again and keeps its rows', async () => {
    const { list, asked, ids, stale } = setUp();
    void list.refresh();
    asked[0].answer([1, 2], 4);
    const more = list.loadMore();
    asked[1].fail();
    await more;
    // The failure of a further page is told by `failure`, not by `stale`: the rows above it are as
    // good as before.
    expect([list.failure(), stale.mock.calls.length]).toEqual(['lost', 0]);
    void list.loadMore();
    expect(asked[2].page.skipCount).toBe(2);
    // A page without rows ends the list although the total says 4. Otherwise it would ask for the
    // same page again and again.
    asked[2].answer([], 4);
    expect([ids(), list.ended(), list.failure()]).toEqual([[1, 2], true, '']);
  });

  test('goes on with the question of its first page; another one takes the rows away at once', async () => {
    const { list, asked, ids, search, stale } = setUp();
    void list.refresh();
    asked[0].answer([1, 2], 4);
    search.text = 'pump';
    // The search text has changed but nothing was refreshed, so the next page still belongs to the
    // old question. Mixing the two would put rows of different searches into one list.
    void list.loadMore();
    asked[1].answer([3], 4);
    const same = list.refresh();
    expect([asked.map(({ question }) => question), ids()]).toEqual([['', '', 'pump'], []]);
    asked[2].fail();
    // A failed refresh resolves to false and doesn't reject. `stale` stays silent, since the other
    // question has left no old rows to warn of.
    expect([await same, list.empty(), list.missing(), stale.mock.calls.length]).toEqual([false, true, true, 0]);
    void list.refresh();
    expect([list.coming(), list.empty()]).toEqual([true, false]);
  });

  test('keeps its rows when the same can not be had anew, and says so', async () => {
    const { list, asked, ids, stale } = setUp();
    void list.refresh();
    asked[0].answer([1, 2], 4);
    const again = list.refresh();
    asked[1].fail();
    expect([await again, ids(), stale.mock.calls]).toEqual([false, [1, 2], [['lost']]]);
  });

  test('cleared, shows that it is loading, and not that it has nothing', async () => {
    const { list, asked, ids } = setUp();
    void list.refresh();
    asked[0].answer([1, 2], 2);
    list.clear();
    const again = list.refresh();
    // After `clear`, even the same question starts with no rows, so the list has to show that it
    // is loading, not that it is empty.
    expect([ids(), list.coming(), list.empty()]).toEqual([[], true, false]);
    asked[1].answer([3], 1);
    expect([await again, ids()]).toEqual([true, [3]]);
  });

  test('goes on in whole pages where the server never says that it ends', () => {
    const { list, asked, ids } = setUp({ endless: true });
    void list.refresh();
    for (const page of [[1, 2], [3], []]) {
      asked.at(-1)!.answer(page);
      void list.loadMore();
    }
    // Without a total the list goes on by its page size, not by the rows received: a page of one
    // row and one of none still move it on by 2.
    expect([ids(), asked.map(({ page }) => page.skipCount)]).toEqual([
      [1, 2, 3],
      [0, 2, 4, 6],
    ]);
  });

  test('drops what was asked before a refresh, and settles it', async () => {
    const { list, asked, ids } = setUp();
    void list.refresh();
    asked[0].answer([1, 2], 9);
    const more = list.loadMore();
    void list.refresh();
    // Would hang if the dropped request never settled. The list still counts as loading, because
    // the refresh that replaced it is under way.
    await more;
    expect(list.loading()).toBe(true);
    asked[1].answer([3, 4], 9);
    expect(ids()).toEqual([1, 2]);
    asked[2].answer([7], 1);
    expect([ids(), list.loading()]).toEqual([[7], false]);
    void list.refresh();
    asked[3].answer([], 0);
    // The list is known to be empty for this question, so it goes on saying so while it asks
    // again, instead of flickering to loading.
    void list.refresh();
    expect([list.coming(), list.empty()]).toEqual([false, true]);
  });

  test('renewed, is as the server has it by now, as far down as before', async () => {
    const { list, asked, ids } = setUp();
    void list.refresh();
    asked[0].answer([5, 4], 9);
    void list.loadMore();
    asked[1].answer([3], 9);
    const renewed = list.renew();
    // Asks for as many rows as are held, 2 + 1, in one request from the start. The old rows stay
    // until the answer replaces them.
    expect([ids(), asked[2].page]).toEqual([[5, 4, 3], { maxResultCount: 3, skipCount: 0 }]);
    asked[2].answer([6, 5, 3], 9);
    await renewed;
    void list.loadMore();
    expect([ids(), asked[3].page.skipCount]).toEqual([[6, 5, 3], 3]);
  });

  test('left for the next row before it has come anew, comes back to that one, also when the line was down', async () => {
    const { list, asked } = setUp({ place: new ListPlace<Row>() });
    void list.refresh();
    asked[0].answer([1, 2], 9);
    void list.loadMore();
    asked[1].answer([3, 4], 9);
    list.offset = 70;
    list.leave();
    const back = list.refresh();
    // Leaves again before the first return has its answer. That answer must not use up the second
    // leaving, so the next refresh asks for 4 rows too, and after its failure so does `renew`.
    list.leave();
    asked[2].answer([1, 2, 3, 4], 9);
    await back;
    const again = list.refresh();
    asked[3].fail();
    await again;
    void list.renew();
    expect(asked.map(({ page }) => page.maxResultCount)).toEqual([2, 2, 4, 4, 4]);
  });

  test('keeps what was pushed while its first page was under way', () => {
    const { list, asked, ids } = setUp();
    void list.refresh();
    list.update(rows => [{ id: 7 }, ...rows.filter(({ id }) => id !== 7)]);
    expect(ids()).toEqual([7]);
    // Row 7, pushed before the answer, keeps its place at the top and isn't added again from the
    // answer.
    asked[0].answer([1, 7], 2);
    expect(ids()).toEqual([7, 1]);
  });

  test('that comes whole has no next page, also when it could not be had anew', async () => {
    const place = new ListPlace<Row>();
    const left = setUp({ whole: true, place });
    const first = left.list.refresh();
    left.asked[0].answer([1, 2, 3]);
    await first;
    const { list, asked, ids } = setUp({ whole: true, place });
    const again = list.refresh();
    asked[0].fail();
    await again;
    // A failed refresh must not make the list forget that its three rows were all there are. No
    // second request may follow.
    void list.loadMore();
    expect([ids(), asked.length]).toEqual([[1, 2, 3], 1]);
  });

  test('built anew, begins with the rows that it had, and comes back to the one that was opened', async () => {
    const place = new ListPlace<Row>();
    const left = setUp({ place });
    const first = left.list.refresh();
    left.asked[0].answer([1, 2], 9);
    await first;

    const next = setUp({ place });
    const again = next.list.refresh();
    expect(next.ids()).toEqual([1, 2]);
    next.asked[0].answer([1, 2], 9);
    await again;
    void next.list.loadMore();
    next.asked[1].answer([3, 4], 9);
    next.list.offset = 70;
    next.list.leave();

    const last = setUp({ place });
    const back = last.list.refresh();
    // The new list asks for all 4 rows at once. With a first page of 2, the offset of 70 might lie
    // below the end of the list.
    expect(last.asked[0].page.maxResultCount).toBe(4);
    last.asked[0].answer([1, 2, 3, 4], 9);
    await back;
    // The return is used up with the answer: `isLeft` is false again, while the offset is there
    // for the page to scroll to.
    expect([last.list.target().offset, place.isLeft]).toEqual([70, false]);
  });
});
