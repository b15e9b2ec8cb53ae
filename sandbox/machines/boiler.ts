/*
 * Describes a boiler as data: variables that follow one another, limits that raise alarms, and a
 * day of events that write to the variables. The burner drives the temperature, the temperature
 * drives the pressure and the zones, and the pressure together with the pump decides the water
 * level. The names used in `now`, in the limits and in the writes must match the variable names
 * exactly.
 */
import type { Machine } from '../data/life';
import { Access, DataType, type VariableKind } from '../data/variables';
import { operation, reading, setting, toggle } from './rows';

/**
 * Index 0 gives "zone 01 temperature" with a start of 80 and a period of 120; index 29 gives zone
 * 30 with 109 and 323.
 */
const zones: VariableKind[] = Array.from({ length: 30 }, (_, index) =>
  reading('Zones 加热区', `zone ${String(index + 1).padStart(2, '0')} temperature`, '°C', 80 + index, {
    swing: 1,
    period: 120 + index * 7,
    lag: 60,
    // With steam at 105.2 the first zone heads for 80.2 and the last for 109.2. None aims below
    // 20.
    follows: now => Math.max(20, now.temperature - 25 + index),
  }),
);

/**
 * Six quantities for three phases make 18 rows, such as energy.phase1.current. Only current and
 * power follow the burner: without it they head for a twentieth, so 12 A becomes 0.6 A. For the
 * others the condition is false, and spreading false adds nothing.
 */
const meter: VariableKind[] = [
  { name: 'current', unit: 'A', start: 12, swing: 0.4 },
  { name: 'voltage', unit: 'V', start: 398, swing: 2 },
  { name: 'power', unit: 'kW', start: 7.5, swing: 0.2 },
  { name: 'factor', unit: '', start: 0.9, swing: 0.01 },
  { name: 'demand', unit: 'kW', start: 7, swing: 0.2 },
  { name: 'peak', unit: 'kW', start: 9 },
].flatMap(({ name, start, ...rest }) =>
  [1, 2, 3].map(phase => ({
    ...reading(`Phase ${phase}`, `energy.phase${phase}.${name}`, '', start, { ...rest, period: 50, digits: 2 }),
    source: '2',
    isStored: false,
    ...(['current', 'power'].includes(name) && { follows: (now: Record<string, number>) => (now.burner ? start : start / 20), lag: 5 }),
  })),
);

export const boiler: Machine = {
  variables: [
    reading('Steam', 'pressure', 'kPa', 21.5, {
      access: Access.Both,
      swing: 0.4,
      lag: 15,
      // At 105.2 °C this gives 5.2 * 4.13, about 21.5 kPa, which is the start value. Up to 100 °C
      // it is 0.
      follows: now => Math.max(0, (now.temperature - 100) * 4.13),
    }),
    reading('Steam', 'temperature', '°C', 105.2, {
      swing: 0.15,
      lag: 120,
      // The usual set point of 105 leads to the start value of 105.2. The 112 written at 16 h aims
      // at 112.2, which is beyond the limit of 110 and, by the pressure formula, at about 50 kPa,
      // beyond 45 as well.
      follows: now => (now.burner ? now['temperature set point'] + 0.2 : 20),
    }),
    setting('Steam', 'temperature set point', '°C', 105),
    toggle('Steam', 'burner', 1),
    // Steam takes the water away; at the lowest mark the pump starts by itself.
    reading('Steam', 'level', '%', 63, {
      isStored: false,
      swing: 1,
      digits: 0,
      lag: 240,
      // With the pump on the level heads for 66, under steam without it for 0, and otherwise it
      // stays where it is. On its way down it passes the alarm limit of 40 before the pump's mark
      // of 30.
      follows: now => (now.pump ? 66 : now.pressure > 1 ? 0 : now.level),
    }),
    toggle('Steam', 'pump', 0, now => (now.level < 30 ? 1 : now.pump)),
    reading('Steam', 'water flow', 't/h', 1.8, { swing: 0.05, lag: 3, follows: now => (now.pump && now.pressure > 1 ? 1.8 : 0) }),
    reading('Burner', 'speed', 'rpm', 1480, {
      isStored: false,
      type: DataType.Int32,
      swing: 9,
      digits: 0,
      lag: 6,
      // The burner is 0 or 1, so this is either standstill or full speed.
      follows: now => now.burner * 1480,
    }),
    ...operation({ power: 22, load: now => now.burner, order: 'WO-2041 蒸汽', runHours: 6120 }),
    ...zones,
    ...meter,
    { ...setting('Work', 'spare input', '', 0), isBound: false },
  ],
  limits: [
    { name: 'High temperature', message: 'Temperature above 110 °C', level: 2, variableName: 'temperature', above: 110 },
    { name: 'High steam pressure', message: 'Steam pressure above 45 kPa', level: 3, variableName: 'pressure', above: 45 },
    { name: 'Low water level', message: 'Water level below 40 %', level: 3, variableName: 'level', below: 40 },
  ],
  day: [
    { hour: 0, name: 'Feed pump started', content: 'The feed pump was switched on', writes: { pump: 1 } },
    { hour: 7, name: 'Boiler stopped', content: 'Stopped to clean the burner', writes: { burner: 0, door: 1 } },
    { hour: 9.5, name: 'Boiler started', content: 'Started again after cleaning', writes: { burner: 1, door: 0 } },
    { hour: 16, name: 'Set point changed', content: 'More steam for the second line', writes: { 'temperature set point': 112 } },
    { hour: 16.8, name: 'Set point changed', content: 'Back to the usual temperature', writes: { 'temperature set point': 105 } },
  ],
};
