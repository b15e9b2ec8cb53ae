import { Chance } from './chance';
import { discPicture } from './picture';
import { equipment, Variable, VariableState, type Equipment, type Value } from './variables';

/** How a device stands with the platform, in the codes of every list, map and push. */
export enum Connection {
  Online = 1,
  Offline = 3,
  Alarming = 4,
  Unbound = 5,
}

interface Model {
  id: number;
  name: string;
  /** What people call such a machine. */
  machine: string;
  thumbnail?: string;
}

export interface Group {
  id: number;
  name: string;
  parentId?: number;
}

export interface CustomStatus {
  name: string;
  color: string;
  picture?: string;
}

export interface Source {
  code: string;
  name: string;
  isBound: boolean;
}

interface DeviceData {
  id: number;
  name: string;
  serialNumber: string;
  model: Model;
  group?: Group;
  isOnline: boolean;
  isBound: boolean;
  longitude?: number;
  latitude?: number;
  address?: string;
  custom?: CustomStatus;
  equipment: Equipment;
  /** Which released screens it shows; without any, it has none. */
  configureId?: number;
  /** How many alarms are up at the start; left to chance when not said. */
  alarms?: number;
}

export class Device {
  readonly sources: Source[] = [{ code: '1', name: 'Controller 控制器', isBound: true }];
  activeAlarms = 0;
  private known?: Map<string, Variable>;

  constructor(
    readonly data: DeviceData,
    private readonly begin: number,
    private readonly drifts: boolean,
  ) {
    if (data.equipment === 'boiler') this.sources.push({ code: '2', name: 'Power meter 电表', isBound: true });
  }

  get id() {
    return this.data.id;
  }

  /** Live data goes by an id of its own. It differs from the device's, as on the real platform, so that mixing them up shows. */
  get virtualId() {
    return this.data.id + 100_000;
  }

  get connection() {
    if (!this.data.isBound) return Connection.Unbound;
    if (!this.data.isOnline) return Connection.Offline;
    return this.activeAlarms ? Connection.Alarming : Connection.Online;
  }

  /** Made when first asked for: among thousands of devices few are looked into. */
  get variables(): Map<string, Variable> {
    return (this.known ??= new Map(equipment[this.data.equipment].map(kind => [kind.name, new Variable(kind, this.begin, this.drifts)])));
  }

  /** The values of some variables at one time, with null where nothing was recorded. */
  recordedAt(time: number, names: string[]): (Value | null)[] {
    return names.map(name => {
      const variable = this.variables.get(name);
      return variable && variable.kind.isBound !== false ? variable.valueAt(time) : null;
    });
  }

  stateOf(variable: Variable): VariableState {
    const source = this.sources.find(({ code }) => code === variable.kind.source);
    if (variable.forcedState !== undefined) return variable.forcedState;
    if (!this.data.isBound || !source?.isBound || variable.kind.isBound === false) return VariableState.Unbind;
    return this.data.isOnline ? VariableState.Normal : VariableState.Offline;
  }
}

const models: Model[] = [
  { id: 11, name: 'Steam Boiler SB-200', machine: 'Boiler', thumbnail: 'boiler' },
  { id: 12, name: '循环水泵 CP-45', machine: '循环水泵', thumbnail: 'pump' },
  { id: 13, name: 'Screw Compressor', machine: 'Compressor', thumbnail: 'compressor' },
  { id: 14, name: 'Chiller', machine: 'Chiller', thumbnail: 'chiller' },
  { id: 15, name: '注塑机 IM-900', machine: '注塑机', thumbnail: 'press' },
  { id: 16, name: 'Packaging Line with Robot Cell', machine: 'Packaging Line' },
  { id: 17, name: '空调机组', machine: '空调机组', thumbnail: 'chiller' },
  { id: 18, name: 'Cooling Tower', machine: 'Cooling Tower' },
  { id: 19, name: 'Water Treatment', machine: 'Water Softener', thumbnail: 'pump' },
  { id: 20, name: '热处理炉', machine: '热处理炉', thumbnail: 'boiler' },
  { id: 21, name: 'Conveyor', machine: 'Conveyor' },
  { id: 22, name: 'CNC', machine: 'Lathe' },
];

const groups: Group[] = [
  { id: 1, name: '华东大区 East China' },
  { id: 2, name: 'Shanghai Plant', parentId: 1 },
  { id: 3, name: '一号车间', parentId: 2 },
  { id: 4, name: '二号车间', parentId: 2 },
  { id: 5, name: '苏州工厂', parentId: 1 },
  { id: 6, name: 'Europe' },
  { id: 7, name: 'Hamburg Plant', parentId: 6 },
  { id: 8, name: 'Utilities and Building Services', parentId: 7 },
  { id: 9, name: 'Rental' },
  { id: 10, name: 'Empty Group 空组' },
];

/** Where a group's machines stand; the first is one yard, too narrow for its markers. */
const places: Record<number, { longitude: number; latitude: number; spread: number; address: string }> = {
  3: { longitude: 121.506, latitude: 31.245, spread: 0.0004, address: '上海市浦东新区 一号车间' },
  4: { longitude: 121.47, latitude: 31.23, spread: 0.2, address: '上海市黄浦区 二号车间' },
  5: { longitude: 120.62, latitude: 31.3, spread: 0.4, address: '江苏省苏州市 工业园区' },
  8: { longitude: 9.99, latitude: 53.55, spread: 0.5, address: 'Hafenstraße 12, Hamburg' },
  9: { longitude: 113.26, latitude: 23.13, spread: 6, address: '广东省广州市' },
};

/** Devices that tests and people look for by name; all others are made up. */
const chosen: (Omit<DeviceData, 'id' | 'serialNumber' | 'model' | 'group'> & { modelId: number; groupId?: number })[] = [
  { name: 'Boiler 1', modelId: 11, groupId: 3, isOnline: true, isBound: true, equipment: 'boiler', configureId: 501 },
  { name: 'Test Bench 试验台', modelId: 22, groupId: 3, isOnline: true, isBound: true, equipment: 'bench', configureId: 502, alarms: 0 },
  {
    name: '三号车间循环水泵',
    modelId: 12,
    groupId: 4,
    isOnline: true,
    isBound: true,
    equipment: 'common',
    configureId: 504,
    alarms: 0,
    custom: { name: '保养中', color: '#f28c28', picture: discPicture(242, 140, 40) },
  },
  {
    name: 'Mobile Compressor',
    modelId: 13,
    groupId: 9,
    isOnline: true,
    isBound: true,
    equipment: 'vehicle',
    configureId: 503,
    alarms: 0,
    longitude: 121.31,
    latitude: 31.12,
    address: '上海市青浦区',
  },
  {
    name: 'Heat Recovery Steam Generator with Economizer and Bypass Stack, North Hall',
    modelId: 16,
    isOnline: false,
    isBound: true,
    equipment: 'common',
    configureId: 501,
  },
  { name: 'New Conveyor, not yet connected', modelId: 21, isOnline: false, isBound: false, equipment: 'common' },
  { name: 'Chiller 2', modelId: 14, groupId: 3, isOnline: true, isBound: true, equipment: 'common', configureId: 506, alarms: 3 },
  { name: 'login pump', modelId: 12, groupId: 4, isOnline: true, isBound: true, equipment: 'common', configureId: 505, alarms: 0 },
];

export class Devices {
  readonly models = models;
  readonly groups = groups;
  readonly all: Device[];
  private readonly byVirtualId: Map<number, Device>;

  constructor(count: number, begin: number, drifts: boolean) {
    const chance = new Chance(7);
    this.all = Array.from({ length: count }, (_, index) => new Device(this.describe(index, chance), begin, drifts));
    this.byVirtualId = new Map(this.all.map(device => [device.virtualId, device]));
  }

  /** Ids that came through an address arrive as text. */
  byId(id: number | string | undefined) {
    return this.all[Number(id) - 1] as Device | undefined;
  }

  byVirtual(id: number | string | undefined) {
    return this.byVirtualId.get(Number(id));
  }

  /** The group and all below it. */
  groupIdsWithin(id: number): number[] {
    return [id, ...this.groups.filter(group => group.parentId === id).flatMap(group => this.groupIdsWithin(group.id))];
  }

  private describe(index: number, chance: Chance): DeviceData {
    const id = index + 1;
    const serialNumber = `HA26${String(48_213 + index * 17).padStart(8, '0')}`;
    const { modelId, groupId, ...data } = chosen[index] ?? madeUp(id, chance);
    const place = groupId && data.longitude === undefined ? places[groupId] : undefined;
    return {
      id,
      serialNumber,
      model: models.find(model => model.id === modelId) ?? models[0],
      group: groups.find(group => group.id === groupId),
      ...(place && {
        longitude: place.longitude + chance.between(-place.spread, place.spread),
        latitude: place.latitude + chance.between(-place.spread, place.spread) / 2,
        address: place.address,
      }),
      ...data,
    };
  }
}

function madeUp(id: number, chance: Chance): (typeof chosen)[number] {
  const standing = chance.next();
  const model = chance.one(models);
  return {
    name: `${model.machine} ${String(id).padStart(3, '0')}`,
    modelId: model.id,
    groupId: chance.next() < 0.1 ? undefined : Number(chance.one(Object.keys(places))),
    isOnline: standing < 0.75,
    isBound: standing < 0.92,
    equipment: 'common',
    configureId: model.thumbnail === 'boiler' ? 501 : 506,
  };
}
