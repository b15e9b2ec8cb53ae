import { findStateFrame } from './state-tip';
import { createSvg } from './svg';

const signs = new WeakMap<Element, SVGElement>();

/**
 * Says that what the user has ordered on an element is under way, or no longer says so. The sign runs round the element's state frame, where
 * it hides nothing of it.
 */
export function showOrderSign(element: Element, text?: string): void {
  signs.get(element)?.remove();
  signs.delete(element);
  const frame = findStateFrame(element);
  if (!text || !frame) return;

  const [x, y, width, height] = ['x', 'y', 'width', 'height'].map(name => Number(frame.getAttribute(name)));
  const stroke = Math.min(4, Math.min(width, height) / 12);
  const [dash, gap] = [3 * stroke, 2 * stroke];
  const around = { x: x - stroke / 2, y: y - stroke / 2, width: width + stroke, height: height + stroke };
  const line = { ...around, fill: 'none', 'stroke-width': stroke };
  const dashes = createSvg('rect', { ...line, stroke: '#226abc', 'stroke-dasharray': `${dash} ${gap}` });
  // In few steps: each makes the browser draw the whole screen again.
  dashes.animate({ strokeDashoffset: [`${dash + gap}px`, '0px'] }, { duration: 1200, iterations: Infinity, easing: 'steps(4)' });
  const sign = createSvg('g', { role: 'status', 'aria-label': text, 'pointer-events': 'none' });
  // Light under the dark dashes, so that they are seen on any ground.
  sign.append(createSvg('rect', { ...line, stroke: '#fff' }), dashes);
  element.append(sign);
  signs.set(element, sign);
}
