import { DateTime, Zone } from 'luxon';

const second = 1000;
const minute = 60 * second;
const hour = 60 * minute;
const day = 24 * hour;

/** The distances between marks that people can count in. */
const steps = [
  ...[1, 2, 5, 10, 30].map(count => count * second),
  ...[1, 2, 5, 10, 30].map(count => count * minute),
  ...[1, 2, 3, 6, 12].map(count => count * hour),
  ...[1, 2, 7, 14, 28].map(count => count * day),
];

/** What a mark says. One beside the full minutes tells its second, too: else those of a short time would all say the same. */
export function timeMarkText(time: number, format: string): string {
  return DateTime.fromMillis(time).toFormat(time % minute ? format.replace(/mm(?!:ss)/, 'mm:ss') : format);
}

/** Full minutes, hours or days of a zone between two times, no more than have room. */
export function getTimeMarks(first: number, last: number, room: number, zone: Zone = DateTime.local().zone): number[] {
  const distance = (last - first) / room;
  const step = steps.find(step => step >= distance) ?? Math.ceil(distance / day) * day;
  const offsetAt = (time: number) => zone.offset(time) * minute;
  const marks: number[] = [];
  // Counted by the clock on the wall, so that days begin at midnight on both sides of a change of the clocks.
  for (let wall = Math.ceil((first + offsetAt(first)) / step) * step; ; wall += step) {
    const time = wall - offsetAt(wall - offsetAt(first));
    // One odd time is better than none.
    if (!(time <= last)) return marks.length ? marks : [first];
    // An hour that the clocks leave out has no marks of its own.
    if (time > (marks.at(-1) ?? first - 1)) marks.push(time);
  }
}
