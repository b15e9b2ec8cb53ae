import { followPress } from '../shared/follow-press';

interface Point {
  x: number;
  y: number;
}

/** How near to the edge of the area a finger can drag something and still take hold of it again. */
const reach = 16;

/**
 * Tells how far the finger or the mouse of a press has moved since it last told, until the press ends. What is dragged stays within an
 * area, where it can be reached again.
 */
export function followDrag(press: MouseEvent | TouchEvent, area: Element, move: (x: number, y: number) => void): void {
  const listening = new AbortController();
  const finger = 'touches' in press ? press.changedTouches[0].identifier : undefined;
  let last = getPoint(press, finger);
  const follow = (event: MouseEvent | TouchEvent) => {
    const { left, right, top, bottom } = area.getBoundingClientRect();
    const { x, y } = getPoint(event, finger);
    const point = { x: clamp(x, left, right), y: clamp(y, top, bottom) };
    // Neither the page nor the screen around it moves along.
    event.preventDefault();
    event.stopPropagation();
    move(point.x - last.x, point.y - last.y);
    last = point;
  };
  const options = { capture: true, passive: false, signal: listening.signal };
  if ('touches' in press) window.addEventListener('touchmove', follow, options);
  else window.addEventListener('mousemove', follow, options);
  followPress(press, () => listening.abort());
}

/** Another finger may rest beside the one that drags. */
function getPoint(event: MouseEvent | TouchEvent, finger?: number): Point {
  const isHolding = ({ identifier }: Touch) => identifier === finger;
  const { clientX: x, clientY: y } = 'touches' in event ? ([...event.touches].find(isHolding) ?? event.touches[0]) : event;
  return { x, y };
}

function clamp(value: number, start: number, end: number): number {
  return Math.min(Math.max(value, start + reach), end - reach);
}
