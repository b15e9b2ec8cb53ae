/*
 * Describes a compressor as data, with a control loop between two variables: the pressure rises or
 * falls with `loaded`, and `loaded` switches by the pressure. The events of the day stop the
 * machine or its fan, which sends the pressure below 6 bar or the temperature above 95 °C if it
 * lasts long enough.
 */
import type { Machine } from '../data/life';
import { Access } from '../data/variables';
import { operation, reading, setting, toggle } from './rows';

export const compressor: Machine = {
  variables: [
    // Air is always taken. The machine loads and idles to keep within 0.3 bar of what is set.
    reading('Air', 'pressure', 'bar', 7.2, {
      swing: 0.03,
      digits: 1,
      lag: 240,
      // Both targets lie outside the switching band, or the pressure would settle before it
      // reached a threshold. At a set point of 7.2 they are 9.2 and 4, around a band from 6.9 to
      // 7.5.
      follows: now => (now.loaded ? now['pressure set point'] + 2 : 4),
    }),
    reading('Air', 'temperature', '°C', 82, { swing: 0.3, lag: 100, follows: now => (now.running ? (now.fan ? 82 : 108) : 24) }),
    setting('Air', 'pressure set point', 'bar', 7.2, { digits: 1 }),
    toggle('Work', 'running', 1),
    {
      ...toggle('Work', 'loaded', 1, now => {
        if (!now.running || now.pressure > now['pressure set point'] + 0.3) return 0;
        // Between the two thresholds the last state is kept; without that, the machine would
        // switch back and forth around a single value.
        return now.pressure < now['pressure set point'] - 0.3 ? 1 : now.loaded;
      }),
      access: Access.Read,
    },
    toggle('Work', 'fan', 1),
    reading('Work', 'speed', 'rpm', 2960, { isStored: false, swing: 8, digits: 0, lag: 4, follows: now => now.running * 2960 }),
    ...operation({ power: 37, load: now => now.running * (now.loaded ? 1 : 0.3), order: 'Site 14', runHours: 3410 }),
  ],
  limits: [
    { name: 'High oil temperature', message: 'Oil temperature above 95 °C', level: 2, variableName: 'temperature', above: 95 },
    { name: 'Low air pressure', message: 'Pressure in the network below 6 bar', level: 3, variableName: 'pressure', below: 6 },
  ],
  day: [
    { hour: 5, name: 'Compressor stopped', content: 'Stopped to change the filter', writes: { running: 0, door: 1 } },
    { hour: 6.5, name: 'Compressor started', content: 'The filter has been changed', writes: { running: 1, door: 0 } },
    { hour: 15, name: 'Fan stopped', content: 'The motor protection of the cooler has tripped', writes: { fan: 0 } },
    { hour: 15.5, name: 'Fan started', content: 'The motor protection has been reset', writes: { fan: 1 } },
  ],
};
