/*
 * Describes two machines as lists of variables. The short list belongs to the old pump and is also
 * spread into the bench, so a change to it reaches both. The bench adds rows for special cases:
 * write-only, read-only, a status other than the usual, and one that isn't bound.
 */
import type { Machine } from '../data/life';
import { Access, DataType, type VariableKind } from '../data/variables';
import { operation, reading, setting, toggle } from './rows';

/**
 * The extra settings are spread last, so a row can replace even the type and the digits given
 * here.
 */
const whole = (name: string, start: number, rest: Partial<VariableKind> = {}) =>
  setting('Bench', name, '', start, { type: DataType.Int32, digits: 0, ...rest });
/**
 * setting() is given the number 0 as a start; the text has to come after the spread to take its
 * place.
 */
const text = (name: string, start: string): VariableKind => ({ ...setting('Bench', name, '', 0), type: DataType.String, start });

/** What the oldest screens read, too. */
const old: VariableKind[] = [
  reading('Steam', 'pressure', 'kPa', 21.5, { access: Access.Both, swing: 3 }),
  reading('Steam', 'temperature', '°C', 105.2, { swing: 3, period: 600 }),
  reading('Steam', 'level', '%', 63, { swing: 8, period: 240, digits: 0, isStored: false }),
  toggle('Pumps', 'pumpRun', 0),
  text('recipe', 'White bread'),
  ...operation({ power: 2, load: () => 1, order: 'WO-2041', runHours: 120 }),
];

export const oldPump: Machine = { variables: old };

/** Drives every demo screen of the screen engine. */
export const bench: Machine = {
  variables: [
    ...old,
    whole('T1', 50, { swing: 45, period: 40 }),
    text('S1', 'Ready 就绪'),
    toggle('Bench', 'B1', 0),
    whole('angle', 30, { unit: '°' }),
    whole('status', 5),
    // Tenths of a degree.
    whole('setpoint', 215),
    // 0 to 4095 for 0 to 100 %.
    whole('valve', 2048),
    whole('counter', 3),
    toggle('Bench', 'hold', 0),
    whole('command', 0, { access: Access.Write }),
    text('secret', '4711'),
    whole('limitLow', -50, { access: Access.Read }),
    whole('limitHigh', 1500, { access: Access.Read }),
    whole('doubtful', 7, { access: Access.Read, status: 1 }),
    whole('lost', 7, { access: Access.Read, isBound: false }),
  ],
};
