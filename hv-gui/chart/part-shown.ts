import { findLast, pointAt, Points } from './reading';

/**
 * Which points make a curve look whole from one time to another: its line runs on to those beside that part, and breaks at its gaps. Of
 * many in one place on the screen, the first, the lowest, the highest and the last are enough.
 */
export function pickDrawn(points: Points, start: number, end: number, place: number): number[] {
  const timeAt = (index: number) => pointAt(points, index)![0];
  const valueAt = (index: number) => pointAt(points, index)![1] ?? NaN;
  const drawn: number[] = [];
  const isOutside = !points.length || timeAt(0) > end || timeAt(points.length - 1) < start;
  if (isOutside) return drawn;
  const last = Math.min(findLast(points, end) + 1, points.length - 1);
  // Of several at the very start, all are in sight.
  let index = Math.max(findLast(points, start - 1), 0);
  while (index <= last) {
    const kept = { first: index, lowest: index, highest: index, last: index };
    const placeEnd = timeAt(index) + place;
    while (++index <= last && timeAt(index) < placeEnd) {
      const value = valueAt(index);
      // A gap within one place isn't seen.
      if (Number.isNaN(value)) continue;
      // Nothing compares with the gap that a place may begin with.
      if (!(value >= valueAt(kept.lowest))) kept.lowest = index;
      if (!(value <= valueAt(kept.highest))) kept.highest = index;
      kept.last = index;
    }
    const { first, lowest, highest } = kept;
    for (const at of [first, Math.min(lowest, highest), Math.max(lowest, highest), kept.last]) if (at !== drawn.at(-1)) drawn.push(at);
    const hasGapBehind = kept.last < index - 1;
    if (hasGapBehind) drawn.push(kept.last + 1);
  }
  return drawn;
}

/** The time from the first point of all to the last. */
export function getSpan(curves: readonly Points[]): { start: number; length: number } {
  const drawn = curves.filter(({ length }) => length);
  const start = Math.min(...drawn.map(points => pointAt(points, 0)![0]));
  return { start, length: Math.max(...drawn.map(points => pointAt(points, points.length - 1)![0])) - start };
}

/** The shortest time worth a look: a few points are left in it, and marks that differ. */
export function getShortest(curves: readonly Points[]): number {
  let shortest = Infinity;
  for (const points of curves) {
    for (let index = 2; index < points.length; index++) {
      shortest = Math.min(shortest, pointAt(points, index)![0] - pointAt(points, index - 2)![0]);
    }
  }
  return Math.max(shortest, 5000);
}
