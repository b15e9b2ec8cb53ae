/*
 * Models a water softener that swings between use and renewal. Rinsing starts when the resin falls
 * below 10 and ends above 95; in between it keeps its state, so it doesn't flicker. Without brine
 * it can't start, and the resin runs down until the water turns hard.
 */
import type { Machine } from '../data/life';
import { operation, reading, setting, toggle } from './rows';

export const softener: Machine = {
  variables: [
    // The resin is used up in an hour or so of water, and brine makes it new.
    reading('Resin', 'resin', '%', 80, {
      isStored: false,
      digits: 0,
      lag: 900,
      // Rinsing comes before running. Its target of 130 lies well beyond 95, so the resin surely
      // crosses the mark that ends it. With neither, the resin stays as it is.
      follows: now => (now.rinsing ? 130 : now.running ? 0 : now.resin),
    }),
    toggle('Resin', 'brine', 1),
    toggle('Resin', 'rinsing', 0, now => now.brine * (now.resin > 95 ? 0 : now.resin < 10 ? 1 : now.rinsing)),
    toggle('Water', 'running', 1),
    // There is one vessel only: while brine runs through it, no water can.
    reading('Water', 'water flow', 'm³/h', 6.4, { swing: 0.2, follows: now => (now.running && !now.rinsing ? 6.4 : 0) }),
    reading('Water', 'pressure', 'bar', 3.8, { swing: 0.05, lag: 3, follows: now => (now['water flow'] ? 3.8 : 5.2) }),
    reading('Water', 'temperature', '°C', 14, { swing: 0.1 }),
    reading('Resin', 'water hardness', '°dH', 0.5, {
      swing: 0.03,
      lag: 60,
      // 8 lies below the 10 that starts rinsing, so hardness heads for 4 only if renewal fails to
      // come, as when the day closes the brine.
      follows: now => (now.resin < 8 ? 4 : now['hardness set point']),
    }),
    setting('Resin', 'hardness set point', '°dH', 0.5, { digits: 1 }),
    ...operation({ power: 1.2, load: now => now.running, order: 'Boiler house', runHours: 30_150 }),
  ],
  limits: [
    { name: 'Hard water', message: 'Hardness behind the softener above 2.5 °dH', level: 1, variableName: 'water hardness', above: 2.5 },
  ],
  day: [
    { hour: 7, name: 'Softener stopped', content: 'Stopped to refill the salt', writes: { running: 0, door: 1 } },
    { hour: 8, name: 'Softener started', content: 'The salt has been refilled', writes: { running: 1, door: 0 } },
    { hour: 15, name: 'Brine closed', content: 'The brine valve was left closed', writes: { brine: 0 } },
    { hour: 16.5, name: 'Brine open', content: 'The brine valve is open again', writes: { brine: 1 } },
  ],
};
