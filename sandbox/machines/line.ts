/*
 * Models a packing line that runs only while its jaws are hot and its air is up. Heat and pressure
 * decide whether it runs, running and pace give the throughput, and throughput feeds the day's
 * count. Waste depends on the temperature alone. Once forced to 0, running stays there until
 * something writes 1, since its rule otherwise returns its own value.
 */
import type { Machine } from '../data/life';
import { operation, reading, setting, toggle } from './rows';

/**
 * The set point of 130 at 16:00 is above 120, so the line keeps running, but below 135, so waste
 * heads for 6 and passes its limit of 4.
 */
export const line: Machine = {
  variables: [
    reading('Air', 'pressure', 'bar', 6.1, { swing: 0.08, lag: 20, follows: now => (now['compressed air'] ? 6.1 : 0) }),
    reading('Sealing', 'temperature', '°C', 142, {
      swing: 0.5,
      digits: 0,
      lag: 90,
      // Without heating this heads for 24, and passing 120 on the way stops the line.
      follows: now => (now.heating ? now['temperature set point'] : 24),
    }),
    setting('Sealing', 'temperature set point', '°C', 142),
    toggle('Sealing', 'heating', 1),
    toggle('Air', 'compressed air', 1),
    // Cold jaws don't seal, and without air the robot can't grip.
    toggle('Line', 'running', 1, now => (now.temperature < 120 || now.pressure < 4 ? 0 : now.running)),
    setting('Line', 'pace', '/min', 60),
    reading('Line', 'throughput', '/min', 60, { swing: 1, digits: 0, lag: 6, follows: now => now.running * now.pace }),
    reading('Line', 'today', '', 0, { digits: 0, grows: now => now.throughput / 60 }),
    reading('Line', 'waste', '%', 0.8, { swing: 0.1, lag: 60, follows: now => (now.temperature < 135 || now.temperature > 150 ? 6 : 0.8) }),
    ...operation({ power: 18, load: now => now.running, order: 'Oat bars 6 × 40 g', runHours: 7355 }),
  ],
  limits: [
    {
      name: 'Leaking packs',
      message: 'More than 4 % of the packs are rejected: check the sealing jaws',
      level: 2,
      variableName: 'waste',
      above: 4,
    },
    { name: 'Low air pressure', message: 'Compressed air below 5 bar', level: 3, variableName: 'pressure', below: 5 },
  ],
  day: [
    { hour: 0, name: 'Shift began', content: 'The pack counter was reset', writes: { today: 0 } },
    { hour: 7, name: 'Line stopped', content: 'Change of product', writes: { running: 0, door: 1 } },
    { hour: 8.5, name: 'Line started', content: 'The new product is in', writes: { running: 1, door: 0 } },
    { hour: 16, name: 'Set point changed', content: 'Thinner film', writes: { 'temperature set point': 130 } },
    { hour: 16.7, name: 'Set point changed', content: 'The usual film again', writes: { 'temperature set point': 142 } },
  ],
};
