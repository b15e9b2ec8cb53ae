/*
 * Describes a belt conveyor as data, in which each variable follows the one before it. Tension
 * sets the pressure, a low pressure stops the belt, running and the set point give the velocity,
 * and the velocity gives the throughput and with it the load.
 */
import type { Machine } from '../data/life';
import { operation, reading, setting, toggle } from './rows';

/**
 * A slack belt heads for 2.6 bar: the alarm comes below 3.5, the stop below 3. Running then stays
 * 0 until it is written again. At 1.5 m/s the throughput is 1.5 * 80 = 120 t/h, which is a load of
 * 1.
 */
export const conveyor: Machine = {
  variables: [
    reading('Belt', 'pressure', 'bar', 4.2, { swing: 0.05, lag: 10, follows: now => (now.tensioned ? 4.2 : 2.6) }),
    reading('Drive', 'temperature', '°C', 54, {
      swing: 0.3,
      lag: 150,
      // At 1.5 m/s this gives 24 + 30 = 54, the start value. The 2.5 written at 16 h gives 74,
      // beyond the limit of 70.
      follows: now => (now.running ? 24 + 20 * now['speed set point'] : 22),
    }),
    setting('Belt', 'speed set point', 'm/s', 1.5, { digits: 1 }),
    toggle('Belt', 'tensioned', 1),
    // A slack belt would slip.
    toggle('Belt', 'running', 1, now => (now.pressure < 3 ? 0 : now.running)),
    reading('Belt', 'velocity', 'm/s', 1.5, { swing: 0.01, digits: 2, lag: 3, follows: now => now.running * now['speed set point'] }),
    reading('Belt', 'throughput', 't/h', 120, { swing: 5, digits: 0, lag: 8, follows: now => now.velocity * 80 }),
    ...operation({ power: 30, load: now => now.throughput / 120, order: 'Silo 3 to mill', runHours: 16_900 }),
  ],
  limits: [
    { name: 'High drive temperature', message: 'The drive is hotter than 70 °C', level: 2, variableName: 'temperature', above: 70 },
    { name: 'Slack belt', message: 'The belt is tensioned with less than 3.5 bar', level: 1, variableName: 'pressure', below: 3.5 },
  ],
  day: [
    { hour: 7, name: 'Conveyor stopped', content: 'Stopped to change a roller', writes: { running: 0, door: 1 } },
    { hour: 8.2, name: 'Conveyor started', content: 'The roller has been changed', writes: { running: 1, door: 0 } },
    { hour: 16, name: 'Set point changed', content: 'A ship is waiting', writes: { 'speed set point': 2.5 } },
    { hour: 17, name: 'Set point changed', content: 'The ship has left', writes: { 'speed set point': 1.5 } },
  ],
};
