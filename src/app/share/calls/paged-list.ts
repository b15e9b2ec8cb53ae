import { computed, signal } from '@angular/core';
import { finalize, lastValueFrom, map, Observable } from 'rxjs';
import { failureText } from './failure-text';
import { newestOnly } from './newest';

export interface PageRequest {
  size: number;
  skip: number;
}

interface PageReply<T> {
  items?: T[] | null;
  totalCount?: number | null;
}

interface PagedListOptions<T> {
  size?: number;
  /** What tells one row from another: rows that moved to a later page between two requests don't show twice. */
  key?: (row: T) => unknown;
  /** For a server that never says where the list ends: it is asked for whole pages as long as the user scrolls on. */
  endless?: boolean;
}

interface Loaded<T> {
  rows: T[];
  /** How many rows the server has given, or skipped over, those left out as known included. */
  skip: number;
  total?: number;
}

/**
 * The rows of a list that its server gives page by page. Every first page voids what was asked before it, so rows of an
 * old search never stand in a new list; a page that failed is asked again by the next `loadMore`.
 */
export class PagedList<T> {
  private readonly loaded = signal<Loaded<T>>({ rows: [], skip: 0 });
  private readonly running = signal<PageRequest | undefined>(undefined);
  private readonly newest = newestOnly();

  readonly rows = computed(() => this.loaded().rows);
  readonly loading = computed(() => this.running() !== undefined);
  /** False until the first answer, so that "nothing here" never flashes up while loading. */
  readonly empty = computed(() => this.loaded().total !== undefined && !this.rows().length);
  /** Why the last page asked for didn't come, in words; blank once one has. */
  readonly failure = signal('');
  /** Whether it has nothing to show but its failure. */
  readonly missing = computed(() => this.empty() && this.failure() !== '');
  readonly ended = computed(() => this.loaded().skip >= (this.loaded().total ?? Infinity));

  constructor(
    private readonly ask: (page: PageRequest) => Observable<PageReply<T> | null>,
    private readonly options: PagedListOptions<T> = {},
  ) {}

  /**
   * Replaces the rows by a fresh first page; until it arrives the old ones stay. Resolves when it is settled: with false
   * when it failed or was overtaken.
   */
  refresh(size = this.options.size ?? 20): Promise<boolean> {
    return this.load({ size, skip: 0 });
  }

  /** Drops the rows, for when the next first page answers another question; `known` ones stand there until it comes. */
  clear(known: T[] = []): void {
    this.loaded.set({ rows: known, skip: known.length });
  }

  loadMore(): Promise<boolean> {
    if (this.loading() || this.ended()) return Promise.resolve(false);
    return this.load({ size: this.options.size ?? 20, skip: this.loaded().skip });
  }

  /** Changes rows in place, for what was pushed or done since they were loaded. */
  update(change: (rows: T[]) => T[]): void {
    this.loaded.update(loaded => ({ ...loaded, rows: change(loaded.rows) }));
  }

  private load(page: PageRequest): Promise<boolean> {
    this.running.set(page);
    const call = this.newest(this.ask(page)).pipe(
      map(reply => this.take(reply ?? {}, page)),
      // An overtaken call ends while the newer one is under way.
      finalize(() => this.running() === page && this.running.set(undefined)),
    );
    return lastValueFrom(call, { defaultValue: false }).catch(failure => {
      // Without a first page there is nothing to go on from.
      if (!this.rows().length) this.loaded.set({ rows: [], skip: 0, total: 0 });
      this.failure.set(failureText(failure));
      return false;
    });
  }

  private take({ items, totalCount }: PageReply<T>, page: PageRequest): true {
    const { key, endless } = this.options;
    const rows = items ?? [];
    const before = page.skip ? this.rows() : [];
    const known = new Set(key && before.map(key));
    const given = endless ? page.size : rows.length;
    const skip = page.skip + given;
    // An empty page is the end whatever the total says: rows may have gone while paging.
    const total = given ? (totalCount ?? Infinity) : skip;
    this.failure.set('');
    this.loaded.set({ rows: [...before, ...(key ? rows.filter(row => !known.has(key(row))) : rows)], skip, total });
    return true;
  }
}

export function pagedList<T>(ask: (page: PageRequest) => Observable<PageReply<T> | null>, options?: PagedListOptions<T>): PagedList<T> {
  return new PagedList(ask, options);
}
