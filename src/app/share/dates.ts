import type { DateTime } from 'luxon';

/** "2026-05-01 08:30:00"; nothing for no time or an unreadable one. */
export function dateTimeText(time: DateTime | null | undefined, zone: 'default' | 'system' = 'default'): string {
  return time?.isValid ? time.setZone(zone).toFormat('yyyy-MM-dd HH:mm:ss') : '';
}

/** The same by the phone's own clock, whatever zone the user has on the platform. */
export function phoneTimeText(time: DateTime | null | undefined): string {
  return dateTimeText(time, 'system');
}
