/*
 * Checks treeRows() for which lines are seen, in what order, and how far in and how large they
 * stand. The small tree has groups within groups; the second test builds a chain deep enough to
 * reach both limits.
 */
import { expect, test } from 'vitest';
import { GetGroupedDevicesResultDto } from '../../../core/service-proxies/platform/device.service-proxy';
import { treeRows } from './tree-rows';

const tree = GetGroupedDevicesResultDto.fromJS({
  groupId: 1,
  groupName: 'East',
  devices: [{ name: 'Pump' }],
  subGroups: [
    { groupId: 2, groupName: 'Plant', devices: [], subGroups: [{ groupId: 3, groupName: 'Hall', devices: [{ name: 'Press' }] }] },
    { groupId: 4, groupName: 'Yard' },
  ],
});

// A device has its group head's margin, so Pump stands at 0 like East, while Plant one level down
// stands at 10.
test.each([
  ['closed', [], ['East 0']],
  ['opened', [1], ['East 0', 'Pump 0', 'Plant 10', 'Yard 10']],
  ['opened to the end', [1, 2, 3], ['East 0', 'Pump 0', 'Plant 10', 'Hall 20', 'Press 20', 'Yard 10']],
  ['opened below a closed group', [2, 3], ['East 0']],
])('a tree %s', (_, open, lines) => {
  const rows = treeRows([tree], group => open.some(id => id === group.groupId));
  expect(rows.map(row => `${row.group?.groupName ?? row.device?.name} ${row.marginLeft}`)).toEqual(lines);
});

test('names stay readable however deep they stand', () => {
  // Each step wraps the list built so far in one new group, so index 23 ends up outermost. At
  // level 24 the margin would be 230 and is held at 120.
  const deep = Array.from({ length: 24 }).reduce<GetGroupedDevicesResultDto[]>(
    (subGroups, _, index) => [new GetGroupedDevicesResultDto({ groupId: index, subGroups })],
    [],
  );
  const rows = treeRows(deep, () => true);
  expect(rows.slice(0, 5).map(row => row.fontSize)).toEqual([17, 15, 13, 11, 11]);
  expect(rows.at(-1)).toMatchObject({ fontSize: 11, marginLeft: 120 });
});
