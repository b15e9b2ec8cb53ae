import { list, number, RecordType, value } from '../kit/field';
import { Json, record } from '../kit/record';

/** One page of a list. Its rows stay the server's own JSON: times are texts, and members that no record knows are kept. */
export class PagedResultDto<Row = unknown> extends record({ items: list(value), totalCount: number }) {
  declare items: Row[] | undefined;
}

export function pageOf<T>() {
  return PagedResultDto as RecordType<PagedResultDto<Json<T>>>;
}
