import type { Machine } from '../data/life';
import { operation, reading, setting, toggle } from './rows';

export const softener: Machine = {
  variables: [
    reading('Water', 'pressure', 'bar', 3.8, { swing: 0.05, lag: 3, follows: now => (now.running ? 3.8 : 5.2) }),
    reading('Water', 'temperature', '°C', 14, { swing: 0.1 }),
    reading('Water', 'waterFlow', 'm³/h', 6.4, { swing: 0.2, lag: 3, follows: now => (now.running && !now.rinsing ? 6.4 : 0) }),
    toggle('Water', 'running', 1),
    // The resin is used up in an hour or so of water, and brine makes it new.
    reading('Resin', 'waterHardness', '°dH', 0.5, { swing: 0.03, lag: 60, follows: now => (now.resin < 8 ? 4 : now.setpoint) }),
    reading('Resin', 'resin', '%', 80, {
      isStored: false,
      digits: 0,
      lag: 900,
      follows: now => (now.rinsing ? 130 : now.running ? 0 : now.resin),
    }),
    toggle('Resin', 'brine', 1),
    toggle('Resin', 'rinsing', 0, now => (now.resin > 95 ? 0 : now.resin < 10 ? now.brine : now.rinsing)),
    setting('Resin', 'setpoint', '°dH', 0.5, { digits: 1 }),
    ...operation({ power: 1.2, load: now => now.running, order: 'Boiler house', runHours: 30_150 }),
  ],
  limits: [
    { name: 'Hard water', message: 'Hardness behind the softener above 2.5 °dH', level: 1, variableName: 'waterHardness', above: 2.5 },
  ],
  day: [
    { hour: 7, name: 'Softener stopped', content: 'Salt was filled in', writes: { running: 0, doorOpen: 1 } },
    { hour: 8, name: 'Softener started', content: 'The salt is in', writes: { running: 1, doorOpen: 0 } },
    { hour: 15, name: 'Brine shut', content: 'The valve of the brine was left shut', writes: { brine: 0, rinsing: 0 } },
    { hour: 16.5, name: 'Brine open', content: 'The valve is open again', writes: { brine: 1 } },
  ],
};
