import { DateTime, IANAZone, Settings } from 'luxon';

// Luxon's own defaults serve the whole app: every time that is read or shown without a zone obeys them.

/** Makes this the zone of all times. A name that the phone doesn't know changes nothing. */
export function setDefaultTimeZone(name: string | undefined): void {
  if (name && IANAZone.isValidZone(name)) Settings.defaultZone = name;
}

export function setDefaultDateLocale(locale: string): void {
  Settings.defaultLocale = locale;
}

/** "2026-05-01 08:30:00"; nothing for no time or an unreadable one. */
export function dateTimeText(time: DateTime | null | undefined): string {
  return time?.isValid ? time.toLocal().toFormat('yyyy-MM-dd HH:mm:ss') : '';
}
