/*
 * Scrolls through lists whose server loses, moves, miscounts or repeats rows between two pages,
 * and checks which rows a `PagedList` ends up with and that it ends at all. The servers are
 * functions that answer at once through `of`, so a test calls `refresh` once and then `loadMore`,
 * in a loop. Pages have three rows, so twelve rows take four pages if nothing changes.
 */
import { of } from 'rxjs';
import { describe, expect, test } from 'vitest';
import { PagedList, PageRequest } from './paged-list';

describe('of rows that go elsewhere while one scrolls, a paged list leaves no other out', () => {
  const all = Array.from({ length: 12 }, (_, index) => index + 1);
  const inAll = (ids: number[]) => ids.length;
  // With three of twelve skipped it counts 9, which looks like three rows gone: the list asks
  // again, for six rows from the top.
  const after = (ids: number[], skip: number) => ids.length - skip;

  test.each([
    // what goes before the second request, the third and so on, and what the server counts
    ['some that are held', [[2, 3]], inAll],
    ['all that are held', [[1, 2, 3]], inAll],
    ['more than are held', [[1, 3, 4, 5, 6]], inAll],
    ['more than are held, while others come in above', [[1, 3, 4, 5, 6]], inAll, [13]],
    ['some that were still to come', [[8, 11]], inAll],
    ['more while they are asked for again', [[1], [2], [3, 4], [5]], inAll],
    ['one before each answer', [...all.map(id => [id])], inAll],
    ['none, where the server counts only what is left', [], after],
    ['none, where the server counts fewer than it gives', [], () => 2],
  ])('%s', async (_, going, count, coming: number[] = []) => {
    let ids = all;
    let requests = 0;
    const list = new PagedList<number>(
      (_question, { skipCount, maxResultCount }) => {
        // Nothing goes before the first request, where the index is -1. With 2 and 3 gone before
        // the second, the total falls from 12 to 10, and the list asks again for five rows from 1
        // instead of three from 3.
        const gone = going[requests++ - 1] ?? [];
        ids = [...(requests === 2 ? coming : []), ...ids.filter(id => !gone.includes(id))];
        return of({ items: ids.slice(skipCount, skipCount + maxResultCount), totalCount: count(ids, skipCount) });
      },
      () => undefined,
      { size: 3, key: id => id },
    );
    await list.refresh();
    // The limit counts repeated requests too, and makes a list that never ends fail instead of
    // hang.
    while (!list.ended() && requests < 10) await list.loadMore();
    expect(list.ended()).toBe(true);
    // Rows that have gone may still be held, so only those left at the server are compared, in its
    // order.
    expect(list.rows().filter(id => ids.includes(id))).toEqual(ids);
  });
});

test.each([
  ['to the top', (ids: number[]) => [10, ...ids.filter(id => id !== 10)]],
  ['away from it', (ids: number[]) => [...ids.slice(2), 1, 2]],
])('a row that moves %s while one scrolls is no loss', async (_, move) => {
  let ids = Array.from({ length: 12 }, (_row, index) => index + 1);
  const list = listOf(({ skipCount, maxResultCount }) => ids.slice(skipCount, skipCount + maxResultCount), 12);
  await list.refresh();
  // With 10 moved to the top, the last page brings the list to 11 rows of 12, so it has all twelve
  // anew.
  ids = move(ids);
  while (!list.ended()) await list.loadMore();
  expect(list.rows()).toEqual(ids);
});

test.each([
  ['that gives the same page for ever', 12, () => [1, 2, 3]],
  ['that gives the same page for ever and no total', undefined, () => [1, 2, 3]],
  ['that counts more than it has', 99, ({ skipCount }: PageRequest) => [1, 2, 3, 4].slice(skipCount, skipCount + 3)],
])('a server %s is not asked for ever', async (_, totalCount, give) => {
  const list = listOf(give, totalCount);
  await list.refresh();
  // The first server needs the most calls, three, until 12 rows are skipped; later calls ask
  // nothing.
  for (let pages = 0; pages < 9; pages++) await list.loadMore();
  expect(list.ended()).toBe(true);
});

test('an empty row does not show, but counts: the next page begins where the last one ended', async () => {
  // The first page shows two rows but skips three. Going on from 2 would bring row 3 twice, as
  // there is no key here.
  const all = [1, null, 3, 4, 5] as number[];
  const list = new PagedList<number>(
    (_question, { skipCount, maxResultCount }) => of({ items: all.slice(skipCount, skipCount + maxResultCount), totalCount: all.length }),
    () => undefined,
    { size: 3 },
  );
  await list.refresh();
  while (!list.ended()) await list.loadMore();
  expect(list.rows()).toEqual([1, 3, 4, 5]);
});

/**
 * Without the key, the list would neither drop rows it holds already nor look for those it missed.
 */
function listOf(give: (page: PageRequest) => number[], totalCount?: number): PagedList<number> {
  return new PagedList(
    (_question, page) => of({ items: give(page), totalCount }),
    (): unknown => undefined,
    { size: 3, key: id => id },
  );
}
