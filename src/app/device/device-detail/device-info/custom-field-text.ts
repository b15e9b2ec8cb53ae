import { DateTime } from 'luxon';
import { CustomFieldDetailForShowDto } from '../../../core/service-proxies/platform/device-custom-field.service-proxy';
import { EnumDeviceFieldType } from './enum-device-field-type';

/** What a custom field holds, in words. A date comes in milliseconds; one that doesn't is shown as it stands. */
export function customFieldText({ deviceFieldType, content }: CustomFieldDetailForShowDto): string {
  const text = String(content ?? '');
  if (deviceFieldType !== EnumDeviceFieldType.DateTime || !text.trim()) return text;
  const date = DateTime.fromMillis(Number(text));
  return date.isValid ? date.toFormat('yyyy-MM-dd') : text;
}
