/** How long after a tap another one may belong to it. */
const doubleTapTime = 350;

/**
 * Catches the second tap of a double tap. Call it when a tap has opened or closed something: another button, or a switch, may lie under the
 * finger by now.
 */
export function catchSecondTap({ clientX, clientY }: MouseEvent): void {
  const shield = document.createElement('div');
  shield.style.cssText = `position: fixed; z-index: 99999; left: ${clientX - 24}px; top: ${clientY - 24}px; width: 48px; height: 48px`;
  document.body.append(shield);
  shield.animate(null, doubleTapTime).onfinish = () => shield.remove();
}
