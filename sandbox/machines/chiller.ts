/*
 * Describes a chiller as data: variables that follow one another, limits, and a day of events. The
 * pump carries the water flow and permits running; running and the fan decide the pressure, and
 * running with the set point decides the water temperature.
 */
import type { Machine } from '../data/life';
import { operation, reading, setting, toggle } from './rows';

/**
 * Losing the pump sets running to 0, and the product keeps it there until 1 is written again, so
 * the first event writes both together. With the fan off the pressure heads for 14 bar, past the
 * limit of 12.
 */
export const chiller: Machine = {
  variables: [
    reading('Refrigerant', 'pressure', 'bar', 8.6, { swing: 0.08, lag: 60, follows: now => (now.running ? (now.fan ? 8.6 : 14) : 5) }),
    reading('Chilled water', 'temperature', '°C', 7, {
      swing: 0.1,
      lag: 100,
      // Stopped, the water warms towards 19 °C and passes the limit of 12 on the way.
      follows: now => (now.running ? now['temperature set point'] : 19),
    }),
    reading('Chilled water', 'return temperature', '°C', 12.4, {
      swing: 0.1,
      lag: 100,
      // At 7 °C the return is 12.4, the start value. At 19 the sum would be 24.4, so it is held at
      // 20.
      follows: now => Math.min(20, now.temperature + 5.4),
    }),
    setting('Chilled water', 'temperature set point', '°C', 7, { digits: 1 }),
    toggle('Chilled water', 'pump', 0),
    reading('Chilled water', 'water flow', 'm³/h', 42, { swing: 0.6, digits: 0, lag: 3, follows: now => now.pump * 42 }),
    // Without water it would freeze.
    toggle('Refrigerant', 'running', 1, now => now.running * now.pump),
    toggle('Refrigerant', 'fan', 1),
    ...operation({ power: 68, load: now => now.running, order: 'Hall 2', runHours: 9870 }),
  ],
  limits: [
    { name: 'High condensing pressure', message: 'Condensing pressure above 12 bar', level: 2, variableName: 'pressure', above: 12 },
    { name: 'Warm water', message: 'Chilled water above 12 °C', level: 1, variableName: 'temperature', above: 12 },
  ],
  day: [
    { hour: 0, name: 'Chiller started', content: 'The day begins', writes: { pump: 1, running: 1 } },
    { hour: 6, name: 'Chiller stopped', content: 'Stopped to clean the strainer', writes: { running: 0, door: 1 } },
    { hour: 7.5, name: 'Chiller started', content: 'The strainer is clean', writes: { running: 1, door: 0 } },
    { hour: 15, name: 'Fans stopped', content: 'The motor protection of the fans has tripped', writes: { fan: 0 } },
    { hour: 16, name: 'Fans started', content: 'The motor protection has been reset', writes: { fan: 1 } },
  ],
};
