import type { World } from './world';

/** Between one row and the next: a whole day fits into the 500 that a screen's curve asks for. */
export const interval = 3 * 60_000;
const kept = 90 * 24 * 60 * 60_000;

/** Which ends of a window belong to it, as the platform numbers it. */
export enum TimeRange {
  NeitherEnd,
  End,
  Start,
  BothEnds,
}

interface Window {
  start: number;
  end: number;
  range?: TimeRange;
}

/** When machines recorded their variables: every three minutes of the last ninety days. Oldest first, at most `count` from one end. */
export function recordedTimes(
  { begin }: Pick<World, 'begin'>,
  { start, end, range = TimeRange.BothEnds }: Window,
  count: number,
  from: 'start' | 'end',
) {
  const earliest = Math.ceil(Math.max(start, begin - kept) / interval) * interval;
  const latest = Math.floor(Math.min(end, Date.now()) / interval) * interval;
  const first = earliest === start && !(range & TimeRange.Start) ? earliest + interval : earliest;
  const last = latest === end && !(range & TimeRange.End) ? latest - interval : latest;
  const length = Math.max(0, Math.min(count, (last - first) / interval + 1));
  const beginning = from === 'start' ? first : last - (length - 1) * interval;
  return Array.from({ length }, (_, index) => beginning + index * interval);
}
