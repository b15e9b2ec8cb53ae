/** The size at which letters are measured: some phones round the widths of small ones. */
export const measuredSize = 100;

const widths = new Map<string, number>();
let ruler: ReturnType<typeof createRuler> | undefined;

/** By how much the phone enlarges all letters of a page, as people may choose. Those of a drawing stand in boxes that don't grow. */
export function getEnlargement(): number {
  return (ruler ??= createRuler()).enlargement;
}

/** Keeps the letters of a block in a drawing as large as they were designed. */
export function undoEnlargement(style: CSSStyleDeclaration): void {
  const size = parseFloat(style.fontSize);
  if (size) style.fontSize = `${size / getEnlargement()}px`;
}

/**
 * How wide a text is written, in sizes of its font, which is given as it is at the measured size. All digits are as wide as a zero, so a
 * value that changes is measured once for each length.
 */
export function getTextWidth(text: string, fontStyle: string): number {
  const shape = text.replace(/\d/g, '0');
  const key = `${fontStyle} ${shape}`;
  const known = widths.get(key);
  if (known !== undefined) return known;
  // Hardly ever: hexadecimal digits differ.
  if (widths.size >= 10_000) widths.clear();
  const { pen, correction } = (ruler ??= createRuler());
  pen.font = fontStyle;
  const width = (pen.measureText(shape).width / measuredSize) * correction;
  widths.set(key, width);
  return width;
}

/** The width in pixels of a text in the phone's own letters. */
export function getPlainWidth(text: string, size: number): number {
  return getTextWidth(text, `${measuredSize}px sans-serif`) * size;
}

/** Cuts such a text to a width, with dots for the rest. */
export function cutText(text: string, width: number, size: number): string {
  if (getPlainWidth(text, size) <= width) return text;
  const characters = [...text];
  while (characters.length && getPlainWidth(`${characters.join('')}...`, size) > width) characters.pop();
  return `${characters.join('').trimEnd()}...`;
}

/** Measures on a canvas, for which the browser needn't lay out the screen. Letters there may be enlarged, or not. */
function createRuler() {
  const pen = document.createElement('canvas').getContext('2d')!;
  const probe = document.createElement('div');
  probe.style.cssText = `position: absolute; visibility: hidden; font: ${measuredSize}px/${measuredSize}px sans-serif`;
  probe.append('0');
  document.body.append(probe);
  const { width, height } = probe.getBoundingClientRect();
  probe.remove();
  pen.font = `${measuredSize}px sans-serif`;
  const enlargement = height / measuredSize || 1;
  return { pen, enlargement, correction: width / enlargement / pen.measureText('0').width || 1 };
}
