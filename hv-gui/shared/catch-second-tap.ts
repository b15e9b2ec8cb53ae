/** How long after a tap another one may belong to it, and how long a finger may already have been on its way to what has just gone. */
const reactionTime = 350;

/**
 * Catches the second tap of a double tap. Call it when a tap has opened or closed something: another button, or a switch, may lie under the
 * finger by now.
 */
export function catchSecondTap({ clientX, clientY }: MouseEvent): void {
  catchTaps(new DOMRect(clientX - 24, clientY - 24, 48, 48));
}

/** Catches the taps that were meant for something that has gone by itself. */
export function catchTaps({ left, top, width, height }: DOMRect): void {
  const shield = document.createElement('div');
  shield.style.cssText = `position: fixed; z-index: 99999; left: ${left}px; top: ${top}px; width: ${width}px; height: ${height}px`;
  document.body.append(shield);
  shield.animate(null, reactionTime).onfinish = () => shield.remove();
}
