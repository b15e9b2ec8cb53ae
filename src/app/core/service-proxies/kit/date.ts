import { DateTime } from 'luxon';
import '../../../../abp/clock/luxon-clock';
import type { Field } from './field';

/** A point in time. Texts without a zone are meant in the app's default zone; written in UTC. */
export const date: Field<DateTime | undefined> = {
  read: json => (json ? DateTime.fromISO(String(json)) : undefined),
  write: time => time?.toUTC().toISO(),
};
