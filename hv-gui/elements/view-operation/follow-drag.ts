import { followPress, isFinger, Press } from '../shared/follow-press';

/** How near to the edge of the area a finger can drag something and still take hold of it again. */
const reach = 16;

/**
 * Tells how far the finger or the mouse of a press has moved since it last told, until the press ends. What is dragged stays within an
 * area, where it can be reached again.
 */
export function followDrag(press: Press, area: Element, move: (x: number, y: number) => void): void {
  const listening = new AbortController();
  let last = { x: press.clientX, y: press.clientY };
  const follow = ({ pointerId, pointerType, clientX, clientY }: PointerEvent) => {
    // Another finger may rest beside the one that drags.
    if (isFinger(press) ? pointerId !== press.pointerId : pointerType !== 'mouse') return;
    const { left, right, top, bottom } = area.getBoundingClientRect();
    const point = { x: clamp(clientX, left, right), y: clamp(clientY, top, bottom) };
    move(point.x - last.x, point.y - last.y);
    last = point;
  };
  window.addEventListener('pointermove', follow, { capture: true, signal: listening.signal });
  followPress(
    press,
    () => listening.abort(),
    () => true,
  );
}

function clamp(value: number, start: number, end: number): number {
  return Math.min(Math.max(value, start + reach), end - reach);
}
