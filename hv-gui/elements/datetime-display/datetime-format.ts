/*
 * Turns display settings into a Luxon format string. Date, weekday and time are built apart and
 * joined in this fixed order, and a part that is switched off adds nothing. Values that the tables
 * don't know leave their piece empty instead of failing.
 */
import { DateFormatType, DatetimeSeparatorType, TimeFormatType } from '../../model/element-model';

export interface DatetimeSettings {
  showDate?: boolean;
  showWeek?: boolean;
  showTime?: boolean;
  showFullYear?: boolean;
  showMonthDayWithoutZero?: boolean;
  datetimeSeparator?: DatetimeSeparatorType;
  dateFormat?: DateFormatType;
  isTwelveHourHex?: boolean;
  timeFormat?: TimeFormatType;
}

/** Any other separator stands for the Chinese words behind year, month and day. */
const separators: Partial<Record<DatetimeSeparatorType, string>> = {
  [DatetimeSeparatorType.Dot]: '.',
  [DatetimeSeparatorType.Line]: '-',
  [DatetimeSeparatorType.Slash]: '/',
};

/**
 * Positions in `pieces` and in the string of Chinese words, which must both keep this order.
 */
const [year, month, day] = [0, 1, 2];

const orders: Partial<Record<DateFormatType, number[]>> = {
  [DateFormatType.YYMMDD]: [year, month, day],
  [DateFormatType.MMDDYY]: [month, day, year],
  [DateFormatType.DDMMYY]: [day, month, year],
};

/** The clock of 24 hours, then that of 12. */
const clocks: Partial<Record<TimeFormatType, [string, string]>> = {
  [TimeFormatType.HHMM]: ['HH:mm', 'h:mm'],
  [TimeFormatType.HHMMSS]: ['HH:mm:ss', 'h:mm:ss'],
};

/** The format, in Luxon's tokens, that a screen's settings ask for. */
export function getDatetimeFormat(settings: DatetimeSettings): string {
  const { showDate, showWeek, showTime, isTwelveHourHex, timeFormat } = settings;
  // Without a known time format both clocks are empty.
  const [fullClock, halfClock] = clocks[timeFormat!] ?? ['', ''];
  return [
    showDate ? getDateFormat(settings) : '',
    showWeek ? ' ccc' : '',
    showTime ? (isTwelveHourHex ? ` a ${halfClock}` : ` ${fullClock}`) : '',
  ].join('');
}

function getDateFormat({ showFullYear, showMonthDayWithoutZero, datetimeSeparator, dateFormat }: DatetimeSettings): string {
  const pieces = [showFullYear ? 'yyyy' : 'yy', ...(showMonthDayWithoutZero ? ['M', 'd'] : ['MM', 'dd'])];
  const order = orders[dateFormat!] ?? [];
  const separator = separators[datetimeSeparator!];
  // For month, day, year with slashes and no zeros, [1, 2, 0] picks "M/d/yy". Without a separator
  // each word is joined to its piece before the order matters, so day first gives "dd日MM月yyyy年".
  return separator ? order.map(index => pieces[index]).join(separator) : order.map(index => pieces[index] + '年月日'[index]).join('');
}
