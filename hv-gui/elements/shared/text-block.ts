import { getEnlargement, getTextWidth, measuredSize } from './letters';
import { createAlike, createSvg, setAttributes } from './svg';

export interface TextFont {
  fontFamily?: string;
  /** A CSS length such as "16px"; a plain number counts pixels. */
  fontSize?: string | number;
  color?: string;
  isBold?: boolean;
  isItalic?: boolean;
  isUnderline?: boolean;
  textAlign?: string;
}

interface TextBlockOptions {
  width: number;
  height: number;
  wordBreak: 'break-all' | 'break-word';
  /** The engine's own words, which break between them. Published texts keep their blanks as they were drawn. */
  isNotice?: boolean;
  /** Room kept free at the right edge. */
  gap?: number;
  /** Whatever is shown is a number. Elsewhere it is known by its digits. */
  isNumber?: boolean;
}

/** A number with its unit, a time or a day. */
const number = /^[+-]?\d[\d.,:/ -]*(%|°\S?| \S{1,6})?$/;

/** Room between a number that fills its box and the edge. */
const margin = 1;

/** The size of a font that names none. */
const standardSize = '16px';

/** The pixels between the size of a font and the height of its lines. */
const leading = 5;

export function toLength(fontSize: TextFont['fontSize']): string | undefined {
  return typeof fontSize === 'number' ? `${fontSize}px` : fontSize;
}

/** Lines of plain text, centred in a box of a drawing. A number stays whole: one that is too long for its box is drawn smaller. */
export class TextBlock {
  readonly Element: SVGForeignObjectElement;
  private readonly body: HTMLElement;
  private lines: HTMLElement[] = [];
  private shown = '';
  private isNumber = false;
  private scale = 1;
  private readonly measuredFont: string;

  constructor(
    content: unknown,
    private readonly font: TextFont,
    private readonly options: TextBlockOptions,
  ) {
    const { width, height, gap = 0 } = options;
    const align = font.textAlign ?? 'center';
    this.measuredFont = getFontStyle(font, `${measuredSize}px`);
    this.Element = createAlike(['block', width, height, gap, align], () => createBlock(width, height, gap, align));
    this.body = this.Element.firstChild!.firstChild as HTMLElement;
    this.setContent(content);
  }

  setContent(content: unknown): void {
    const shown = String(content ?? '');
    // Even the same text would make the browser lay the drawing out again.
    if (shown === this.shown) return;
    // What is empty isn't laid out at all. On a large screen that is much of it, until the first values come.
    if (!shown || !this.shown) this.Element.style.display = shown ? '' : 'none';
    this.shown = shown;
    const isNumber = this.options.isNumber || number.test(shown);
    const texts = isNumber ? this.fitNumber(shown) : shown.split('\n');
    if (isNumber !== this.isNumber) this.body.style.whiteSpace = isNumber ? 'nowrap' : '';
    if (!isNumber) this.setScale(1);
    this.isNumber = isNumber;
    if (this.lines.length !== texts.length) {
      this.lines = texts.map(() => this.createLine());
      this.body.replaceChildren(...this.lines);
    }
    texts.forEach((text, index) => {
      const line = this.lines[index];
      // Blanks stay as many as they are, and an empty line keeps its height.
      (line.firstChild as Text).data = (this.options.isNotice ? text : text.replace(/\s/g, '\u00a0')) || '\u00a0';
      // Under nothing it would look like a minus.
      if (this.font.isUnderline) line.style.textDecoration = text ? 'underline' : '';
    });
  }

  /** The unit takes a line of its own where that leaves the digits larger. */
  private fitNumber(text: string): string[] {
    const whole = text.split('\n');
    const apart = text.replace(' ', '\n').split('\n');
    const scale = this.getScale(whole);
    const scaleApart = scale < 1 ? this.getScale(apart) : scale;
    this.setScale(Math.max(scale, scaleApart));
    return scaleApart > scale ? apart : whole;
  }

  /** How much smaller a number must be to fit. */
  private getScale(texts: string[]): number {
    const { width, height, gap = 0 } = this.options;
    const size = parseFloat(this.fontSize);
    const longest = Math.max(...texts.map(text => getTextWidth(text, this.measuredFont))) * size;
    const room = width - gap - 2 * margin;
    // A box without a size shows nothing, at whatever scale.
    return Math.min(1, room / longest, height / (texts.length * (size + leading) - leading / 2)) || 1;
  }

  /** Not by its font, as phones write no letters below a certain size. */
  private setScale(fit: number): void {
    const scale = fit / getEnlargement();
    if (scale === this.scale) return;
    this.scale = scale;
    const [width, height] = [this.options.width / scale, this.options.height / scale];
    setAttributes(this.Element, { width, height, transform: `scale(${scale})` });
    const { style } = this.Element.firstChild as HTMLElement;
    style.width = `${width}px`;
    style.height = `${height}px`;
  }

  private get fontSize(): string {
    return toLength(this.font.fontSize) ?? standardSize;
  }

  private createLine(): HTMLElement {
    const { fontFamily, color = '', isBold, isItalic } = this.font;
    const { fontSize, options } = this;
    return createAlike(['line', fontFamily, fontSize, color, isBold, isItalic, options.wordBreak], () => {
      const line = document.createElement('div');
      line.className = 'text-list';
      line.append('');
      line.style.color = color;
      line.style.wordBreak = options.wordBreak;
      line.style.font = getFontStyle(this.font, `${fontSize}/${parseFloat(fontSize) + leading}px`);
      return line;
    });
  }
}

function getFontStyle({ fontFamily, isBold, isItalic }: TextFont, size: string): string {
  const family = [fontFamily, 'msyh', 'sans-serif'].filter(Boolean).join(',');
  return `${isItalic ? 'italic ' : ''}${isBold ? 'bold ' : ''}${size} ${family}`;
}

/** The box without its text. These margins centre what fits, and keep the first line in sight of what doesn't. */
function createBlock(width: number, height: number, gap: number, align: string): SVGForeignObjectElement {
  const body = document.createElement('div');
  body.style.cssText = 'width: 100%; margin: auto 0; user-select: none; -webkit-user-select: none';
  body.style.textAlign = align;
  const container = document.createElement('div');
  container.append(body);
  container.style.cssText = `box-sizing: border-box; display: flex; overflow: hidden; width: ${width}px; height: ${height}px; padding-right: ${gap}px`;
  const block = createSvg('foreignObject', { width, height, style: 'display: none' });
  block.append(container);
  return block;
}
