import type { World } from './world';

const minute = 60_000;
const kept = 90 * 24 * 60 * minute;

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

/** When machines recorded their variables: on each full minute of the last ninety days. Oldest first, at most `count` from one end. */
export function recordedTimes(
  { begin }: Pick<World, 'begin'>,
  { start, end, range = TimeRange.BothEnds }: Window,
  count: number,
  from: 'start' | 'end',
) {
  const earliest = Math.ceil(Math.max(start, begin - kept) / minute) * minute;
  const latest = Math.floor(Math.min(end, Date.now()) / minute) * minute;
  const first = earliest === start && !(range & TimeRange.Start) ? earliest + minute : earliest;
  const last = latest === end && !(range & TimeRange.End) ? latest - minute : latest;
  const length = Math.max(0, Math.min(count, (last - first) / minute + 1));
  const beginning = from === 'start' ? first : last - (length - 1) * minute;
  return Array.from({ length }, (_, index) => beginning + index * minute);
}
