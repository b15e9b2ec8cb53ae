import type { CurvePoint, Points } from './reading';

/** A line's points, whichever way they come. One that stands between gaps, where no line shows it, is a dot. */
export function linePoints(points: readonly CurvePoint[]): Points[number][] {
  const upward = [...points].sort(([one], [other]) => one - other);
  const isGap = (at: number) => (upward[at]?.[1] ?? null) === null;
  const isAlone = (at: number) => !isGap(at) && isGap(at - 1) && isGap(at + 1);
  return upward.map((point, at) => (isAlone(at) ? { value: point, symbol: 'circle', symbolSize: 5 } : point));
}
