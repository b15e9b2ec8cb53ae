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
  /** Room kept free at the right edge. */
  gap?: number;
}

/** The pixels between the size of a font and the height of its lines. */
const leading = 5;

/** Lines of plain text, centred in a box of a drawing. */
export class TextBlock {
  readonly Element: SVGForeignObjectElement;
  private readonly body = document.createElement('div');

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
    this.setContent(content);

    this.Element = createSvg('foreignObject', { width, height });
    this.Element.append(container);
  }

  setContent(content: unknown): void {
    const lines = String(content ?? '').split('\n');
    if (this.body.childElementCount !== lines.length) this.body.replaceChildren(...lines.map(() => this.createLine()));
    lines.forEach((line, index) => {
      // Blanks stay as many as they are, and an empty line keeps its height.
      const text = line.replace(/\s/g, '\u00a0') || '\u00a0';
      const node = this.body.children[index].firstChild as Text;
      // Even the same text would make the browser lay the drawing out again.
      if (node.data !== text) node.data = text;
    });
  }

  private createLine(): HTMLElement {
    const { fontFamily, fontSize, color = '', isBold, isItalic, isUnderline } = this.font;
    const size = typeof fontSize === 'number' ? `${fontSize}px` : fontSize;
    const family = [fontFamily, 'msyh', 'sans-serif'].filter(Boolean).join(',');
    const line = document.createElement('div');
    line.className = 'text-list';
    line.append('');
    line.style.color = color;
    line.style.wordBreak = this.options.wordBreak;
    if (size) line.style.font = `${isItalic ? 'italic ' : ''}${isBold ? 'bold ' : ''}${size}/${parseFloat(size) + leading}px ${family}`;
    if (isUnderline) line.style.textDecoration = 'underline';
    return line;
  }
}
