import { findStateFrame } from './state-tip';
import { createSvg } from './svg';

const signs = new WeakMap<Element, SVGElement>();

/**
 * Says that what the user has ordered on an element is under way, or no longer says so. The sign runs round the element's state frame: there
 * it hides nothing, and it is as thick on a screen that is shown small.
 */
export function showOrderSign(element: Element, text?: string): void {
  signs.get(element)?.remove();
  signs.delete(element);
  const frame = findStateFrame(element);
  if (!text || !frame) return;

  const sign = createSvg('g', { role: 'status', 'aria-label': text, 'pointer-events': 'none' });
  const [x, y, width, height] = ['x', 'y', 'width', 'height'].map(name => frame.getAttribute(name) ?? 0);
  const line = { x, y, width, height, fill: 'none', 'stroke-width': 2.5, 'vector-effect': 'non-scaling-stroke' };
  const dashes = createSvg('rect', { ...line, stroke: '#226abc', 'stroke-dasharray': '7 5' });
  // In few steps: each makes the browser draw the whole screen again.
  dashes.animate({ strokeDashoffset: ['12px', '0px'] }, { duration: 1200, iterations: Infinity, easing: 'steps(4)' });
  // Light under the dark dashes, so that they are seen on any ground.
  sign.append(createSvg('rect', { ...line, stroke: '#fff' }), dashes);
  element.append(sign);
  signs.set(element, sign);
}
