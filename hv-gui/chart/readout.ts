import { getEnlargement } from '../elements/shared/letters';
import { tellApart } from './reading';

interface Reading {
  name: string;
  colour: string;
  value: string;
}

/** All measures are in sizes of the letters. */
const gap = 0.5;
const padding = 0.4;
const lineHeight = 1.25;
/** Room for a value and a short name. */
const columnWidth = 7;

/**
 * Tells what the curves were at the time that the user points to, where the finger isn't. It lies over the chart as a cell of the same
 * grid: within a drawing, Safari shows positioned blocks in the wrong place.
 */
export class Readout {
  private readonly box = document.createElement('div');

  constructor(private readonly container: HTMLElement) {
    this.box.style.cssText = `grid-area: 1 / 1; align-self: start; box-sizing: border-box; padding: ${padding}em; gap: 0 0.4em; overflow: hidden;
      border-radius: 4px; background: rgba(0, 0, 0, 0.6); color: white; text-align: left; pointer-events: none`;
    this.hide();
    container.append(this.box);
  }

  get isShown(): boolean {
    return this.box.style.display !== 'none';
  }

  hide(): void {
    this.box.style.display = 'none';
  }

  remove(): void {
    this.box.remove();
  }

  /** Below `top` the box keeps clear of the legend. */
  show(time: string, readings: Reading[], { isFingerLeft, top }: { isFingerLeft: boolean; top: number }): void {
    const { style } = this.box;
    const { clientWidth, clientHeight } = this.container;
    // On a large screen that is shown on a phone, letters of the usual size can't be read.
    const shownScale = this.container.getBoundingClientRect().width / this.container.offsetWidth;
    const usualSize = Math.min(Math.max(12, 9 / shownScale), clientWidth / 12);
    const { size, columns } = arrange(readings.length, clientWidth, clientHeight - top, usualSize);
    const names = readings.map(({ name }) => name);
    const fill = (names: string[], whiteSpace: string) => {
      const header = document.createElement('div');
      header.style.gridColumn = '1 / -1';
      header.append(time);
      this.box.replaceChildren(header, ...readings.flatMap((reading, index) => createCells(reading, names[index])));
      style.whiteSpace = whiteSpace;
    };
    style.display = 'grid';
    style.font = `${size / getEnlargement()}px/${lineHeight} sans-serif`;
    style.margin = `${top}px ${gap}em ${gap}em`;
    style.grid = `auto / repeat(${columns}, auto minmax(0, 1fr) auto)`;
    style.justifySelf = isFingerLeft ? 'end' : 'start';
    // As much of the chart as can be stays in sight.
    style.maxWidth = columns > 1 ? '' : `max(50% - ${gap}em, 12em)`;
    // Names take as many lines as they need, if there are.
    if (columns === 1) fill(names, '');
    if (columns > 1 || this.box.offsetHeight > clientHeight - top - gap * size) fill(tellApart(names, columns === 1), 'nowrap');
  }
}

/** Many readings stand in several columns, and in smaller letters where even these have no room. */
function arrange(count: number, width: number, height: number, size: number): { size: number; columns: number } {
  const lines = Math.floor((height / size - gap - 2 * padding) / lineHeight) - 1;
  const columns = Math.ceil(count / Math.max(lines, 1));
  const fits = columns === 1 || columns * columnWidth < width / size || size < 5;
  return fits ? { size, columns } : arrange(count, width, height, size * 0.95);
}

function createCells({ colour, value }: Reading, name: string): HTMLElement[] {
  const [mark, title, number] = ['', name, value].map(text => {
    const cell = document.createElement('span');
    cell.append(text);
    return cell;
  });
  mark.style.cssText = 'width: 0.7em; height: 0.7em; margin-top: 0.3em; border-radius: 50%';
  mark.style.backgroundColor = colour;
  title.style.cssText = 'overflow: hidden; overflow-wrap: anywhere; text-overflow: ellipsis';
  number.style.cssText = 'text-align: right; white-space: nowrap';
  return [mark, title, number];
}
