/*
 * Serves what ticket forms let a user pick, and stores and returns their attachments. The lists of
 * devices, alarms and events work alike: predicates are built from the query, the world's records
 * are filtered with them, and `page` gets the result together with a function that shapes a row.
 * Uploads go into `world.ticketFiles`, and both download routes read from there through
 * `storedFile`.
 */
import type { DeviceRow, HistoryAlarmDto, HistoryEventDto } from '../../src/app/core/service-proxies/ticket/device.records';
import { Answer, Refusal } from '../answer';
import { recordState, type Alarm } from '../data/alarms';
import type { Device } from '../data/devices';
import type { MachineEvent } from '../data/events';
import { dictionaries } from '../data/ticket-templates';
import { page } from './kit/paging';
import type { Call, OpenTicketRoutes, Sent, TicketRoutes } from './kit/route';
import { boxOf } from './devices';
import { isoTime } from './shared';

/** What the forms of tickets offer and take: people, records to pick, options and attachments. */
export const ticketRoutes: TicketRoutes = {
  'App/organizations: GET organizations': ({ world }) =>
    world.people.organizations.map(({ id, name, parentId }) => ({ id, displayName: name, parentId })),
  'App/users: POST users': ({ world, body }) => {
    // Either list may be left out; `find` then gets an empty one in its place.
    const { orgIds, userIds } = body();
    return world.people.find(orgIds ?? [], userIds ?? []).map(({ id, name, organizationIds }) => ({ userId: id, name, organizationIds }));
  },

  'App/devices: GET devices': ({ world, query }) => {
    const isNamed = contains(query.text('DeviceName'));
    return page(
      world.devices.all.filter(({ data }) => isNamed(data.name)),
      query,
      deviceRow,
    );
  },
  'App/alarms: GET alarms': ({ world, query }) => {
    // The record's own name is matched in part and without regard to case, the device name whole
    // and exactly. "heat" finds the alarm "Overheating", but the device name "boiler 1" doesn't
    // find "Boiler 1". Both have to fit, and a parameter that is left out lets everything through.
    const [isNamed, isOn] = [contains(query.text('AlarmName')), isDevice(query.text('DeviceName'))];
    return page(
      world.alarms.all.filter(({ name, device }) => isNamed(name) && isOn(device)),
      query,
      alarmRow,
    );
  },
  'App/events: GET events': ({ world, query }) => {
    const [isNamed, isOn] = [contains(query.text('EventName')), isDevice(query.text('DeviceName'))];
    return page(
      world.events.all.filter(({ name, device }) => isNamed(name) && isOn(device)),
      query,
      eventRow,
    );
  },

  'Dictionary/batchGetItems: GET dictionary/batchGetItems': ({ query }) =>
    query
      .texts('dictionaryIds')
      .flatMap(dictionaryId => (dictionaries[dictionaryId] ?? []).map(([id, name], order) => ({ id, dictionaryId, key: id, name, order }))),

  'POST /api/app/ticket/file': async ({ world, form }) => {
    const parts = await form();
    const file = parts.get('file');
    // A missing part is null and a text field is a string, so both are refused before anything is
    // stored.
    if (!(file instanceof File)) throw new Refusal('The file is missing.', { status: 400 });
    // The file is read into memory in full before `add` is called. Without `extraData` the text
    // 'null' is parsed, so plain null is stored with the file.
    return world.ticketFiles.add(
      file.name,
      { type: file.type, content: new Uint8Array(await file.arrayBuffer()) },
      JSON.parse(String(parts.get('extraData') ?? 'null')),
    );
  },
  'GET /api/app/ticket/file': ({ world, query }) => storedFile(world, query.text('fileName')),
};

/**
 * The same store as above, but with the file name in the path instead of the query, so that a
 * stored file has a plain address.
 */
export const openTicketRoutes: OpenTicketRoutes = {
  'GET /uploads/host/ticket-container/{name}': ({ world, path }) => storedFile(world, path.name),
};

function storedFile({ ticketFiles }: Call['world'], name: string | undefined) {
  const file = ticketFiles.get(name);
  if (!file) throw new Refusal('There is no such file.', { status: 404 });
  return new Answer(file.content, file.type);
}

/**
 * Gives a predicate for use in `filter`. The default turns a missing parameter into an empty text,
 * which is contained in every text, so nothing is filtered out.
 */
function contains(words = '') {
  return (text: string) => text.toLowerCase().includes(words.toLowerCase());
}

/** "Boiler 1" is one device, not all whose names begin so. */
function isDevice(name?: string) {
  // A missing or empty name means that no device was asked for, and every device passes.
  return ({ data }: Device) => !name || data.name === name;
}

function deviceRow({ id, data, virtualId, connection }: Device): Sent<DeviceRow> {
  const { name, serialNumber, model, group, address, custom } = data;
  // A device may have no box; the list of serial numbers is then empty rather than holding an
  // undefined entry.
  const box = boxOf(data);
  // Group and custom status are optional, and their fields become undefined without them. A
  // thumbnail "pump" becomes "/assets/devices/pump.svg"; without one no address is built.
  return {
    id,
    name,
    deviceModelId: model.id,
    deviceModelName: model.name,
    serialNumber,
    communicationDeviceSns: box ? [box] : [],
    deviceCommunicateState: connection,
    deviceGroupId: group?.id,
    groupName: group?.name,
    address,
    virtualDeviceId: virtualId,
    thumbnailFilePath: model.thumbnail && `/assets/devices/${model.thumbnail}.svg`,
    customStatus: custom?.name,
    customColor: custom?.color,
    iconByteString: custom?.picture,
  };
}

function alarmRow(alarm: Alarm): Sent<HistoryAlarmDto> {
  const { id, device, name, message, value, level, triggeredTime, recoveryTime } = alarm;
  // `recoveryTime` is null for as long as the alarm stands. The state comes from `recordState`,
  // which gets the whole alarm.
  return {
    id,
    deviceName: device.data.name,
    name,
    message,
    state: recordState(alarm),
    triggeredTime: isoTime(triggeredTime),
    value,
    alarmLevel: level,
    recoveryTime: recoveryTime ? isoTime(recoveryTime) : null,
  };
}

function eventRow({ id, device, name, content, group, triggeredTime, recoveryTime }: MachineEvent): Sent<HistoryEventDto> {
  // State 1 means that the event still stands, 0 that it has recovered. State and `recoveryTime`
  // hang on the same test, so they can't contradict each other.
  return {
    id,
    deviceName: device.data.name,
    eventName: name,
    eventContent: content,
    eventGroupName: group,
    state: recoveryTime ? 0 : 1,
    triggeredTime: isoTime(triggeredTime),
    recoveryTime: recoveryTime ? isoTime(recoveryTime) : null,
  };
}
