import { followPress } from '../elements/shared/follow-press';
import { watchGliding } from '../elements/shared/gliding';

/** All by which the chart library learns where a finger or the mouse is. */
const pointerEvents = [
  'pointerdown',
  'pointermove',
  'pointerup',
  'mousedown',
  'mousemove',
  'mouseup',
  'click',
  'wheel',
  'touchstart',
  'touchmove',
  'touchend',
];

/** Where something is in a chart, in the pixels that it is drawn with. */
type Locate = (at: MouseEvent | Touch) => { zrX: number; zrY: number };

/** The page may show a chart smaller or larger than it was drawn, which the library doesn't see. */
export function tellPlaces(container: HTMLElement, locate: Locate): void {
  const tell = (event: MouseEvent | TouchEvent) => {
    if (!('touches' in event)) return void Object.assign(event, locate(event));
    Object.assign(event, locate(event.targetTouches[0] ?? event.changedTouches[0]));
    // When two of them pinch, it looks where each one is.
    for (const finger of event.touches) {
      const { zrX, zrY } = locate(finger);
      Object.assign(finger, { offsetX: zrX, offsetY: zrY });
    }
  };
  pointerEvents.forEach(type => container.addEventListener(type, event => tell(event as MouseEvent), { capture: true, passive: true }));
}

/** Tells what is pointed to: by the mouse wherever it is, by a finger that taps. One that moves the page or the curves means nothing by it. */
export function followPointer(container: HTMLElement, point: (event: MouseEvent) => void, leave: () => void): void {
  const isMouse = ({ pointerType }: PointerEvent) => pointerType === 'mouse';
  for (const type of ['pointermove', 'pointerup'] as const) container.addEventListener(type, event => isMouse(event) && point(event));
  container.addEventListener('pointerleave', event => isMouse(event) && leave());
  container.addEventListener('pointerdown', event => isMouse(event) || followPress(event, isTap => isTap && point(event)));
  watchGliding();
}
