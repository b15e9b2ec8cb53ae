/** A time in milliseconds, and what was recorded then; nothing where the line has a gap. */
export type CurvePoint = [time: number, value: number | null];

/** A curve's points, oldest first. Those with a look of their own stand in an object. */
export type Points = readonly (CurvePoint | { value: CurvePoint })[];

export const pointAt = (points: Points, index: number): CurvePoint | undefined => {
  const point = points[index];
  return point && 'value' in point ? point.value : point;
};

/** Where the last point up to a time stands; -1 before the first. */
export function findLast(points: Points, time: number): number {
  let [from, to] = [0, points.length];
  while (from < to) {
    const middle = (from + to) >> 1;
    if (pointAt(points, middle)![0] <= time) from = middle + 1;
    else to = middle;
  }
  return from - 1;
}

/**
 * The time to tell values for when one point is pointed to. Several curves may have been recorded a moment apart: what lies in the same
 * place on the screen is told together.
 */
export function getToldTime(curves: readonly Points[], time: number, place: number): number {
  return curves.reduce((latest, points) => {
    const index = findLast(points, time);
    const [before, next] = [pointAt(points, index), pointAt(points, index + 1)];
    const isNext = next && next[0] - time < place && !(before && time - before[0] <= next[0] - time);
    return isNext ? Math.max(latest, next[0]) : latest;
  }, time);
}

/** What a curve last was by a time; nothing before its first point, in a gap or after its end. */
export function readCurve(points: Points, time: number, place: number): number | null {
  const index = findLast(points, time);
  const [start, value] = pointAt(points, index) ?? [time, null];
  const hasEnded = index === points.length - 1 && time - start >= place;
  return hasEnded || !Number.isFinite(value) ? null : value;
}

/** About six digits, but all that stand in front of the point. */
export function formatReading(value: number): string {
  if (Number.isInteger(value)) return String(value);
  // Computers add noise behind the fifteenth digit.
  const exact = Number(value.toPrecision(15));
  const whole = Math.trunc(exact);
  const digits = whole ? String(Math.abs(whole)).length : 0;
  const rounded = Number(exact.toPrecision(Math.max(digits, 6)));
  if (Math.trunc(rounded) === whole) return String(rounded);
  const cut = 10 ** Math.max(6 - digits, 0);
  return String(Math.trunc(exact * cut) / cut);
}

/** Names without the words with which all of them begin or end, for where there is no room for more than, perhaps, the last such word. */
export function tellApart(names: readonly string[], keepsWord = false): string[] {
  const words = names.map(name => name.match(/\d+|[A-Z]?[a-z]+|[A-Z]+|./gu) ?? []);
  const shortest = Math.min(...words.map(({ length }) => length)) - 1;
  const countShared = (wordAt: (words: string[], index: number) => string | undefined) => {
    let count = 0;
    while (count < shortest && words.every(each => wordAt(each, count) === wordAt(words[0], count))) count++;
    return count;
  };
  const start = countShared((words, index) => words[index]);
  const end = Math.min(
    countShared((words, index) => words.at(-1 - index)),
    shortest - start,
  );
  const lastWord = words[0].slice(0, start).findLastIndex(word => /\p{L}/u.test(word));
  const from = keepsWord && lastWord >= 0 ? lastWord : start;
  return words.map(each =>
    each
      .slice(from, each.length - end)
      .join('')
      .trim(),
  );
}
