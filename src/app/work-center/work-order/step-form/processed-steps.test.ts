/*
 * Checks how the finished steps of a ticket are shown and which values they hand to later
 * conditions. Most tests store one field in a processed step and read it back through
 * `processedSteps`, so stored texts, settings and kinds take the same path as on a ticket. Tests
 * that show times set the global zone of luxon, which the hook resets.
 */
import { Settings } from 'luxon';
import { afterEach, expect, test } from 'vitest';
import type { DictionaryItemDto } from '../../../core/service-proxies/ticket/dictionary.records';
import type { TicketStepDto } from '../../../core/service-proxies/ticket/ticket.records';
import { AppConsts } from '../../../share/app-consts';
import { chosenNames, processedSteps, processedValues } from './processed-steps';
import type { FieldKind } from './step-tables';

afterEach(() => (Settings.defaultZone = 'system'));

/**
 * A text is taken as the raw form, which allows for JSON that doesn't parse; fields are turned
 * into JSON.
 */
const step = (name: string, fields: object[] | string, state = 'Processed') =>
  ({ name, state, formFields: typeof fields === 'string' ? fields : JSON.stringify(fields) }) as TicketStepDto;

/**
 * Stores one value and returns the field as shown. A text is stored as it stands, anything else as
 * JSON. Settings of null become the text "null", which is read as no settings.
 */
function shown(type: FieldKind, value: unknown, settings: object | null = {}) {
  const stored = typeof value === 'string' ? value : JSON.stringify(value);
  return processedSteps({ steps: [step('', [{ id: 'f', type, value: stored, jsonSettings: JSON.stringify(settings) }])] })[0].fields[0];
}

test('only steps that are done show, and those whose form can be read', () => {
  const steps = [
    step('Report', [{ id: 'a', type: 'SingleLine', value: 'first' }]),
    step('Sent back', [], 'Overridden'),
    step('Broken', '{'),
    step('Repair', []),
    step('Report', [{ id: 'a', type: 'SingleLine', value: 'second' }]),
    step('Check', [], 'Unprocessed'),
  ];
  // The broken form drops its step, while an empty list of fields keeps "Repair" without any field
  // to show.
  const done = processedSteps({ steps });
  expect(done.map(({ name, fields }) => [name, fields[0]?.text])).toEqual([
    ['Report', 'first'],
    ['Repair', undefined],
    ['Report', 'second'],
  ]);
  // The fields are reversed before they become an object, where the last entry for an id wins:
  // "second" is written first, then replaced by "first".
  expect(processedValues(done)).toEqual({ a: 'first' });
  expect(processedSteps(null)).toEqual([]);
});

test.each<[FieldKind, string, object | null, string]>([
  ['Numeric', '3.14159', { digits: 2 }, '3.14'],
  ['Numeric', '007', null, '7'],
  ['Numeric', '0', {}, '0'],
  ['Numeric', 'about 7', {}, 'about 7'],
  ['DateTime', '2024-01-01 00:00:00', {}, '2024-01-01 08:00:00'],
  ['Time', '23:30:00', {}, '07:30:00'],
  ['Time', '2024-01-01 00:30:00', {}, '08:30:00'],
  ['SingleLine', '23:30:00', {}, '23:30:00'],
  ['Date', '', {}, ''],
  ['Date', '2024-01-01', {}, '2024-01-01'],
  ['Date', '2024-01-01T16:00:00Z', {}, '2024-01-02'],
  ['Date', 'some day', {}, 'some day'],
])('a stored %s of %j with %j shows %j', (type, value, settings, text) => {
  // Shanghai is eight hours ahead of UTC. Times without a zone are read as UTC, so 23:30 shows as
  // 07:30. Dates without one are read in the app's zone and keep their day, but 16:00Z is already
  // midnight of the next day.
  Settings.defaultZone = 'Asia/Shanghai';
  expect(shown(type, value, settings).text).toBe(text);
});

/**
 * Capital keys, as stored: `asRecord` raises the first letter of a member's name to find its
 * caption.
 */
const captions = { fields: { Name: 'Name', DeviceCommunicateState: 'Link', State: 'State', AlarmLevel: 'Level', TriggeredTime: 'Since' } };

// Lines follow the members of the record, not the captions, and a member without a caption, such
// as `serialNumber`, gets none. With a shared caption the first member sets the place and the last
// the text: x is 1, then 3, and still stands before y. No members give undefined, no captions an
// empty list.
test.each<[string, FieldKind, unknown, object, [string, string][] | undefined]>([
  [
    'a device',
    'Device',
    { serialNumber: '1', deviceCommunicateState: '1', name: 'Boiler' },
    captions,
    [
      ['Link', '在线'],
      ['Name', 'Boiler'],
    ],
  ],
  ['a link of no known kind', 'Device', { deviceCommunicateState: '2' }, captions, [['Link', '']]],
  [
    'an alarm',
    'Alarm',
    { state: 0, alarmLevel: '3' },
    captions,
    [
      ['State', '触发/未确认'],
      ['Level', '严重'],
    ],
  ],
  [
    'an event',
    'Event',
    { state: '0', triggeredTime: '2024-01-01T00:00:00' },
    captions,
    [
      ['State', '已恢复'],
      ['Since', '2024-01-01 08:00:00'],
    ],
  ],
  [
    'two members with one caption',
    'Event',
    { a: '1', b: '2', c: '3' },
    { fields: { A: 'x', B: 'y', C: 'x' } },
    [
      ['x', '3'],
      ['y', '2'],
    ],
  ],
  ['a record without members', 'Device', {}, captions, undefined],
  ['a field without captions', 'Device', { name: 'Boiler' }, {}, []],
])('%s', (_, type, fields, settings, lines) => {
  Settings.defaultZone = 'Asia/Shanghai';
  expect(shown(type, { fields }, settings).lines).toEqual(lines);
});

test('pictures, files and records that can’t be read leave the other fields alone', () => {
  // Must be set before the pictures are read, since their addresses are built in that step.
  AppConsts.remoteWorkServiceUrl = 'https://tickets.example';
  // The null entry is gone once the list is read. A picture with a `thumbUrl` keeps it; the other
  // gets an address made from its name.
  const pictures = shown('UploadPicture', [null, { name: 'a.png' }, { name: 'b.png', thumbUrl: 'https://x.example/b.png' }]).pictures;
  expect(pictures?.map(({ picUrl }) => picUrl)).toEqual([
    'https://tickets.example/uploads/host/ticket-container/a.png',
    'https://x.example/b.png',
  ]);
  expect(shown('UploadFile', [{ originalName: 'Report.PDF' }, {}]).files?.map(({ type }) => type)).toEqual(['pdf', '']);
  expect([shown('UploadPicture', '').pictures, shown('Alarm', '{').lines]).toEqual([[], undefined]);
  // A list holding only null still counts as a readable form, so the step stays, without fields.
  expect(processedSteps({ steps: [step('Report', '[null]')] })).toEqual([{ name: 'Report', fields: [] }]);
});

test('choices show by name, in the order of the dictionary', () => {
  // The ids are the first letters: P, V and F.
  const items = ['Pump', 'Valve', 'Fan'].map(name => ({ id: name[0], name }) as DictionaryItemDto);
  // The dictionary's items are filtered by the chosen ids, so V before P still gives Pump first.
  // An id that no item has, like X below, adds nothing.
  expect(chosenNames(shown('CheckBox', ['V', 'P']), items)).toBe('Pump,Valve');
  expect(chosenNames(shown('Radio', 'F'), items)).toBe('Fan');
  expect(chosenNames(shown('Radio', 'X'), items)).toBe('');
});
