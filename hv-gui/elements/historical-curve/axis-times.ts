const minute = 60_000;
const hour = 60 * minute;

/** What the times between the ends are rounded to, where there is room for it. */
const units = [1000, 10_000, minute, 5 * minute, 10 * minute, 30 * minute, hour, 6 * hour, 24 * hour];

/** The times to name on an axis: its two ends and, evenly between them, round times of the phone's day. */
export function getAxisTimes(first: number, last: number, count: number): number[] {
  const distance = (last - first) / Math.max(count, 1);
  if (!distance) return [first];
  const unit = units.findLast(unit => unit <= distance / 2) ?? 1;
  const round = (time: number) => {
    const offset = new Date(time).getTimezoneOffset() * minute;
    return Math.round((time - offset) / unit) * unit + offset;
  };
  const between = Array.from({ length: Math.max(count - 1, 0) }, (_, index) => round(first + distance * (index + 1)));
  return [first, ...between, last];
}
