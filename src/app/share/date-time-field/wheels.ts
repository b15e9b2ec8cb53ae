import { DateTime } from 'luxon';

const letters = { year: 'y', month: 'M', day: 'd', hour: 'H', minute: 'm', second: 's' };
export type Unit = keyof typeof letters;
const units = Object.keys(letters) as Unit[];

interface Bounds {
  min: DateTime;
  max: DateTime;
}

/** One wheel for each unit that the format shows. */
export function wheelsOf(format: string): Unit[] {
  return units.filter(unit => format.includes(letters[unit]));
}

/** The bounds as far as the wheels can tell them apart: a day that a bound lies in can be picked as a whole when days are the smallest. */
export function boundsOf(
  wheels: Unit[],
  min: DateTime = DateTime.local(1970),
  max: DateTime = DateTime.local().plus({ years: 50 }).endOf('year'),
): Bounds {
  const smallest = wheels[wheels.length - 1];
  const from = min.toLocal().startOf(smallest);
  // Pages derive one bound from the other, and they can cross for a moment.
  return { min: from, max: DateTime.max(from, max.toLocal().startOf(smallest)) };
}

/** Where the wheels stand for a time: on it, or on the bound that it lies beyond. */
export function within(time: DateTime, wheels: Unit[], { min, max }: Bounds): DateTime {
  return DateTime.max(min, DateTime.min(max, time.toLocal().startOf(wheels[wheels.length - 1])));
}

/** What a wheel offers while the ones before it stand as they do. */
export function choices(unit: Unit, time: DateTime, { min, max }: Bounds): number[] {
  const before = units.slice(0, units.indexOf(unit));
  const isAt = (bound: DateTime) => before.every(each => bound[each] === time[each]);
  const around = before[before.length - 1];
  const first = (isAt(min) ? min : time.startOf(around))[unit];
  const last = (isAt(max) ? max : time.endOf(around))[unit];
  const all = Array.from({ length: Math.max(0, last - first + 1) }, (_, index) => first + index);
  // The hour that summer time skips can't be picked.
  return all.filter(each => time.set({ [unit]: each })[unit] === each);
}

/** The time after a wheel was turned. The wheels behind it stay, or go to the nearest that is still offered. */
export function turned(time: DateTime, unit: Unit, to: number, bounds: Bounds): DateTime {
  let result = time.set({ [unit]: to });
  for (const later of units.slice(units.indexOf(unit) + 1)) {
    result = result.set({ [later]: nearest(time[later], choices(later, result, bounds)) });
  }
  // An hour that winter time repeats may lie within the bounds only once.
  return [result, ...result.getPossibleOffsets()].find(each => each >= bounds.min && each <= bounds.max) ?? bounds.min;
}

function nearest(wanted: number, offered: number[]): number {
  return offered.reduce((best, each) => (Math.abs(each - wanted) <= Math.abs(best - wanted) ? each : best), offered[0] ?? wanted);
}
