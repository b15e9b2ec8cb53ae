type Press = MouseEvent | TouchEvent;

/** All that can end a press, and the next press, which shows that an end has been missed. */
const signs = ['touchend', 'touchcancel', 'touchstart', 'mouseup', 'mousedown', 'blur', 'visibilitychange'];

/**
 * Calls `end` once when the finger or the mouse button of a press is up, wherever on the page that is, or when the system takes it away.
 * Returns a way to stop listening.
 */
export function followPress(press: Press, end: (release: Event) => void): () => void {
  const listening = new AbortController();
  const check = (event: Event) => {
    if (isHeld(press, event)) return;
    listening.abort();
    end(event);
  };
  signs.forEach(type => window.addEventListener(type, check, { capture: true, signal: listening.signal }));
  return () => listening.abort();
}

function isHeld(press: Press, event: Event): boolean {
  if (isTouch(event)) {
    if (!isTouch(press)) return true;
    const isSame = ({ identifier }: Touch) => identifier === press.changedTouches[0]?.identifier;
    // Fingers are numbered anew once they are up: one that comes down under the number of the press is the next.
    const isNext = event.type === 'touchstart' && [...event.changedTouches].some(isSame);
    return !isNext && [...event.touches].some(isSame);
  }
  // Of the mouse only the main button counts, and none of what a browser adds for older pages after a touch.
  if (event instanceof MouseEvent) return isTouch(press) || event.button !== 0;
  // The page as a whole loses the focus, not one of its fields.
  return event.type === 'blur' && event.target !== window;
}

function isTouch(event: Event): event is TouchEvent {
  return 'touches' in event;
}
