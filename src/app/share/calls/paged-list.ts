import { computed, DestroyRef, ElementRef, inject, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { catchError, EMPTY, finalize, lastValueFrom, map, Observable, of, switchMap } from 'rxjs';
import { ToastService } from '../../core/message/toast.service';
import { rows } from '../../core/service-proxies/kit/rows';
import { freshness, whenLineIsBack } from '../virtual-device/when-line-is-back';
import { failureText } from './failure-text';
import { HeldRows, ListPlace } from './list-place';
import { newestOnly } from './newest';
import { coverOf } from './shown';

// The compiler can't know the rows before it has seen what asks for them: who needs the last one names its type there.
// eslint-disable-next-line @typescript-eslint/no-explicit-any
export interface PageRequest<T = any> {
  maxResultCount: number;
  skipCount: number;
  /** The last row held, for servers that go on from its time. None for a first page. */
  last?: T;
}

interface PageReply<T> {
  items?: T[] | null;
  totalCount?: number | null;
}

/** A page with the list's total, or bare rows where the server gives no more. */
type Reply<T> = PageReply<T> | T[] | null | undefined;

interface Answer<T> {
  /** As it was asked for in the end. */
  page: PageRequest;
  given: T[];
  /** How many rows the server has given, with the empty ones, which don't show. */
  count: number;
  totalCount?: number | null;
}

interface PagedListOptions<T> {
  size?: number;
  /**
   * What tells one row from another: those that moved to a later page between two requests don't show twice, and those that moved to
   * an earlier one aren't left out.
   */
  key?(row: T): unknown;
  /** Whether the first page holds all there is. */
  whole?: boolean;
  /** For a server that never says where the list ends: it is asked for whole pages as long as the user scrolls on. */
  endless?: boolean;
  /** For a list that comes back to where it was left for one of its rows. Others begin at their top. */
  place?: ListPlace<T>;
}

/**
 * The rows of a list that its server gives page by page. Every first page takes the question as it stands, every next one goes
 * on with it, whatever has been typed or ticked since. A page that failed is asked again by the next `loadMore`.
 */
export class PagedList<T, Q = unknown> {
  private readonly place: ListPlace<T, Q>;
  private readonly running = signal<PageRequest | undefined>(undefined);
  private readonly newest = newestOnly();
  private readonly size: number;
  /** Made while a page is under way, which may have been read before them. */
  private changes: ((rows: T[]) => T[])[] = [];

  /** What the rows on screen were asked with. */
  readonly question = computed(() => this.place.question());
  readonly rows = computed(() => this.loaded().rows);
  readonly loading = computed(() => this.running() !== undefined);
  /** Whether it has nothing to show yet. */
  readonly coming = computed(() => this.loading() && !this.rows().length && !this.empty());
  /** False until the first answer, so that "nothing here" never flashes up while loading. */
  readonly empty = computed(() => this.loaded().total !== undefined && !this.rows().length);
  /** Why the last page asked for didn't come, in words; blank once one has. */
  readonly failure = computed(() => this.loaded().failure ?? '');
  /** Whether it has nothing to show but its failure. */
  readonly missing = computed(() => this.empty() && this.failure() !== '');
  /** For `<app-awaited>`, in place of rows that could not be had. */
  readonly awaited = { loading: this.loading, failure: this.failure, reload: () => void this.refresh() };
  /** Whether there is no next page, as before the first one has come. */
  readonly ended = computed(() => this.loaded().skip >= (this.loaded().total ?? 0));
  /** Where the list area is to stand, in pixels: a new value with each first page that doesn't leave it where it is. */
  readonly target;
  /** Whether the newest first page didn't come, so that the rows may be old. */
  isOutdated = false;
  private askedAt = 0;

  constructor(
    private readonly ask: (question: Q, page: PageRequest) => Observable<Reply<T>>,
    private readonly current: () => Q,
    readonly options: PagedListOptions<T> = {},
    /** Told why rows that stay on screen could not be renewed. */
    private readonly stale: (failure: string) => void = () => undefined,
  ) {
    this.place = (options.place as ListPlace<T, Q> | undefined) ?? new ListPlace<T, Q>();
    this.size = options.size ?? 20;
    this.target = signal({ offset: this.place.isLeft ? this.place.offset : 0 });
  }

  /** Whether the rows on screen were had a while ago. */
  get isOld(): boolean {
    return !this.isOutdated && this.question() !== undefined && Date.now() - this.askedAt > freshness;
  }

  /** Where the list area stands: kept by whoever shows the rows. */
  get offset(): number {
    return this.place.offset;
  }
  set offset(offset: number) {
    this.place.offset = offset;
  }

  /**
   * Asks for the first page anew. Rows that answer the same question stay until it comes, others go at once, as does a failure.
   * Resolves when it is settled: with false when it failed or was overtaken.
   */
  async refresh(): Promise<boolean> {
    const question = untracked(this.current);
    const isSame = keyOf(question) === keyOf(this.question());
    // Other rows have nothing to come back to.
    const isBack = (this.place.isLeft &&= isSame);
    if (!isSame || this.missing()) this.clear();
    if (!isSame || !this.options.place) this.target.set({ offset: 0 });
    this.place.question.set(question);
    // Whoever comes back to a place further down looks at rows of later pages.
    const isAnswered = await this.load({ maxResultCount: isBack ? this.heldSize() : this.size, skipCount: 0 });
    if (isAnswered && isBack) this.place.isLeft = false;
    return isAnswered;
  }

  /** For what the user asks anew: he reads it from its top, unless he comes back to where he left it. */
  restart(): Promise<boolean> {
    if (!this.place.isLeft) this.target.set({ offset: 0 });
    return this.refresh();
  }

  loadMore(): Promise<boolean> {
    if (this.loading() || this.ended() || this.options.whole) return Promise.resolve(false);
    return this.load({ maxResultCount: this.size, skipCount: this.loaded().skip, last: this.rows().at(-1) });
  }

  /** Has all rows anew while they stay where they are: for what was missed while the line was down. */
  renew(): Promise<boolean> {
    if (this.question() === undefined || this.missing()) return this.refresh();
    return this.load({ maxResultCount: this.heldSize(), skipCount: 0 });
  }

  /** Forgets the rows, for a page that begins anew with each visit. */
  clear(): void {
    this.loaded.set({ rows: [], skip: 0 });
  }

  /** Remembers the place when a row is opened. */
  leave(): void {
    // What is still on its way would use up the place. Whoever comes back asks for it again.
    this.newest(EMPTY).subscribe();
    this.place.isLeft = true;
  }

  /**
   * Changes rows in place, for what was pushed or done since they were loaded. Those added or left out are so at the server, too. A
   * first page under way gets the same change.
   */
  update(change: (rows: T[]) => T[]): void {
    if (this.running()) this.changes.push(change);
    this.loaded.update(loaded => changed(loaded, change));
  }

  private heldSize(): number {
    return Math.max(this.size, this.rows().length);
  }

  private get loaded() {
    return this.place.loaded;
  }

  private load(page: PageRequest): Promise<boolean> {
    this.running.set(page);
    if (!page.skipCount) this.askedAt = Date.now();
    this.changes = [];
    const call = this.newest(this.answer(page)).pipe(
      map(answer => this.take(answer)),
      // An overtaken call ends while the newer one is under way.
      finalize(() => this.running() === page && this.running.set(undefined)),
    );
    return lastValueFrom(call, { defaultValue: false }).catch(failure => {
      // Without a first page there is nothing to go on from.
      const held = this.rows().length ? this.loaded() : { rows: [], skip: 0, total: 0 };
      this.loaded.set({ ...held, failure: failureText(failure) });
      this.isOutdated ||= !page.skipCount;
      if (!page.skipCount && this.rows().length) this.stale(this.failure());
      return false;
    });
  }

  /**
   * Where rows have gone since the last page, those to come have moved up, and the next page would leave some out. It is asked for
   * again from as many rows further up.
   */
  private answer(page: PageRequest, total = this.loaded().total ?? 0): Observable<Answer<T>> {
    return this.ask(this.question()!, page).pipe(
      switchMap(reply => {
        const answer = answerOf(page, reply);
        const { totalCount } = answer;
        if (!page.skipCount || !this.options.key || totalCount == null) return of(answer);
        const gone = total === Infinity ? 0 : total - totalCount;
        if (gone <= 0) return this.completed(answer, totalCount);
        // A list that shrinks faster than it can be asked for is had from its top.
        const isAgain = page.maxResultCount > this.size;
        const skipCount = isAgain ? 0 : Math.max(0, page.skipCount - gone);
        const maxResultCount = page.maxResultCount + page.skipCount - skipCount;
        return this.answer({ ...page, skipCount, maxResultCount }, totalCount);
      }),
    );
  }

  /**
   * A row that changes its place while one scrolls can slip past all pages, or push another one past them. Whoever gets to the end with
   * fewer rows than there are has all of them anew.
   */
  private completed(answer: Answer<T>, totalCount: number): Observable<Answer<T>> {
    const held = this.rows().length + this.fresh(answer.given).length;
    if (held >= totalCount || answer.page.skipCount + answer.count < totalCount) return of(answer);
    const whole = { skipCount: 0, maxResultCount: totalCount };
    return this.ask(this.question()!, whole).pipe(
      map(reply => answerOf(whole, reply)),
      // A server that can't count, or gives no more at once, is left at that.
      map(all => (all.given.length > held ? all : answer)),
      catchError(() => of(answer)),
    );
  }

  /** Those of a next page that aren't held yet. */
  private fresh(given: T[]): T[] {
    const { key } = this.options;
    if (!key) return given;
    const known = new Set(this.rows().map(key));
    return given.filter(row => !known.has(key(row)));
  }

  private take(answer: Answer<T>): true {
    const { page, given, totalCount } = answer;
    const { endless, whole } = this.options;
    const isFirst = !page.skipCount;
    const count = endless ? page.maxResultCount : answer.count;
    const skip = page.skipCount + count;
    const added = isFirst ? given : this.fresh(given);
    const loaded: HeldRows<T> = {
      rows: isFirst ? given : [...this.rows(), ...added],
      skip,
      // An empty page is the end whatever the total says: rows may have gone while paging. Without a total, so is one that is known.
      total: whole || !count ? skip : (totalCount ?? (endless || added.length ? Infinity : skip)),
    };
    this.isOutdated &&= !isFirst;
    this.loaded.set(isFirst ? this.changes.reduce(changed, loaded) : loaded);
    return true;
  }
}

/** Any list, for what shows its rows. */
export type RowSource<T = unknown> = Pick<PagedList<T>, keyof PagedList<T>>;

/**
 * A page's list: `pagedList(() => ({ filter: this.filterText() }), (question, page) => this.devices.getDevices({ ...question, ...page }))`.
 * It asks when told to, by `refresh` and `loadMore`, and by itself for what could not be had once the line is back.
 */
export function pagedList<T, Q>(
  question: () => Q,
  ask: (question: Q, page: PageRequest) => Observable<Reply<T>>,
  options?: PagedListOptions<T>,
): PagedList<T, Q> {
  const toast = inject(ToastService);
  const page = inject(DestroyRef);
  const element = inject<ElementRef<Element>>(ElementRef, { optional: true })?.nativeElement;
  const list = new PagedList<T, Q>(
    (asked, request) => ask(asked, request).pipe(takeUntilDestroyed(page)),
    question,
    options,
    // While another page covers the rows, they concern nobody.
    failure => void (coverOf(element) ?? toast.aside(failure)),
  );
  whenLineIsBack(
    () => list.isOutdated || list.failure() !== '',
    () => void (list.isOutdated ? list.renew() : list.loadMore()),
  );
  return list;
}

/** Has rows anew that were had a while ago, once the line is back: nobody has told the phone what has changed since. */
export function renewOld(list: () => RowSource): void {
  const element = inject<ElementRef<Element>>(ElementRef).nativeElement;
  whenLineIsBack(
    // What lies beneath another page is asked for when it shows again.
    () => list().isOld && !coverOf(element),
    () => void list().renew(),
  );
}

function answerOf<T>(page: PageRequest, reply: Reply<T>): Answer<T> {
  const [given, totalCount] = Array.isArray(reply) ? [reply] : [reply?.items, reply?.totalCount];
  const count = given?.length ?? 0;
  // A server that counts fewer than it gives can't tell where the list ends.
  const isWrong = count && (totalCount ?? 0) < page.skipCount + count;
  return { page, given: rows(given), count, totalCount: isWrong ? undefined : totalCount };
}

function changed<T>({ rows: before, skip, total, failure }: HeldRows<T>, change: (rows: T[]) => T[]): HeldRows<T> {
  const after = change(before);
  const more = after.length - before.length;
  return { rows: after, skip: skip + more, total: total && total + more, failure };
}

/** Tells questions apart. A choice that was undone is none, as if it had never been touched. */
function keyOf(question: unknown): string | undefined {
  return JSON.stringify(question, (_, part) => (part === false ? undefined : part));
}
