import type { Machine } from '../data/life';
import { bench, oldPump } from './bench';
import { boiler } from './boiler';
import { chiller } from './chiller';
import { compressor } from './compressor';
import { conveyor } from './conveyor';
import { furnace } from './furnace';
import { lathe } from './lathe';
import { line } from './line';
import { press } from './press';
import { pump } from './pump';
import { reading } from './rows';
import { softener } from './softener';
import { tower } from './tower';
import { ventilation } from './ventilation';

export const position = { longitude: 'gps.longitude', latitude: 'gps.latitude' };

/** Drives about in the west of Shanghai. */
const vehicle: Machine = {
  ...compressor,
  variables: [
    ...compressor.variables,
    reading('Position', position.longitude, '°', 121.12, { swing: 0.03, period: 900, digits: 6, isStored: false }),
    reading('Position', position.latitude, '°', 31.15, { swing: 0.02, period: 700, digits: 6, isStored: false }),
  ],
};

/** The kinds of machine. Beside its table each has its operating screen, but for those that show the engine's demo screens. */
export const machines = {
  boiler,
  pump,
  compressor,
  chiller,
  press,
  line,
  ventilation,
  tower,
  softener,
  furnace,
  conveyor,
  lathe,
  vehicle,
  bench,
  oldPump,
};

export type Equipment = keyof typeof machines;
