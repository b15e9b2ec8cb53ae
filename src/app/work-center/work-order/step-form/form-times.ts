import { DateTime } from 'luxon';
import { DateConsts } from './step-tables';

const time = /^([01]\d|2[0-3]):[0-5]\d:[0-5]\d$/;
const date = /^[1-9]\d{3}-\d{1,2}-\d{1,2}$/;

export function isTime(value: unknown): value is string {
  return typeof value === 'string' && time.test(value);
}

export function isDate(value: unknown): value is string {
  if (typeof value !== 'string' || !date.test(value)) return false;
  const [year, month, day] = value.split('-').map(Number);
  return DateTime.utc(year, month, day).isValid;
}

export function isDateTime(value: unknown): value is string {
  const parts = typeof value === 'string' ? value.split(/[T\s]+/) : [];
  return parts.length === 2 && isDate(parts[0]) && isTime(parts[1]);
}

/**
 * A time as forms and records write it, if it can be read. Without a zone of its own it is meant in the given one, else in the
 * app's. A mere time of day is one of the day by which it is also stored: the offset from UTC must be the same on both ways.
 */
export function readTime(text: unknown, zone?: 'utc'): DateTime | undefined {
  const iso = String(text ?? '')
    .trim()
    .replace(/\s+/, 'T');
  const time = DateTime.fromISO(iso.length > 8 ? iso : `2000-01-01T${iso}`, { zone }).toLocal();
  return time.isValid ? time : undefined;
}

/** How the fields that hold a time write and show it. */
export const timeFormats = { Date: DateConsts.dateFormat, DateTime: DateConsts.dateTimeFormat, Time: DateConsts.timeFormat };

/** A time as its kind of field writes it; empty text for none. */
export function timeText(type: keyof typeof timeFormats, time: DateTime | null | undefined): string {
  return time ? time.toFormat(timeFormats[type]) : '';
}
