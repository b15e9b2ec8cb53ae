import { createSvg } from './svg';

/** A node's box in its own coordinates, also while the node, or the page around it, is hidden. */
export function getBox(node: SVGGraphicsElement): DOMRect {
  const box = node.getBBox();
  if (box.width || box.height || node.getClientRects().length) return box;
  // Browsers measure only what they lay out.
  const stage = createSvg('svg', { width: 0, height: 0, style: 'position: absolute; visibility: hidden' });
  const copy = node.cloneNode(true) as SVGGraphicsElement;
  copy.style.display = '';
  stage.append(copy);
  document.body.append(stage);
  const measured = copy.getBBox();
  stage.remove();
  return measured;
}

/** How large one unit of a drawing is in the page. Safari's own answer leaves out what the user has zoomed. */
export function getUnit(drawing: SVGSVGElement): number {
  const probe = createSvg('rect', { width: 100, height: 100, visibility: 'hidden' });
  drawing.append(probe);
  const { width } = probe.getBoundingClientRect();
  probe.remove();
  return width / 100;
}
