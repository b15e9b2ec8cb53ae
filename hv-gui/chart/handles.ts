import type { ECharts } from 'echarts/core';
import type { Place } from './pointer';

/** How far beside or above a handle a finger still takes it. */
const reach = { x: 15, y: 6 };

/**
 * The handles of the strip below some curves are far narrower than a finger. One that comes down near them is meant to be on the nearest;
 * between two, a third of the way is left to move both.
 */
export function aimAtHandle(chart: ECharts, finger: Place): Place {
  const handles = chart
    .getZr()
    .storage.getDisplayList()
    .filter(({ cursor }) => cursor === 'ew-resize');
  const boxes = handles.map(handle => {
    const box = handle.getBoundingRect().clone();
    box.applyTransform(handle.transform);
    return box;
  });
  const [left, right] = boxes.sort((one, other) => one.x - other.x);
  if (!right || finger.zrY < left.y - reach.y) return finger;
  const inward = Math.min((right.x - left.x) / 3, reach.x);
  const isNear = (x: number, before: number, behind: number) => finger.zrX > x - before && finger.zrX < x + behind;
  const zrY = left.y + left.height / 2;
  // Where they overlap, only their outer edges are their own.
  if (isNear(left.x, reach.x, inward)) return { zrX: left.x + 1, zrY };
  if (isNear(right.x + right.width, inward, reach.x)) return { zrX: right.x + right.width - 1, zrY };
  return finger;
}
