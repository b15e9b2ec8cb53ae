/*
 * Checks what is stored when a record is picked and the two lines a form then shows of it. The
 * event test goes the whole way: settings are read by `editedFields`, the row gets its titles, and
 * both meet in `pickSummary`.
 */
import { Settings } from 'luxon';
import { afterEach, expect, test } from 'vitest';
import type { DeviceRow } from '../../../core/service-proxies/ticket/device.records';
import { editedFields } from './form-fields';
import { eventRow, pickedDevice, pickSummary, pickValue } from './picked-record';

afterEach(() => (Settings.defaultZone = 'system'));

test('a pick is stored with every member as text, and as a whole', () => {
  const device = { id: 7, name: 'Boiler', communicationDeviceSns: ['A1', 'B2'], remark: null, isBound: true } as unknown as DeviceRow;
  // The serial numbers are joined with "|" first; `valueText` alone would put commas between them.
  // `forRef` keeps numbers, null and booleans as they are, where `fields` has only texts.
  const stored = pickValue(pickedDevice(device));
  expect(JSON.parse(stored)).toEqual({
    fields: { id: '7', name: 'Boiler', communicationDeviceSns: 'A1|B2', remark: '', isBound: 'true' },
    dependentField: '',
    dependentFieldValue: '',
    forRef: '{"id":7,"name":"Boiler","communicationDeviceSns":"A1|B2","remark":null,"isBound":true}',
  });
});

test('an event is summed up under the captions of its field, with its time on this clock', () => {
  Settings.defaultZone = 'Asia/Shanghai';
  // Captions come under capital keys, but the summary looks up `eventName`, so they must pass
  // through `editedFields`.
  const jsonSettings = '{"fields":{"EventName":"What","TriggeredTime":"When"}}';
  const [field] = editedFields({ formFields: JSON.stringify([{ id: 'f', type: 'Event', jsonSettings }]) });
  const event = eventRow({ eventName: 'Pump started', triggeredTime: '2026-05-10T08:30:00Z', state: 0 as const });
  expect(event.stateTitle).toBe('已恢复');
  expect(pickSummary(field, event)).toEqual([
    { caption: 'What', text: 'Pump started' },
    { caption: 'When', text: '2026-05-10 16:30:00' },
  ]);
});
