import type { Query } from './query';

/** The page that a request asks for. Only its rows are written out, however many there are. */
export function page<Row, Item>(rows: Row[], query: Query, write: (row: Row) => Item) {
  const skip = query.number('SkipCount') ?? 0;
  const size = query.number('MaxResultCount') ?? 10;
  return { totalCount: rows.length, items: rows.slice(skip, skip + size).map(write) };
}
