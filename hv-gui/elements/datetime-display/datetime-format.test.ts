/*
 * Checks the formats by what Luxon makes of them for one fixed moment, not by their tokens. The
 * cases vary order, separator, padding, clock and language.
 */
import { DateTime } from 'luxon';
import { expect, test } from 'vitest';
import { DateFormatType, DatetimeSeparatorType, TimeFormatType } from '../../model/element-model';
import { DatetimeSettings, getDatetimeFormat } from './datetime-format';

const { YYMMDD, MMDDYY, DDMMYY } = DateFormatType;
const { Dot, Line, Slash, CHS } = DatetimeSeparatorType;
const { HHMM, HHMMSS } = TimeFormatType;

const date = { showDate: true, showFullYear: true, dateFormat: YYMMDD, datetimeSeparator: Line };
const time = { showTime: true, timeFormat: HHMMSS };

// Each case holds settings, expected text and, if not English, the locale. The blank before " Tue"
// and " 14:07" belongs to the format, as week and time each bring their own. A date order of 9 is
// in no table, so its date part stays empty.
test.each<[DatetimeSettings, string, string?]>([
  [{ ...date, ...time }, '2024-03-05 14:07:09'],
  [{ ...date, ...time, showWeek: true }, '2024-03-05 Tue 14:07:09'],
  [{ ...date, ...time, showWeek: true, isTwelveHourHex: true }, '2024-03-05 周二 下午 2:07:09', 'zh'],
  [
    {
      showDate: true,
      dateFormat: MMDDYY,
      datetimeSeparator: Slash,
      showMonthDayWithoutZero: true,
      showTime: true,
      timeFormat: HHMM,
      isTwelveHourHex: true,
    },
    '3/5/24 PM 2:07',
  ],
  [{ ...date, dateFormat: DDMMYY, datetimeSeparator: Dot }, '05.03.2024'],
  [{ ...date, datetimeSeparator: CHS }, '2024年03月05日'],
  [{ ...date, datetimeSeparator: CHS, dateFormat: DDMMYY }, '05日03月2024年'],
  [{ ...date, dateFormat: 9 as DateFormatType, showWeek: true }, ' Tue'],
  [{ showTime: true, timeFormat: HHMM }, ' 14:07'],
])('%o is shown as "%s"', (settings, text, locale = 'en') => {
  // Month, day and the hour on a 12-hour clock have one digit here, so that missing or unwanted
  // zeros show up.
  expect(DateTime.local(2024, 3, 5, 14, 7, 9, { locale }).toFormat(getDatetimeFormat(settings))).toBe(text);
});
