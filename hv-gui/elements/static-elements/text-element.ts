import { LabelElement } from './label-element';

export class TextElement extends LabelElement {
  override setUp(): void {
    super.setUp();
    const { text, size } = this.model;
    if (text && size) this.showText(size);
    // Texts that the screen draws itself show their blanks and breaks as written.
    else this.element.querySelectorAll('text').forEach(node => (node.style.whiteSpace = 'pre'));
    this.showGraph();
  }

  override dispose(): void {
    super.dispose();
    this.element.remove();
  }
}
