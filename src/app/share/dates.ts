import type { DateTime } from 'luxon';

const texts = new WeakMap<DateTime, string>();

/**
 * "2026-05-01 08:30:00"; nothing for no time or an unreadable one. Made once for each time: a list that is scrolled or pushed to asks
 * for all in sight again and again.
 */
export function dateTimeText(time: DateTime | null | undefined): string {
  if (!time) return '';
  const text = texts.get(time) ?? textOf(time, 'default');
  texts.set(time, text);
  return text;
}

/** The same by the phone's own clock, whatever zone the user has on the platform. */
export function phoneTimeText(time: DateTime | null | undefined): string {
  return time ? textOf(time, 'system') : '';
}

function textOf(time: DateTime, zone: 'default' | 'system'): string {
  return time.isValid ? time.setZone(zone).toFormat('yyyy-MM-dd HH:mm:ss') : '';
}
