import { isGliding, watchGliding } from './gliding';

/** The main mouse button or a finger, come down on something. */
export type Press = MouseEvent | PointerEvent;

/** How far a finger may stray and still mean what it has come down on. */
const slop = 10;

/** All that can end a press, and the next press, which shows that an end has been missed. */
const signsOfMouse = ['mouseup', 'mousedown', 'blur', 'visibilitychange'];
const signsOfFinger = ['pointerup', 'pointercancel', 'pointerdown', 'pointermove', 'blur', 'visibilitychange'];

/** Of the presses that may hold the page, whether they do. */
const holders = new Set<() => boolean>();

export function isFinger(press: Press): press is PointerEvent {
  return press.type === 'pointerdown';
}

/**
 * Hands on each press on a node. A finger still moves the page from there, without the browser asking here first. Only where a press may
 * hold the page it must ask, and wants to know that beforehand.
 */
export function onPress(node: SVGGraphicsElement, begin: (press: Press) => void, mayHoldPage = false): void {
  const listen = (press: Press) => {
    if (isFinger(press) ? press.pointerType === 'mouse' : press.button !== 0) return;
    // A mouse would begin to select, and a finger be followed by the events of a mouse.
    press.preventDefault();
    begin(press);
  };
  node.addEventListener('mousedown', listen);
  node.addEventListener('pointerdown', listen);
  // A click would reach the dialog that has opened under the finger.
  node.addEventListener('touchend', event => event.cancelable && event.preventDefault());
  // A long touch must not bring the system's menu.
  node.addEventListener('contextmenu', event => (event as PointerEvent).pointerType !== 'mouse' && event.preventDefault());
  if (mayHoldPage) node.addEventListener('touchmove', () => undefined, { passive: false });
  watchGliding();
}

/**
 * Calls `end` once when the finger or the mouse button of a press is up, wherever on the page that is, or when the system takes it away. A
 * tap is up where it came down. Returns a way to stop following.
 *
 * A finger that moves means the page, and so do two, and one that stops it: there a press ends, or is none. But while a press holds the
 * page, nothing moves under the finger, and it may go where it likes.
 */
export function followPress(press: Press, end: (isTap: boolean) => void, holdsPage?: () => boolean): (() => void) | undefined {
  if (isFinger(press) && !holdsPage?.() && meansPage(press)) return undefined;
  const node = press.currentTarget as Element;
  const listening = new AbortController();
  const options = { capture: true, signal: listening.signal };
  const check = (event: Event) => {
    if (!isOver(press, event, !!holdsPage?.())) return;
    listening.abort();
    end(event.type === 'pointerup' ? node.isConnected : event.type === 'mouseup' && node.contains(event.target as Node));
  };
  (isFinger(press) ? signsOfFinger : signsOfMouse).forEach(sign => window.addEventListener(sign, check, options));
  if (holdsPage) {
    const keepStill = (event: TouchEvent) => {
      if (!holdsPage()) return;
      if (event.cancelable) event.preventDefault();
      event.stopPropagation();
    };
    window.addEventListener('touchmove', keepStill, { ...options, passive: false });
    holders.add(holdsPage);
    listening.signal.addEventListener('abort', () => holders.delete(holdsPage));
  }
  return () => listening.abort();
}

/** Beside a finger that holds the page, another one can't move it. */
function meansPage(press: PointerEvent): boolean {
  return press.isPrimary ? isGliding(press) : ![...holders].some(holds => holds());
}

function isOver(press: Press, event: Event, holdsPage: boolean): boolean {
  if (event.type === 'visibilitychange') return true;
  // The page as a whole loses the focus, not one of its fields.
  if (event.type === 'blur') return event.target === window;
  if (!isFinger(press)) return (event as MouseEvent).button === 0;
  const { type, pointerId, pointerType, isPrimary, clientX, clientY } = event as PointerEvent;
  if (type === 'pointerdown') return pointerType !== 'mouse' && (isPrimary || !holdsPage);
  if (pointerId !== press.pointerId) return false;
  return type !== 'pointermove' || (!holdsPage && Math.hypot(clientX - press.clientX, clientY - press.clientY) > slop);
}
