import { createSvg } from './svg';

/** The frame that carries the tip about an element's state. Being as large as the element, it also catches what is meant for it. */
export function createStateFrame(width: number, height: number): SVGRectElement {
  return createSvg('rect', { id: 'StateFrame', width, height, fill: 'transparent' });
}
