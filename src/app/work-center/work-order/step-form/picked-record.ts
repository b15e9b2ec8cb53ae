import type { Json } from '../../../core/service-proxies/kit/record';
import type { DeviceRow, HistoryAlarmDto, HistoryEventDto } from '../../../core/service-proxies/ticket/device.records';
import type { EditedField } from './form-fields';
import { readTime, timeText } from './form-times';
import { AlarmLevels, AlarmStateDetials, EventState } from './step-tables';

/** A device, alarm or event as the pickers hand it over. */
export type PickedRecord = Record<string, unknown>;

/** What a Device, Alarm or Event field stores, as JSON. */
export interface PickValue {
  fields: Record<string, string>;
  dependentField: string;
  dependentFieldValue: string;
  forRef: string;
}

// What the pickers add to a row is stored with it.

export function alarmRow<T extends Pick<Json<HistoryAlarmDto>, 'state' | 'alarmLevel'>>(alarm: T) {
  const [state, level] = [AlarmStateDetials[alarm.state], AlarmLevels[alarm.alarmLevel]];
  return { ...alarm, stateClass: state?.key, stateTitle: state?.title, levelClass: level?.key, levelTitle: level?.title };
}

export function eventRow<T extends Pick<Json<HistoryEventDto>, 'state'>>(event: T) {
  const state = EventState[event.state];
  return { ...event, stateClass: state?.key, stateTitle: state?.title };
}

/** A device as forms keep it: with its boxes' serial numbers in one text. */
export function pickedDevice(device: DeviceRow) {
  const { communicationDeviceSns: numbers } = device;
  return { ...device, communicationDeviceSns: Array.isArray(numbers) ? numbers.join('|') : numbers };
}

export function pickValue(record: object): string {
  const fields = Object.fromEntries(Object.entries(record).map(([key, value]) => [key, valueText(value)]));
  return JSON.stringify({ fields, dependentField: '', dependentFieldValue: '', forRef: JSON.stringify(record) } satisfies PickValue);
}

export function valueText(value: unknown): string {
  if (Array.isArray(value)) return value.map(valueText).join(',');
  return value && typeof value === 'object' ? JSON.stringify(value) : String(value ?? '');
}

const summaries: Partial<Record<EditedField['type'], string[]>> = {
  Device: ['name', 'communicationDeviceSns'],
  Alarm: ['name', 'triggeredTime'],
  Event: ['eventName', 'triggeredTime'],
};

/** The two lines that a form shows of a picked record. */
export function pickSummary({ type, jsonSettings }: EditedField, record: PickedRecord): { caption: string; text: string }[] {
  return (summaries[type] ?? []).map(key => ({
    caption: jsonSettings.fields?.[key] ?? '',
    text: key === 'triggeredTime' ? timeText('DateTime', readTime(record[key])) : valueText(record[key]),
  }));
}
