import { Access, DataType, type VariableKind } from '../data/variables';

type Rest = Partial<VariableKind>;
type Now = Record<string, number>;

/** Something measured. The platform stores its history, and shows the first two by name to those who have never chosen any. */
export const reading = (group: string, name: string, unit: string, start: number, rest: Rest = {}): VariableKind => ({
  group,
  name,
  unit,
  start,
  source: '1',
  type: DataType.Float,
  access: Access.Read,
  isStored: true,
  ...rest,
});

/** A number that people choose. */
export const setting = (group: string, name: string, unit: string, start: number, rest: Rest = {}): VariableKind => ({
  group,
  name,
  unit,
  start,
  source: '1',
  type: DataType.Float,
  access: Access.Both,
  digits: 0,
  ...rest,
});

/** Something that is on or off, as people switch it. */
export const toggle = (group: string, name: string, start: 0 | 1, follows?: (now: Now) => number): VariableKind => ({
  group,
  name,
  start,
  follows,
  source: '1',
  type: DataType.Bool,
  access: Access.Both,
});

const text = (group: string, name: string, start: string): VariableKind => ({
  group,
  name,
  start,
  source: '1',
  type: DataType.String,
  access: Access.Both,
});

interface Operation {
  /** In kilowatts, at its usual work. */
  power: number;
  /** How hard it works: 1 is as usual. */
  load: (now: Now) => number;
  order: string;
  runHours: number;
}

const operationIn =
  (group: string, names: string[]) =>
  ({ power, load, order, runHours }: Operation): VariableKind[] => {
    const [workingPower, workingHours, job, mode, doorOpen, statusWord] = names;
    return [
      reading(group, workingPower, 'kW', power, {
        swing: power / 50,
        digits: power < 20 ? 1 : 0,
        lag: 4,
        follows: now => Math.max(0.2, power * load(now)),
      }),
      reading(group, workingHours, 'h', runHours, { isStored: false, digits: 0 }),
      text(group, job, order),
      { ...setting(group, mode, '', 1), type: DataType.Enum },
      { ...toggle(group, doorOpen, 0), access: Access.Read },
      { ...setting(group, statusWord, '', 5), type: DataType.Int32 },
    ];
  };

/** What every machine tells of its work. */
export const operation = operationIn('Work', ['working power', 'working hours', 'order', 'mode', 'door', 'status word']);
/** The same, as a Chinese plant names it. */
export const operationZh = operationIn('运行', ['运行功率', '运行时间', '任务', '运行模式', '柜门', '状态字']);
