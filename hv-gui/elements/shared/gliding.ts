/** A page that glides on tells so with each frame. Nobody aims at anything in less time than this. */
const longestPause = 250;

let isMoving = false;
/** When a finger, or its momentum, last moved the page. */
let lastMove = -Infinity;

/** Whether a finger that comes down now does so to bring the page to a stop. */
export function isGliding({ timeStamp }: Event): boolean {
  return timeStamp - lastMove < longestPause;
}

/** Whether the page moves with a finger, which may pause on its way. Until all fingers are up, none of them means anything else. */
export function isScrolling(): boolean {
  return isMoving;
}

/** Can be called as often as one likes. */
export function watchGliding(): void {
  ['pointerdown', 'pointercancel', 'touchend', 'touchcancel', 'scroll'].forEach(type =>
    window.addEventListener(type, note, { capture: true }),
  );
}

function note(event: Event): void {
  const { type } = event;
  // With this event the browser takes the finger for its own.
  if (type === 'pointercancel') isMoving = true;
  else if (type === 'pointerdown') isMoving &&= !(event as PointerEvent).isPrimary;
  else if (type !== 'scroll') isMoving &&= (event as TouchEvent).touches.length > 0;
  // By the clock of those who hear of it: a busy page hears of all moves late. What isn't near to another move has been scrolled otherwise.
  else if (isMoving || performance.now() - lastMove < longestPause) lastMove = performance.now();
}
