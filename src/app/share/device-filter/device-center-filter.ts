/*
 * Holds the state of the device filter in signals: the models and groups on offer, and the choices
 * made among them. Fresh lists pass through the setters, which shorten names and drop choices that
 * no longer exist. Computed signals derive what is shown at the moment, such as the groups one
 * level below the chosen one. The choices, but not the lists or the folding, can be turned into a
 * text and taken back from it.
 */
import { computed, signal } from '@angular/core';
import { Id } from '../../core/service-proxies/kit/field';
import { DeviceGroupFilterDto, DeviceModelFilterDto } from '../../core/service-proxies/platform/device.service-proxy';
import { VirtualDeviceMapState } from '../virtual-device/hub-records';

/**
 * How many models are shown while the list is folded; the button to unfold is offered only beyond
 * that, from the tenth on.
 */
const foldedModels = 9;

/** The condition as phones keep it. */
interface SavedCondition {
  /**
   * The names of these keys are part of the stored text, so renaming one makes conditions already
   * stored unreadable.
   */
  selectedDeviceModelIds: Id[];
  selectedDeviceGroupFilters: DeviceGroupFilterDto[];
  selectedUnGroup?: boolean;
  deviceStates: VirtualDeviceMapState[];
}

/** What can be chosen in the device filter, and what is. */
export class DeviceCenterFilter {
  readonly deviceModelFilters = signal<DeviceModelFilterDto[]>([]);
  readonly deviceGroupFilters = signal<DeviceGroupFilterDto[]>([]);
  /** Despite its name true while all models are shown. */
  readonly isFoldDeviceModel = signal(false);

  readonly deviceStates = signal<VirtualDeviceMapState[]>([]);
  readonly selectedDeviceModelIds = signal<Id[]>([]);
  /** The way down through the groups, outermost first. The last one narrows the devices. */
  readonly selectedDeviceGroupFilters = signal<DeviceGroupFilterDto[]>([]);
  /** Unset until it was first touched: the servers tell that from false. */
  readonly selectedUnGroup = signal<boolean | undefined>(undefined);

  readonly showFoldDeviceModel = computed(() => this.deviceModelFilters().length > foldedModels);
  readonly currentDeviceModelFilters = computed(() =>
    this.isFoldDeviceModel() ? this.deviceModelFilters() : this.deviceModelFilters().slice(0, foldedModels),
  );
  readonly selectedDeviceGroupId = computed(() => this.selectedDeviceGroupFilters().at(-1)?.deviceGroupId);
  /**
   * With nothing chosen these are the groups without a parent, otherwise the direct children of
   * the innermost one. A group without children gives an empty list.
   */
  readonly currentGroupFilters = computed(() => {
    const parent = this.selectedDeviceGroupId();
    return this.deviceGroupFilters().filter(({ parentGroupId }) => (parent === undefined ? !parentGroupId : parentGroupId === parent));
  });

  setModels(models: DeviceModelFilterDto[]): void {
    // Changes the objects passed in, not copies.
    for (const model of models) model.name = shortened(model.name);
    this.deviceModelFilters.set(models);
    this.selectedDeviceModelIds.update(ids => ids.filter(id => models.some(model => model.id === id)));
    // Must follow the pruning above, so that only choices that still exist count. It only ever
    // unfolds: a list the user has opened stays open when fresh models arrive.
    if (models.slice(foldedModels).some(({ id }) => this.selectedDeviceModelIds().includes(id))) this.isFoldDeviceModel.set(true);
  }

  setGroups(groups: DeviceGroupFilterDto[]): void {
    for (const group of groups) group.deviceGroupName = shortened(group.deviceGroupName);
    this.deviceGroupFilters.set(groups);
    const innermost = this.selectedDeviceGroupId();
    // Only the innermost group is looked for, and without it the whole way is dropped. An empty
    // list leaves the way as it is.
    if (groups.length && !groups.some(group => group.deviceGroupId === innermost)) this.selectedDeviceGroupFilters.set([]);
  }

  setDeviceState(state: VirtualDeviceMapState): void {
    // A second call with the same state takes it back.
    this.deviceStates.update(states => toggled(states, state));
  }

  setSelectedDeviceModel({ id }: Pick<DeviceModelFilterDto, 'id'>): void {
    this.selectedDeviceModelIds.update(ids => toggled(ids, id));
  }

  foldDeviceModel(): void {
    this.isFoldDeviceModel.update(isUnfolded => !isUnfolded);
  }

  setUnGroup(): void {
    // The first touch turns undefined into true.
    this.selectedUnGroup.update(isSelected => !isSelected);
  }

  setSelectedGroup(group: DeviceGroupFilterDto): void {
    // Only the last step of the way carries the mark. With 1 chosen, choosing 2 gives 1 unmarked
    // and 2 marked.
    this.selectedDeviceGroupFilters.update(path => [...path.map(above => marked(above, false)), marked(group, true)]);
    this.selectedUnGroup.set(false);
  }

  popSelectedDeviceGroup(): void {
    // On an empty way this changes nothing, as slicing an empty list gives an empty one.
    this.selectedDeviceGroupFilters.update(path => path.slice(0, -1));
    this.selectedUnGroup.set(false);
  }

  /**
   * Takes back the choices and folds the models; the lists on offer stay. The flag becomes false,
   * not undefined, and is therefore written when saved.
   */
  clear(): void {
    this.isFoldDeviceModel.set(false);
    this.deviceStates.set([]);
    this.selectedDeviceModelIds.set([]);
    this.selectedDeviceGroupFilters.set([]);
    this.selectedUnGroup.set(false);
  }

  save(): string {
    return JSON.stringify({
      selectedDeviceModelIds: this.selectedDeviceModelIds(),
      selectedDeviceGroupFilters: this.selectedDeviceGroupFilters(),
      selectedUnGroup: this.selectedUnGroup(),
      deviceStates: this.deviceStates(),
    } satisfies SavedCondition);
  }

  /** A text that is no condition counts as none: it would come back at each start, and the devices never. */
  restore(saved: string): void {
    // Checked as a whole before the first signal is set, so a bad text leaves the present choices
    // untouched instead of half replaced.
    const condition = conditionOf(saved);
    if (!condition) return;
    this.selectedDeviceModelIds.set(condition.selectedDeviceModelIds);
    // Parsing yields plain objects, which are made into instances of the class again.
    this.selectedDeviceGroupFilters.set(condition.selectedDeviceGroupFilters.map(group => DeviceGroupFilterDto.fromJS(group)));
    this.selectedUnGroup.set(condition.selectedUnGroup);
    this.deviceStates.set(condition.deviceStates);
  }
}

function conditionOf(saved: string): SavedCondition | undefined {
  // The type of null is "object" too, so an entry must also be truthy to count.
  const isListOf = (value: unknown, ...types: string[]) => Array.isArray(value) && value.every(each => each && types.includes(typeof each));
  try {
    // The declared type is only a claim about the parsed text, which may be null or anything else;
    // hence the optional access and the checks below.
    const condition: SavedCondition | null = JSON.parse(saved);
    const hasForm =
      isListOf(condition?.selectedDeviceModelIds, 'number', 'string') &&
      isListOf(condition?.selectedDeviceGroupFilters, 'object') &&
      isListOf(condition?.deviceStates, 'number') &&
      ['undefined', 'boolean'].includes(typeof condition?.selectedUnGroup);
    return hasForm ? condition! : undefined;
  } catch {
    // Text that isn't JSON, such as one cut off while being written, ends here.
    return undefined;
  }
}

/** Three chips share a line. */
function shortened(name: string): string {
  // Shortening twice does no harm: "East C.." is cut to "East C" and gets its dots again. A
  // missing name is returned as it is.
  return name?.length > 6 ? `${name.slice(0, 6)}..` : name;
}

function toggled<T>(chosen: T[], one: T): T[] {
  // Gives a new array either way, since a signal set to the same array wouldn't tell its readers.
  // With [5, 1], toggling 5 gives [1], and toggling 5 again gives [1, 5].
  return chosen.includes(one) ? chosen.filter(each => each !== one) : [...chosen, one];
}

function marked(group: DeviceGroupFilterDto, selected: boolean): DeviceGroupFilterDto {
  // Marks a copy, so the group in the list on offer keeps its own flag.
  return new DeviceGroupFilterDto({ ...group, selected });
}
