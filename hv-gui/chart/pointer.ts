import { followPress } from '../elements/shared/follow-press';
import { isScrolling, watchGliding } from '../elements/shared/gliding';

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
export interface Place {
  zrX: number;
  zrY: number;
}

type Locate = (at: MouseEvent | Touch) => Place;

/** Two fingers: where their middle is, and how far they are apart. */
type Pinch = (middle: number, distance: number) => void;

/**
 * The page may show a chart smaller or larger than it was drawn, which the library doesn't see. A finger comes down where `aim` says, and
 * while it scrolls the page, it stands still for the library.
 */
export function tellPlaces(container: HTMLElement, locate: Locate, aim: (finger: Place) => Place): void {
  let told: Place | undefined;
  const tellFinger = ({ type, targetTouches: [finger] }: TouchEvent) => {
    if (type === 'touchstart') told = aim(locate(finger));
    else if (type === 'touchmove' && !isScrolling()) told = locate(finger);
    return told;
  };
  // Told a place, the library no longer looks how far the wheel has turned.
  const tellMouse = (event: MouseEvent) => ({ ...locate(event), zrDelta: event instanceof WheelEvent ? -event.deltaY / 100 : 0 });
  const tell = (event: MouseEvent | TouchEvent) => void Object.assign(event, 'touches' in event ? tellFinger(event) : tellMouse(event));
  pointerEvents.forEach(type => container.addEventListener(type, event => tell(event as MouseEvent), { capture: true, passive: true }));
}

/**
 * A finger is heard through what it came down on. Curves would take it along when they are drawn anew, so it comes down on what is behind
 * them, and behind words in the page's own colour: these can't be tapped.
 */
export function passTouches(container: HTMLElement): void {
  const style = document.createElement('style');
  style.append('[data-chart] svg :not(g, text:not([fill=currentcolor]), tspan) { pointer-events: none }');
  container.dataset['chart'] = '';
  container.append(style);
}

/** Tells what is pointed to: by the mouse wherever it is, by a finger that taps. One that moves the page or the curves means nothing by it. */
export function followPointer(container: HTMLElement, point: (event: MouseEvent) => void, leave: () => void): void {
  const isMouse = ({ pointerType }: PointerEvent) => pointerType === 'mouse';
  for (const type of ['pointermove', 'pointerup'] as const) container.addEventListener(type, event => isMouse(event) && point(event));
  container.addEventListener('pointerleave', event => isMouse(event) && leave());
  container.addEventListener('pointerdown', event => isMouse(event) || followPress(event, isTap => isTap && point(event)));
  watchGliding();
}

/** Two fingers on a chart are heard here alone. `begin` gives what their moves do, if anything. */
export function followPinch(container: HTMLElement, locate: Locate, begin: (...pinch: Parameters<Pinch>) => Pinch | undefined): void {
  let move: Pinch | undefined;
  const follow = (event: TouchEvent) => {
    const [one, other] = [...event.touches].filter(({ target }) => container.contains(target as Node)).map(locate);
    if (!other) return;
    const pinch = [(one.zrX + other.zrX) / 2, Math.hypot(one.zrX - other.zrX, one.zrY - other.zrY)] as const;
    if (event.type === 'touchstart') move = begin(...pinch);
    if (!move) return;
    event.stopPropagation();
    if (event.cancelable) event.preventDefault();
    if (!isScrolling()) move(...pinch);
  };
  for (const type of ['touchstart', 'touchmove'] as const) container.addEventListener(type, follow, { capture: true, passive: false });
}
