import type { DateTime } from 'luxon';

/** "2026-05-01 08:30:00"; nothing for no time or an unreadable one. */
export function dateTimeText(time: DateTime | null | undefined): string {
  return time?.isValid ? time.toLocal().toFormat('yyyy-MM-dd HH:mm:ss') : '';
}
