import { DateTime } from 'luxon';

/** A time itself, its text as the field shows it, or its text in UTC, as servers take it. */
export type TimeKind = 'time' | 'text' | 'utc';

/** What such a field holds, whatever its kind. */
export type PickedTime = DateTime | string | null | undefined;

export function readTime(value: PickedTime, format: string): DateTime | undefined {
  if (typeof value !== 'string') return value?.toLocal();
  return [DateTime.fromFormat(value, format), DateTime.fromISO(value)].find(time => time.isValid);
}

export function writeTime(time: DateTime, kind: TimeKind, format: string): DateTime | string | null {
  if (kind === 'text') return time.toFormat(format);
  return kind === 'utc' ? time.toUTC().toISO() : time;
}
