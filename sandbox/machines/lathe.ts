/*
 * Models a lathe in which two switches drive the rest: running sets speed, torque, power and the
 * count of parts, and speed and coolant set the heat. The day's writes only touch switches and the
 * counter. The door comes from operation, and the chuck's pressure depends on it.
 */
import type { Machine } from '../data/life';
import { operation, reading, setting, toggle } from './rows';

export const lathe: Machine = {
  variables: [
    reading('Chuck', 'pressure', 'bar', 45, { swing: 0.4, lag: 3, follows: now => (now.door ? 5 : 45) }),
    reading('Spindle', 'temperature', '°C', 41, {
      swing: 0.2,
      lag: 150,
      // At 1800 rpm this gives 22 + 19 = 41 with coolant and 22 + 45 = 67 without, which is over
      // the limit of 60. At rest it falls to 22.
      follows: now => 22 + (now.speed / 1800) * (now.coolant ? 19 : 45),
    }),
    setting('Spindle', 'speed set point', 'rpm', 1800),
    toggle('Spindle', 'running', 1),
    toggle('Spindle', 'coolant', 1),
    reading('Spindle', 'speed', 'rpm', 1800, {
      isStored: false,
      swing: 4,
      digits: 0,
      lag: 3,
      // Stopping gives 0 and leaves the set point as it was.
      follows: now => now.running * now['speed set point'],
    }),
    reading('Spindle', 'torque', '%', 46, { swing: 6, period: 20, digits: 0, lag: 3, follows: now => now.running * 46 }),
    reading('Work', 'today', '', 0, { digits: 0, grows: now => now.running / 95 }),
    ...operation({ power: 16, load: now => now.running, order: 'Shaft 4711-B', runHours: 12_640 }),
  ],
  limits: [
    {
      name: 'High spindle temperature',
      message: 'The spindle is hotter than 60 °C: check the coolant',
      level: 2,
      variableName: 'temperature',
      above: 60,
    },
  ],
  day: [
    { hour: 0, name: 'Shift began', content: 'The part counter was reset', writes: { today: 0 } },
    { hour: 7, name: 'Lathe stopped', content: 'Change of tools', writes: { running: 0, door: 1 } },
    { hour: 8, name: 'Lathe started', content: 'The new tools are in', writes: { running: 1, door: 0 } },
    { hour: 16, name: 'Coolant stopped', content: 'The filter of the coolant is blocked', writes: { coolant: 0 } },
    { hour: 16.7, name: 'Coolant started', content: 'The filter is clean', writes: { coolant: 1 } },
  ],
};
