import { followPress } from '../shared/follow-press';

/** Tells how far the finger or the mouse of a press has moved on the page since it last told, until the press ends. */
export function followDrag(press: MouseEvent | TouchEvent, move: (x: number, y: number) => void): void {
  const listening = new AbortController();
  let last = getPoint(press);
  const follow = (event: MouseEvent | TouchEvent) => {
    const point = getPoint(event);
    // Neither the page nor the screen around it moves along.
    event.preventDefault();
    event.stopPropagation();
    move(point.clientX - last.clientX, point.clientY - last.clientY);
    last = point;
  };
  const options = { capture: true, passive: false, signal: listening.signal };
  if ('touches' in press) window.addEventListener('touchmove', follow, options);
  else window.addEventListener('mousemove', follow, options);
  followPress(press, () => listening.abort());
}

function getPoint(event: MouseEvent | TouchEvent): { clientX: number; clientY: number } {
  return 'touches' in event ? event.touches[0] : event;
}
