/*
 * Runs customFieldText on dates, other kinds and missing content, in a zone set for each case.
 */
import { Settings } from 'luxon';
import { afterEach, expect, test } from 'vitest';
import { CustomFieldDetailForShowDto } from '../../../core/service-proxies/platform/device-custom-field.service-proxy';
import { customFieldText } from './custom-field-text';

afterEach(() => void (Settings.defaultZone = 'UTC'));

const newYear = String(Date.UTC(2020, 0, 1));

// Midnight UTC on 1 January is 19:00 the day before in New York, hence 2019-12-31. A date of "0"
// is a real moment, an empty one is not.
test.each([
  [3, newYear, 'Asia/Shanghai', '2020-01-01'],
  [3, newYear, 'America/New_York', '2019-12-31'],
  [3, '0', 'UTC', '1970-01-01'],
  [3, '', 'UTC', ''],
  [3, 'last May', 'UTC', 'last May'],
  [2, newYear, 'UTC', newYear],
  [2, 0, 'UTC', '0'],
  [0, undefined, 'UTC', ''],
] as const)('a field of kind %i with "%s" in %s says "%s"', (deviceFieldType, content, zone, text) => {
  Settings.defaultZone = zone;
  expect(customFieldText(new CustomFieldDetailForShowDto({ deviceFieldType, content }))).toBe(text);
});
