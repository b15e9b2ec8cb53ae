/** A page that glides on tells so with each frame. Nobody aims at anything in less time than this. */
const longestPause = 250;

/** Whether a finger is moving the page; it may pause on its way. */
let isMoving = false;
/** When a finger, or its momentum, last moved the page. */
let lastMove = -Infinity;

/** Whether a finger that comes down now does so to bring the page to a stop. */
export function isGliding({ timeStamp }: Event): boolean {
  return timeStamp - lastMove < longestPause;
}

/** Can be called as often as one likes. */
export function watchGliding(): void {
  ['pointercancel', 'touchend', 'touchcancel', 'scroll'].forEach(type => window.addEventListener(type, note, { capture: true }));
}

function note({ type }: Event): void {
  // With this event the browser takes the finger for its own.
  if (type !== 'scroll') isMoving = type === 'pointercancel';
  // By the clock of those who hear of it: a busy page hears of all moves late. What isn't near to another move has been scrolled otherwise.
  else if (isMoving || performance.now() - lastMove < longestPause) lastMove = performance.now();
}
