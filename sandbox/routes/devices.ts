/*
 * Lists devices flat and paged, or as a tree of groups, and offers the groups and models to filter
 * by. Both lists start from `matching`, which filters and orders, and write their rows with
 * `deviceRow`, so a filter added there works for both. The tree keeps that order within each group
 * but isn't paged.
 */
import type { DeviceListDto, GetGroupedDevicesResultDto } from '../../src/app/core/service-proxies/platform/device.service-proxy';
import { screenOf, type Device } from '../data/devices';
import { page } from './kit/paging';
import type { Call, Routes, Sent } from './kit/route';
import { deviceOf } from './shared';

export const routes: Routes = {
  'Device/GetDevices': call => page(matching(call), call.query, deviceRow),
  'Device/GetGroupedDevices': call => {
    const found = matching(call);
    // Called without an id it finds the devices that have no group, since both sides are undefined
    // then.
    const inGroup = (id?: number) => found.filter(({ data }) => data.group?.id === id).map(deviceRow);
    const { groups } = call.world.devices;
    // Groups without devices only show as long as nothing is searched for.
    const isNarrowed =
      ['Filter', 'SelectedDeviceModelIds', 'SelectedDeviceGroupId', 'DeviceState'].some(key => call.query.text(key)) ||
      call.query.flag('IsUnGroup');
    // Starts with the groups that have no parent and goes down from there. Subgroups are built
    // before the filter looks at them, so a group without hits of its own stays when one further
    // down has some.
    const below = (parentId?: number): Sent<GetGroupedDevicesResultDto>[] =>
      groups
        .filter(group => group.parentId === parentId)
        .map(({ id, name }) => ({
          groupId: id,
          groupName: name,
          devices: inGroup(id),
          subGroups: below(id),
        }))
        .filter(node => !isNarrowed || node.devices?.length || node.subGroups?.length);
    const ungrouped = inGroup();
    return [...below(), ...(ungrouped.length ? [{ groupId: 0, groupName: 'Ungrouped 未分组', devices: ungrouped, subGroups: [] }] : [])];
  },
  'Device/GetDeviceGroups': ({ world }) =>
    world.devices.groups.map(({ id, name, parentId }) => ({
      deviceGroupId: id,
      deviceGroupName: name,
      parentGroupId: parentId ?? null,
      selected: false,
    })),
  'Device/GetDeviceModels': ({ world }) => world.devices.models.map(({ id, name }) => ({ id, name, selected: false })),
  'Device/UpdateDeviceAddress': ({ world, body }) => {
    const { id, longitude, latitude } = body();
    // Writes into the device's own data object, so later requests see the new position.
    Object.assign(deviceOf(world, id).data, { longitude, latitude });
  },
};

/**
 * A device must pass every filter that is set; one that is missing or empty lets everything
 * through. Searching covers name, serial number and box number, regardless of case.
 */
function matching({ world, query }: Call): Device[] {
  const words = query.text('Filter')?.toLowerCase();
  const models = query.numbers('SelectedDeviceModelIds');
  const states = query.numbers('DeviceState');
  const group = query.number('SelectedDeviceGroupId');
  const groups = group && world.devices.groupIdsWithin(group);
  const isUngrouped = query.flag('IsUnGroup');
  const found = world.devices.all.filter(
    ({ data, connection }) =>
      (!words || `${data.name} ${data.serialNumber} ${boxOf(data)}`.toLowerCase().includes(words)) &&
      (!models.length || models.includes(data.model.id)) &&
      (!states.length || states.includes(connection)) &&
      (!groups || (data.group && groups.includes(data.group.id))) &&
      (!isUngrouped || !data.group),
  );
  // Sorting in place is harmless here because `filter` has already made a new array.
  if (query.text('Sorting') === 'name') return found.sort((one, other) => one.data.name.localeCompare(other.data.name));
  // Who opens the app for the first time begins at the top: there, one of each model. Those with a screen to try things with come last.
  const usual = found.filter(({ data }) => data.configureId === screenOf(data.model.id));
  // Keeps a device only if it is the first of its model in `usual`.
  const firsts = usual.filter(({ data }, index) => usual.findIndex(other => other.data.model === data.model) === index);
  // The `Set` keeps the first place of each device and drops repeats. With A1, A2 and B1 on their
  // usual screens and X on another, the order becomes A1, B1, A2, X.
  return [...new Set([...firsts, ...usual, ...found])];
}

/** The gateway box has a number of its own. */
export function boxOf({ id, isBound }: Device['data']) {
  // Id 12 gives OST0007012. An unbound device has no box, so its number is empty and can't be
  // found by searching.
  return isBound ? `OST${String(id + 7000).padStart(7, '0')}` : '';
}

/**
 * `deviceState` and `ostrelState` both carry the same connection, and `state` is the same for
 * every device.
 */
export function deviceRow({ id, data, virtualId, connection, activeAlarms }: Device): Sent<DeviceListDto> {
  const { name, serialNumber, model, custom, configureId, isBound } = data;
  return {
    name,
    serialNumber,
    devicePattern: model.name,
    deviceModel: { name: model.name, id: model.id },
    box: { serialNumber: boxOf(data) },
    state: 4,
    customStatus: custom?.name,
    customColor: custom?.color,
    iconByteString: custom?.picture,
    alarmCount: activeAlarms,
    companyName: 'Acme',
    deviceState: connection,
    ostrelState: connection,
    isBound,
    virtualDeviceId: virtualId,
    configureId,
    thumbnailFilePath: model.thumbnail && `/assets/devices/${model.thumbnail}.svg`,
    id,
  };
}
