import { signal } from '@angular/core';

export interface HeldRows<T> {
  rows: T[];
  /** How many rows the server has given, or skipped over, those left out as known included. */
  skip: number;
  total?: number;
  /** Why the last page asked for didn't come, in words. */
  failure?: string;
}

/** What a list holds and how it stands. Kept outside its page, it lets a page built anew go on there. */
export class ListPlace<T, Q = unknown> {
  readonly loaded = signal<HeldRows<T>>({ rows: [], skip: 0 });
  /** What the rows were asked with. */
  readonly question = signal<Q | undefined>(undefined);
  /** Where the list area stands, in pixels. */
  offset = 0;
  /** Whether a row was opened since, from which the user comes back to where he was. */
  isLeft = false;
}
