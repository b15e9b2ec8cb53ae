import { DeviceListDto, GetGroupedDevicesResultDto } from '../../../core/service-proxies/platform/device.service-proxy';

/** One line of the tree: a group's head or a device below it. */
export interface TreeRow {
  group?: GetGroupedDevicesResultDto;
  device?: DeviceListDto;
  /** How far in it stands, in pixels. */
  marginLeft: number;
  fontSize: number;
}

/** Names further down are smaller and stand further in, yet must still be read. */
const smallestFont = 11;
const widestMargin = 120;

/** The tree as the lines that are to be seen: an open group's devices come first, then its subgroups. */
export function treeRows(
  groups: GetGroupedDevicesResultDto[],
  isOpen: (group: GetGroupedDevicesResultDto) => boolean,
  level = 1,
): TreeRow[] {
  const look = { marginLeft: Math.min(widestMargin, (level - 1) * 10), fontSize: Math.max(smallestFont, 17 - 2 * (level - 1)) };
  return groups.flatMap(group => {
    const head = { group, ...look };
    if (!isOpen(group)) return [head];
    return [head, ...(group.devices ?? []).map(device => ({ device, ...look })), ...treeRows(group.subGroups ?? [], isOpen, level + 1)];
  });
}
