import { Chance } from './chance';
import { discPicture } from './picture';
import { machines, type Equipment } from '../machines';
import { Life } from './life';
import { Variable, VariableState, type Value } from './variables';

/** How a device stands with the platform, in the codes of every list, map and push. */
export enum Connection {
  Online = 1,
  Offline = 3,
  Alarming = 4,
  Unbound = 5,
}

/** The screens that all machines of a model show. */
export const screenOf = (modelId: number) => 500 + modelId;

interface Model {
  id: number;
  name: string;
  /** What people call such a machine. */
  machine: string;
  thumbnail?: string;
  equipment: Equipment;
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
  /** How far into its usual day the machine is at the start, in hours. */
  hour?: number;
  /** Which released screens it shows; without any, it has none. */
  configureId?: number;
  /** How many alarms are up at the start; left to chance when not said. */
  alarms?: number;
}

export class Device {
  readonly sources: Source[] = [{ code: '1', name: 'Controller 控制器', isBound: true }];
  activeAlarms = 0;
  readonly life: Life;
  private known?: Map<string, Variable>;

  constructor(
    readonly data: DeviceData,
    begin: number,
    drifts: boolean,
  ) {
    this.life = new Life(machines[data.equipment], begin, drifts, data.hour);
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
    return (this.known ??= new Map(this.life.machine.variables.map(kind => [kind.name, new Variable(kind, this.life)])));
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

export const models: Model[] = [
  { id: 11, name: 'Steam Boiler SB-200', machine: 'Boiler', equipment: 'boiler', thumbnail: 'boiler' },
  { id: 12, name: '循环水泵 CP-45', machine: '循环水泵', equipment: 'pump', thumbnail: 'pump' },
  { id: 13, name: 'Screw Compressor', machine: 'Compressor', equipment: 'compressor', thumbnail: 'compressor' },
  { id: 14, name: 'Chiller', machine: 'Chiller', equipment: 'chiller', thumbnail: 'chiller' },
  { id: 15, name: '注塑机 IM-900', machine: '注塑机', equipment: 'press', thumbnail: 'press' },
  { id: 16, name: 'Packaging Line with Robot Cell', machine: 'Packaging Line', equipment: 'line' },
  { id: 17, name: '空调机组', machine: '空调机组', equipment: 'ventilation', thumbnail: 'chiller' },
  { id: 18, name: 'Cooling Tower', machine: 'Cooling Tower', equipment: 'tower' },
  { id: 19, name: 'Water Treatment', machine: 'Water Softener', equipment: 'softener', thumbnail: 'pump' },
  { id: 20, name: '热处理炉', machine: '热处理炉', equipment: 'furnace', thumbnail: 'boiler' },
  { id: 21, name: 'Conveyor', machine: 'Conveyor', equipment: 'conveyor' },
  { id: 22, name: 'CNC', machine: 'Lathe', equipment: 'lathe' },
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

interface Site {
  longitude: number;
  latitude: number;
  /** How far its machines stand from there, in degrees. */
  spread: number;
  address: string;
}

/** Where a group's machines stand; the first is one yard, too narrow for its markers. */
const sites: Record<number, Site[]> = {
  3: [{ longitude: 121.506, latitude: 31.245, spread: 0.0004, address: '上海市浦东新区 一号车间' }],
  4: [{ longitude: 121.484, latitude: 31.222, spread: 0.012, address: '上海市黄浦区 二号车间' }],
  5: [{ longitude: 120.72, latitude: 31.32, spread: 0.03, address: '江苏省苏州市 工业园区' }],
  8: [{ longitude: 9.957, latitude: 53.546, spread: 0.003, address: 'Hafenstraße 12, Hamburg' }],
  9: [
    { longitude: 113.36, latitude: 23.125, spread: 0.04, address: '广东省广州市天河区' },
    { longitude: 114.32, latitude: 30.37, spread: 0.05, address: '湖北省武汉市江夏区' },
    { longitude: 104.27, latitude: 30.56, spread: 0.05, address: '四川省成都市龙泉驿区' },
    { longitude: 117.7, latitude: 39.02, spread: 0.05, address: '天津市滨海新区' },
    { longitude: 109.09, latitude: 34.53, spread: 0.04, address: '陕西省西安市高陵区' },
  ],
};

/** What isn't said is as it is for all machines of the model. */
type Description = Omit<DeviceData, 'id' | 'serialNumber' | 'model' | 'group' | 'equipment'> & {
  modelId: number;
  groupId?: number;
  equipment?: Equipment;
};

/** Devices that tests and people look for by name; all others are made up. */
const chosen: Description[] = [
  { name: 'Boiler 1', modelId: 11, groupId: 3, isOnline: true, isBound: true },
  { name: 'Test Bench 试验台', modelId: 22, groupId: 3, isOnline: true, isBound: true, equipment: 'bench', configureId: 502, alarms: 0 },
  {
    name: '三号车间循环水泵',
    modelId: 12,
    groupId: 4,
    isOnline: true,
    isBound: true,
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
    alarms: 0,
    longitude: 121.12,
    latitude: 31.15,
    address: '上海市青浦区',
  },
  {
    name: 'Heat Recovery Steam Generator with Economizer and Bypass Stack, North Hall',
    modelId: 11,
    isOnline: false,
    isBound: true,
    configureId: 504,
  },
  { name: 'New Conveyor, not yet connected', modelId: 21, isOnline: false, isBound: false, configureId: undefined },
  // Its fans have just stopped.
  { name: 'Chiller 2', modelId: 14, groupId: 3, isOnline: true, isBound: true, alarms: 3, hour: 15.1 },
  { name: 'login pump', modelId: 12, groupId: 4, isOnline: true, isBound: true, equipment: 'oldPump', configureId: 505, alarms: 0 },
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
    const site = groupId && data.longitude === undefined ? sites[groupId][id % sites[groupId].length] : undefined;
    const model = models.find(model => model.id === modelId) ?? models[0];
    return {
      id,
      serialNumber,
      model,
      equipment: model.equipment,
      configureId: screenOf(model.id),
      group: groups.find(group => group.id === groupId),
      ...(site && {
        longitude: site.longitude + chance.between(-site.spread, site.spread),
        latitude: site.latitude + chance.between(-site.spread, site.spread) / 2,
        address: site.address,
      }),
      ...data,
    };
  }
}

function madeUp(id: number, chance: Chance): Description {
  const standing = chance.next();
  const model = chance.one(models);
  return {
    name: `${model.machine} ${String(id).padStart(3, '0')}`,
    modelId: model.id,
    groupId: chance.next() < 0.1 ? undefined : Number(chance.one(Object.keys(sites))),
    isOnline: standing < 0.75,
    isBound: standing < 0.92,
    hour: (id * 7.3) % 24,
  };
}
