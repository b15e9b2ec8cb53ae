import { computed, signal } from '@angular/core';
import { DateTime } from 'luxon';

/** How many days after its first one a window can end. */
const longest = 89;

/** The end of the last of so many days of the user's own calendar, or of today if that is sooner. */
export function latestEnd(start: DateTime): DateTime {
  return DateTime.min(start.plus({ days: longest }), DateTime.local()).endOf('day');
}

/** The end that is kept: not before the start, and not so late that the server would have too much to read. */
export function keptEnd(start: DateTime, end: DateTime): DateTime {
  return DateTime.max(start, DateTime.min(end, start.plus({ days: longest }).endOf('day')));
}

export interface Times {
  start: DateTime;
  end: DateTime;
}

/** So many days of the user's own calendar, today included. */
function lastDays(days: number): Times {
  const now = DateTime.local();
  return { start: now.startOf('day').minus({ days: days - 1 }), end: now.endOf('day') };
}

/** The time that a list was asked for. */
export class Span {
  constructor(
    /** Its days, if it is a range up to today. */
    private readonly days: number | undefined,
    private times: Times,
  ) {}

  /**
   * The times to ask a page with. Days go by while a list is open: a first page takes a range as it is by then, those that follow go on
   * with the same.
   */
  timesAt(skipCount: number): Times {
    if (!skipCount && this.days) this.times = lastDays(this.days);
    return this.times;
  }

  /** Whether the range has moved on since the last first page. */
  isPast(): boolean {
    return !!this.days && this.times.end < DateTime.local();
  }

  /** The same range is the same question on another day. */
  toJSON(): unknown {
    return this.days ?? this.times;
  }
}

/** The time that a filter asks for. */
export class TimeWindow {
  /** The range that is lit: so many days, today included. */
  readonly days = signal<number | undefined>(undefined);
  /** The range that it is. Another can be lit, where a view begins with its standard one. */
  private readonly range = signal<number | undefined>(undefined);
  readonly times;
  readonly isRange = computed(() => this.range() !== undefined);

  constructor(private readonly standard: number) {
    this.times = signal(lastDays(standard));
    this.reset();
  }

  reset(): void {
    this.take(this.standard);
  }

  take(days: number): void {
    this.days.set(days);
    this.range.set(days);
    this.renew();
  }

  /** Takes a range. A lit one goes out, unless the window was another than it said. */
  tap(days: number): void {
    const isTaken = days === this.days() && days === this.range();
    this.take(days);
    if (isTaken) this.hold();
  }

  /** Its times are now meant as they stand, even if they are those of a range. */
  hold(): void {
    this.days.set(undefined);
    this.range.set(undefined);
  }

  pick(start: DateTime, end: DateTime): void {
    this.hold();
    this.times.set({ start, end: keptEnd(start, end) });
  }

  /** Moves a range on to today. */
  renew(): void {
    const days = this.range();
    if (days) this.times.set(lastDays(days));
  }

  /** For a question. */
  span(): Span {
    return new Span(this.range(), this.times());
  }
}
