import { signal } from '@angular/core';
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

/** The time that a filter asks for. */
export class TimeWindow {
  /** The range that is lit: so many days, today included. */
  readonly days = signal<number | undefined>(undefined);
  readonly start = signal<DateTime>(DateTime.local());
  readonly end = signal<DateTime>(DateTime.local());

  constructor(days: number, precision: 'second' | 'millisecond' = 'millisecond') {
    this.take(days);
    this.end.update(end => end.startOf(precision));
  }

  take(days: number): void {
    this.days.set(days);
    this.start.set(
      DateTime.local()
        .startOf('day')
        .minus({ days: days - 1 }),
    );
    this.end.set(DateTime.local().endOf('day'));
  }

  /** Takes a range. A lit one goes out, unless the window was another than it said. */
  tap(days: number): void {
    const [lit, before] = [this.days(), this.start()];
    this.take(days);
    if (days === lit && before.equals(this.start())) this.days.set(undefined);
  }

  pick(start: DateTime, end: DateTime): void {
    this.start.set(start);
    this.end.set(keptEnd(start, end));
  }
}
