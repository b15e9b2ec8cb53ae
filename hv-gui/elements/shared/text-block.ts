import { createSvg } from './svg';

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
  private readonly body = document.createElement('div');
  private shown = '';

  constructor(
    content: unknown,
    private readonly font: TextFont,
    private readonly options: TextBlockOptions,
  ) {
    const { width, height, gap = 0 } = options;
    const container = document.createElement('div');
    container.append(this.body);
    container.style.cssText = `box-sizing: border-box; display: flex; overflow: hidden; width: ${width}px; height: ${height}px; padding-right: ${gap}px`;
    // These margins centre what fits, and keep the first line in sight of what doesn't.
    this.body.style.cssText = 'width: 100%; margin: auto 0; user-select: none; -webkit-user-select: none';
    this.body.style.textAlign = font.textAlign ?? 'center';

    this.Element = createSvg('foreignObject', { width, height, style: 'display: none' });
    this.Element.append(container);
    this.setContent(content);
  }

  setContent(content: unknown): void {
    const shown = String(content ?? '');
    // Even the same text would make the browser lay the drawing out again.
    if (shown === this.shown) return;
    // What is empty isn't laid out at all. On a large screen that is much of it, until the first values come.
    if (!shown || !this.shown) this.Element.style.display = shown ? '' : 'none';
    this.shown = shown;
    const lines = shown.split('\n');
    if (this.body.childElementCount !== lines.length) this.body.replaceChildren(...lines.map(() => this.createLine()));
    lines.forEach((line, index) => {
      const block = this.body.children[index] as HTMLElement;
      // Blanks stay as many as they are, and an empty line keeps its height.
      const text = (this.options.isNotice ? line : line.replace(/\s/g, '\u00a0')) || '\u00a0';
      (block.firstChild as Text).data = text;
      // Under nothing it would look like a minus.
      if (this.font.isUnderline) block.style.textDecoration = line ? 'underline' : '';
    });
  }

  private createLine(): HTMLElement {
    const { fontFamily, fontSize, color = '', isBold, isItalic } = this.font;
    const size = toLength(fontSize);
    const family = [fontFamily, 'msyh', 'sans-serif'].filter(Boolean).join(',');
    const line = document.createElement('div');
    line.className = 'text-list';
    line.append('');
    line.style.color = color;
    line.style.wordBreak = this.options.wordBreak;
    if (size) line.style.font = `${isItalic ? 'italic ' : ''}${isBold ? 'bold ' : ''}${size}/${parseFloat(size) + leading}px ${family}`;
    return line;
  }
}
