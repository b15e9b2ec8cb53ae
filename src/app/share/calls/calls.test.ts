import { Subject } from 'rxjs';
import { describe, expect, test, vi } from 'vitest';
import { busyGuard } from './busy';
import { newestOnly } from './newest';
import { pagedList, PageRequest } from './paged-list';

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

test('an action under way does not start again, and can once it has failed', () => {
  const saving = busyGuard();
  const sent = vi.fn();
  let answer = new Subject<void>();
  const press = () => saving(answer).subscribe({ error: sent });
  press();
  press();
  expect(answer.observed && saving.active()).toBe(true);
  answer.error('refused');
  expect(sent).toHaveBeenCalledOnce();
  answer = new Subject();
  press();
  expect(answer.observed).toBe(true);
});

describe('a paged list', () => {
  interface Row {
    id: number;
  }
  function setUp(endless = false) {
    const asked: { page: PageRequest; answer: (ids: number[], totalCount?: number) => void; fail: () => void }[] = [];
    const list = pagedList<Row>(
      page => {
        const reply = new Subject<{ items: Row[]; totalCount?: number }>();
        asked.push({
          page,
          answer: (ids, totalCount) => {
            reply.next({ items: ids.map(id => ({ id })), totalCount });
            reply.complete();
          },
          fail: () => reply.error({ message: 'lost' }),
        });
        return reply;
      },
      { size: 2, key: row => row.id, endless },
    );
    return { list, asked, ids: () => list.rows().map(row => row.id) };
  }

  test('grows to its end without a row twice', async () => {
    const { list, asked, ids } = setUp();
    void list.refresh();
    expect([list.loading(), list.empty()]).toEqual([true, false]);
    asked[0].answer([1, 2], 5);
    void list.loadMore();
    void list.loadMore();
    expect(asked.map(({ page }) => page.skip)).toEqual([0, 2]);
    asked[1].answer([2, 3], 5);
    expect(ids()).toEqual([1, 2, 3]);
    void list.loadMore();
    expect(asked[2].page.skip).toBe(4);
    asked[2].answer([4], 5);
    expect([list.ended(), list.loading()]).toEqual([true, false]);
  });

  test('asks a failed page again and keeps its rows', async () => {
    const { list, asked, ids } = setUp();
    void list.refresh();
    asked[0].answer([1, 2], 4);
    const more = list.loadMore();
    asked[1].fail();
    await more;
    expect(list.failure()).toBe('lost');
    void list.loadMore();
    expect(asked[2].page.skip).toBe(2);
    asked[2].answer([], 4);
    expect([ids(), list.ended(), list.failure()]).toEqual([[1, 2], true, '']);
  });

  test('is empty, not loading for ever, when another question fails', async () => {
    const { list, asked } = setUp();
    void list.refresh();
    asked[0].answer([1, 2], 4);
    list.clear();
    const fresh = list.refresh();
    expect(list.empty()).toBe(false);
    asked[1].fail();
    expect([await fresh, list.empty(), list.ended()]).toEqual([false, true, true]);
  });

  test('goes on in whole pages where the server never says that it ends', () => {
    const { list, asked, ids } = setUp(true);
    void list.refresh();
    for (const page of [[1, 2], [3], []]) {
      asked.at(-1)!.answer(page);
      void list.loadMore();
    }
    expect([ids(), asked.map(({ page }) => page.skip)]).toEqual([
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
    await more;
    expect(list.loading()).toBe(true);
    asked[1].answer([3, 4], 9);
    expect(ids()).toEqual([1, 2]);
    asked[2].answer([7], 1);
    expect([ids(), list.loading()]).toEqual([[7], false]);
    void list.refresh();
    asked[3].answer([], 0);
    expect(list.empty()).toBe(true);
  });
});
