import { RotationDirectionType } from '../shared/dynamic/dynamic-records';
import { degreesToRadians } from '../shared/math';

interface RingShape {
  /** The ring's outer diameter. */
  width: number;
  /** The inner radius in percent of the outer one. */
  scale: number;
  startAngle: number;
  endAngle: number;
  direction: RotationDirectionType;
}

/** The outline of the band that covers a share of a ring: from the start clockwise, or from the end the other way. */
export function getBandPath({ width, scale, startAngle, endAngle, direction }: RingShape, percent: number): string {
  const sweep = endAngle > startAngle ? endAngle - startAngle : endAngle + 360 - startAngle;
  const ends = {
    [RotationDirectionType.ClockWise]: [startAngle, startAngle + sweep * percent],
    [RotationDirectionType.ReverseClockWise]: [endAngle, endAngle - sweep * percent],
  }[direction];
  if (!ends || !percent) return '';
  const [from, to] = ends;
  const outer = width / 2;
  const inner = (outer * scale) / 100;
  const point = (radius: number, angle: number) =>
    `${round(outer + radius * Math.cos(degreesToRadians(angle)))} ${round(outer + radius * Math.sin(degreesToRadians(angle)))}`;
  // In halves, since an arc that ends where it starts isn't drawn at all.
  const arc = (radius: number, start: number, end: number) =>
    [(start + end) / 2, end].map(angle => `A${radius} ${radius} 0 0 ${end > start ? 1 : 0} ${point(radius, angle)}`).join('');
  const isWhole = Math.abs(to - from) >= 360;
  return `M${point(outer, from)}${arc(outer, from, to)}${isWhole ? 'ZM' : 'L'}${point(inner, to)}${arc(inner, to, from)}Z`;
}

function round(coordinate: number): number {
  return Number(coordinate.toFixed(4));
}
