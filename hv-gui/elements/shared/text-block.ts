import { createAlike, createSvg } from './svg';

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
}

/** The pixels between the size of a font and the height of its lines. */
const leading = 5;

export function toLength(fontSize: TextFont['fontSize']): string | undefined {
  return typeof fontSize === 'number' ? `${fontSize}px` : fontSize;
}

/** Lines of plain text, centred in a box of a drawing. */
export class TextBlock {
  readonly Element: SVGForeignObjectElement;
  private readonly body: HTMLElement;
  private lines: HTMLElement[] = [];
  private shown = '';

  constructor(
    content: unknown,
    private readonly font: TextFont,
    private readonly options: TextBlockOptions,
  ) {
    const { width, height, gap = 0 } = options;
    const align = font.textAlign ?? 'center';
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
    const texts = shown.split('\n');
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

  private createLine(): HTMLElement {
    const { fontFamily, fontSize, color = '', isBold, isItalic } = this.font;
    const { wordBreak } = this.options;
    return createAlike(['line', fontFamily, fontSize, color, isBold, isItalic, wordBreak], () => {
      const size = toLength(fontSize);
      const family = [fontFamily, 'msyh', 'sans-serif'].filter(Boolean).join(',');
      const line = document.createElement('div');
      line.className = 'text-list';
      line.append('');
      line.style.color = color;
      line.style.wordBreak = wordBreak;
      if (size) line.style.font = `${isItalic ? 'italic ' : ''}${isBold ? 'bold ' : ''}${size}/${parseFloat(size) + leading}px ${family}`;
      return line;
    });
  }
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
