import { Access, DataType, type VariableKind } from '../data/variables';

type Rest = Partial<VariableKind>;
type Now = Record<string, number>;

/** Something measured. The platform stores its history, and shows the first two by name to those who have never chosen any. */
export const reading = (group: string, name: string, unit: string, start: number, rest: Rest = {}): VariableKind => ({
  ...{ group, name, unit, start, source: '1', type: DataType.Float, access: Access.Read, isStored: true },
  ...rest,
});

/** A number that people choose. */
export const setting = (group: string, name: string, unit: string, start: number, rest: Rest = {}): VariableKind => ({
  ...{ group, name, unit, start, source: '1', type: DataType.Float, access: Access.Both, digits: 0 },
  ...rest,
});

/** Something that is on or off, as people switch it. */
export const toggle = (group: string, name: string, start: 0 | 1, follows?: (now: Now) => number): VariableKind => ({
  ...{ group, name, start, follows, source: '1', type: DataType.Bool, access: Access.Both },
});

const text = (group: string, name: string, start: string): VariableKind => ({
  ...{ group, name, start, source: '1', type: DataType.String, access: Access.Both },
});

interface Operation {
  /** In kilowatts, at work. */
  power: number;
  isRunning: (now: Now) => unknown;
  order: string;
  runHours: number;
}

/** What every machine tells of its work. */
export const operation = ({ power, isRunning, order, runHours }: Operation): VariableKind[] => [
  reading('Work', 'workingPower', 'kW', power, {
    ...{ swing: power / 50, digits: power < 20 ? 1 : 0, lag: 4 },
    follows: now => (isRunning(now) ? power : 0.2),
  }),
  reading('Work', 'workingHours', 'h', runHours, { isStored: false, digits: 0 }),
  text('Work', 'order', order),
  { ...setting('Work', 'mode', '', 1), type: DataType.Enum },
  { ...toggle('Work', 'doorOpen', 0), access: Access.Read },
  { ...setting('Work', 'statusWord', '', 5), type: DataType.Int32 },
];
