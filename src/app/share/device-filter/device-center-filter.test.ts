/*
 * Drives the filter through its public methods and reads its signals, with no component or
 * injection around it. The cases follow the way through the groups, the folding of models, and
 * what becomes of a choice when fresh lists arrive. The stored text is compared character by
 * character, so a renamed, reordered or added key fails here.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { DeviceGroupFilterDto, DeviceModelFilterDto } from '../../core/service-proxies/platform/device.service-proxy';
import { DeviceCenterFilter } from './device-center-filter';
import { VirtualDeviceMapState } from '../virtual-device/hub-records';

const model = (id: number, name = `M${id}`) => DeviceModelFilterDto.fromJS({ id, name, selected: false });
/**
 * A function, since setting the groups shortens the names in the objects themselves; each test
 * needs fresh ones.
 */
const groups = () =>
  [
    { deviceGroupId: 1, deviceGroupName: 'East China', parentGroupId: null, selected: false },
    { deviceGroupId: 2, deviceGroupName: '上海工厂', parentGroupId: 1, selected: false },
    { deviceGroupId: 3, deviceGroupName: 'Hall', parentGroupId: 2, selected: false },
    { deviceGroupId: 4, deviceGroupName: 'Europe', parentGroupId: null, selected: false },
  ].map(group => DeviceGroupFilterDto.fromJS(group));

describe('the device filter', () => {
  let filter: DeviceCenterFilter;
  const shown = () => filter.currentGroupFilters().map(group => group.deviceGroupName);
  // Looks the group up by its id in the whole list, so a test could also choose one that isn't on
  // offer at that level.
  const choose = (id: number) => filter.setSelectedGroup(filter.deviceGroupFilters().find(group => group.deviceGroupId === id)!);
  beforeEach(() => {
    filter = new DeviceCenterFilter();
    filter.setGroups(groups());
  });

  test('goes down through the groups and back up, never together with "no group"', () => {
    filter.setUnGroup();
    // "East China" is cut after six characters, while "Europe" has just six and stays. Asking for
    // devices without a group doesn't change which groups are offered.
    expect(shown()).toEqual(['East C..', 'Europe']);
    choose(1);
    choose(2);
    expect([filter.selectedDeviceGroupId(), shown(), filter.selectedUnGroup()]).toEqual([2, ['Hall'], false]);
    filter.popSelectedDeviceGroup();
    // Going back from 2 leaves 1 as the innermost, so its children are offered again.
    expect([filter.selectedDeviceGroupId(), shown()]).toEqual([1, ['上海工厂']]);
  });

  test('folds the models beyond the ninth, unless one of them is chosen', () => {
    const models = Array.from({ length: 10 }, (_, index) => model(index + 1));
    filter.setModels(models.slice(0, 9));
    expect([filter.showFoldDeviceModel(), filter.currentDeviceModelFilters().length]).toEqual([false, 9]);
    filter.setModels(models);
    expect([filter.showFoldDeviceModel(), filter.currentDeviceModelFilters().length]).toEqual([true, 9]);
    filter.setSelectedDeviceModel(models[9]);
    // The choice alone doesn't unfold the list; the tenth model is looked for when models are set.
    filter.setModels([...models]);
    expect(filter.selectedDeviceModelIds()).toEqual([10]);
    expect(filter.currentDeviceModelFilters()).toHaveLength(10);
    // Model 10 isn't among these three, so its choice is dropped with it.
    filter.setModels(models.slice(0, 3));
    expect(filter.selectedDeviceModelIds()).toEqual([]);
  });

  test('is kept in the form that phones hold', () => {
    // The flag for "no group" is still undefined here, and JSON leaves such a key out.
    expect(filter.save()).toBe('{"selectedDeviceModelIds":[],"selectedDeviceGroupFilters":[],"deviceStates":[]}');
    filter.setModels([model(11)]);
    filter.setSelectedDeviceModel(model(11));
    filter.setDeviceState(VirtualDeviceMapState.Unbind);
    filter.setDeviceState(VirtualDeviceMapState.Connected);
    choose(1);
    // The flag is false because choosing a group sets it, and the states stand in the order they
    // were chosen.
    const saved =
      '{"selectedDeviceModelIds":[11],"selectedDeviceGroupFilters":[{"deviceGroupId":1,"deviceGroupName":"East C..","parentGroupId":null,"selected":true}],"selectedUnGroup":false,"deviceStates":[5,1]}';
    expect(filter.save()).toBe(saved);
    const restored = new DeviceCenterFilter();
    restored.restore(saved);
    // Saving again shows that nothing was lost on the way through the text.
    expect(restored.save()).toBe(saved);
  });

  // In turn: a text cut off, valid JSON that is null, missing lists, a null within a list, and a
  // number in place of a list.
  test.each([
    '{"selectedDeviceModelIds":[11],"selected',
    'null',
    '{}',
    '{"selectedDeviceModelIds":[11],"selectedDeviceGroupFilters":[null],"deviceStates":[5]}',
    '{"selectedDeviceModelIds":[11],"selectedDeviceGroupFilters":[],"deviceStates":5}',
  ])('takes %s for nothing stored', saved => {
    const before = filter.save();
    filter.restore(saved);
    expect(filter.save()).toBe(before);
  });

  // When group 3 is gone the whole way is dropped, not just its last step, although 1 and 2 are
  // still there. An empty list proves nothing about the group, so the choice stays.
  test.each([
    ['is gone', groups().slice(0, 2), undefined],
    ['is still there', groups(), 3],
    ['cannot be looked up in an empty list', [], 3],
  ])('a chosen group that %s', (_, fresh, chosen) => {
    choose(1);
    choose(2);
    choose(3);
    filter.setGroups(fresh);
    expect(filter.selectedDeviceGroupId()).toBe(chosen);
  });
});
