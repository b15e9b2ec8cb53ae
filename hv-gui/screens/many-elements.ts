/*
 * Builds a large screen as SVG text, and the variables that its live elements read. Both sides
 * take their names from one list, so each display finds its variable.
 */
import { MachineVariable } from './machine';

const columns = 50;
const rows = 40;
/**
 * One name for every fourth of the 2,000 elements: the last display is element 1996 and reads
 * N499.
 */
const names = Array.from({ length: 500 }, (_, index) => `N${index}`);

export function numberedVariables(): [string, MachineVariable][] {
  return names.map((name, index) => [name, { value: index, drift: 3 }]);
}

/** A screen of 2,000 elements: every fourth shows a live value, the others are drawn by the designer and stay as they are. */
export function drawManyElements(): string {
  const cells = Array.from({ length: columns * rows }, (_, index) => {
    // Fills row after row: element 53 stands in column 3 of row 1, so at x 120 and y 30.
    const [x, y] = [(index % columns) * 40, Math.floor(index / columns) * 30];
    const place = { location: { x, y }, size: { width: 36, height: 20 } };
    const model =
      index % 4
        ? { category: 'Rectangle', version: 5, ...place }
        : {
            category: 'NumericalDisplay',
            version: 6,
            ...place,
            font: '12px Arial',
            fontSize: '12px',
            stroke: '#0055aa',
            readVariable: { name: names[index / 4], variableVersion: 1 },
            dataType: 2,
            enableDataParsed: true,
            fractionDigits: 1,
            accessPermission: 4,
          };
    const drawing = index % 4 ? `<rect width="36" height="20" rx="3" fill="hsl(${index % 360} 40% 80%)"/>` : '';
    // The attribute stands in single quotes because JSON is full of double ones; an apostrophe
    // inside the model would end it early.
    return `<g transform="translate(${x},${y})" data-model='${JSON.stringify(model)}'>${drawing}</g>`;
  });
  const [width, height] = [columns * 40, rows * 30];
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${cells.join('')}</svg>`;
}
