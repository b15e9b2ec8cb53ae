import { DateTime } from 'luxon';
import { dateTimeText } from '../../../../share/dates';

const texts = new WeakMap<DateTime, string>();

/** As `dateTimeText`, made once for each time: a table that is scrolled asks for all in sight again and again. */
export function timeText(time: DateTime | undefined): string {
  if (!time) return '';
  const known = texts.get(time) ?? dateTimeText(time);
  texts.set(time, known);
  return known;
}
