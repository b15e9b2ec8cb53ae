/*
 * Describes a cooling tower as data: its variables, the limits that raise messages, and a day of
 * events that write to the variables. Most readings follow other variables through a function of
 * `now`, so one switch works its way down the chain. With pump and fan at 1, the water follows its
 * set point of 26 °C and the return follows 26 + 1 * 6 = 32 °C. With the fan at 0 the water heads
 * for 36 °C and passes the limit of 32. A closed supply lets the level sink past the alarm at 40 %
 * before the float acts below 33 %.
 */
import type { Machine } from '../data/life';
import { operation, reading, setting, toggle } from './rows';

/**
 * The strings in `variableName`, in `writes` and in each `now[...]` refer to variables by their
 * names, so a renamed variable must be renamed in all of these places.
 */
export const tower: Machine = {
  variables: [
    reading('Water', 'pressure', 'bar', 2.1, { swing: 0.03, lag: 3, follows: now => now.pump * 2.1 }),
    reading('Water', 'temperature', '°C', 26, { swing: 0.15, lag: 120, follows: now => (now.fan ? now['temperature set point'] : 36) }),
    reading('Water', 'return temperature', '°C', 32, { swing: 0.15, lag: 120, follows: now => now.temperature + now.pump * 6 }),
    setting('Water', 'temperature set point', '°C', 26),
    toggle('Water', 'pump', 1),
    // It lies in the wind, so that water evaporates all the time. The float lets more in below a third.
    reading('Water', 'water level', '%', 74, { swing: 0.6, digits: 0, lag: 200, follows: now => (now['fresh water'] ? 75 : 0) }),
    toggle('Water', 'fresh water', 1, now => (now['water level'] < 33 ? 1 : now['fresh water'])),
    toggle('Fan', 'fan', 1),
    ...operation({ power: 15, load: now => now.fan, order: 'Chillers 1 to 3', runHours: 11_200 }),
  ],
  limits: [
    { name: 'Warm water', message: 'Water to the chillers above 32 °C', level: 2, variableName: 'temperature', above: 32 },
    { name: 'Low basin level', message: 'Water level in the basin below 40 %', level: 3, variableName: 'water level', below: 40 },
  ],
  day: [
    { hour: 6, name: 'Tower stopped', content: 'Stopped to clean the basin', writes: { fan: 0, pump: 0, door: 1 } },
    { hour: 7.5, name: 'Tower started', content: 'The basin is clean', writes: { fan: 1, pump: 1, door: 0 } },
    { hour: 15, name: 'Fresh water closed', content: 'Work on the mains', writes: { 'fresh water': 0 } },
  ],
};
