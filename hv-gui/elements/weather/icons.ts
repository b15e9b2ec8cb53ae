/*
 * Builds small weather pictures as svg elements that a card can append. The exported functions
 * hand createIcon a box, a viewBox and path data; the path coordinates count in viewBox units, so
 * the box alone decides place and size.
 */
import { createSvg } from '../shared/svg';

interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

export const waterDrop = (box: Box, fill: string) =>
  createIcon(box, '0 0 156 200', ['M78 6C104 52 140 92 140 130A62 62 0 0 1 16 130C16 92 52 52 78 6z'], { fill });

/**
 * The second subpath is a circle inside the pin, which the even-odd rule leaves open as a hole.
 */
export const mapPin = (box: Box, fill: string) =>
  createIcon(
    box,
    '0 0 156 200',
    ['M78 4A70 70 0 0 1 148 74C148 118 100 168 78 196C56 168 8 118 8 74A70 70 0 0 1 78 4zM78 46A28 28 0 1 0 78 102A28 28 0 1 0 78 46z'],
    {
      fill,
      'fill-rule': 'evenodd',
    },
  );

export const windStrokes = (box: Box, stroke: string) =>
  createIcon(box, '0 0 200 156', ['M10 52H120A22 22 0 1 0 98 30', 'M10 80H160A24 24 0 1 1 136 104', 'M10 108H88A20 20 0 1 1 68 128'], {
    stroke,
    fill: 'none',
    'stroke-width': 14,
    'stroke-linecap': 'round',
  });

export function cloudWithSun(box: Box): SVGSVGElement {
  const icon = createIcon(box, '0 0 200 160', ['M52 150A38 38 0 0 1 50 74A52 52 0 0 1 148 62A44 44 0 0 1 152 150z'], { fill: '#FFFFFF' });
  // Goes before the cloud's path, since svg paints in document order and the cloud must cover the
  // sun.
  icon.prepend(createSvg('circle', { cx: 142, cy: 52, r: 42, fill: 'rgb(239, 202, 48)' }));
  return icon;
}

function createIcon(box: Box, viewBox: string, paths: string[], style: Record<string, string | number>): SVGSVGElement {
  const icon = createSvg('svg', { ...box, viewBox });
  icon.append(...paths.map(d => createSvg('path', { d, ...style })));
  return icon;
}
