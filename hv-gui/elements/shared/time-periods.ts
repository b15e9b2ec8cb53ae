import { DateTime, DurationLike } from 'luxon';
import { LocalizationTexts } from '../../localization';

interface TimePeriod {
  key: number;
  text: keyof LocalizationTexts;
  span: DurationLike;
}

/** The recent periods that a user can choose from, in the order shown. Screens store the keys. */
export const timePeriods: TimePeriod[] = [
  { key: 6, text: 'lastThirtyMinutes', span: { minutes: 30 } },
  { key: 1, text: 'lastOneHour', span: { hours: 1 } },
  { key: 7, text: 'lastEightHour', span: { hours: 8 } },
  { key: 2, text: 'lastTwentyFourHours', span: { days: 1 } },
  { key: 3, text: 'lastSevenDays', span: { days: 7 } },
  { key: 4, text: 'lastThirtyDays', span: { days: 30 } },
  { key: 5, text: 'lastOneYear', span: { years: 1 } },
];

/** The period up to now, in the phone's own time: a day before a change of the clocks may have 23 hours. An unknown key counts as a day. */
export function getTimeRange(
  key: number | undefined,
  now: DateTime = DateTime.local({ zone: 'system' }),
): { startTime: DateTime; endTime: DateTime } {
  const { span } = timePeriods.find(period => period.key === key) ?? { span: { days: 1 } };
  return { startTime: now.minus(span), endTime: now };
}
