import { LabelElement, LabelModel } from './label-element';

interface HyperlinkModel extends LabelModel {
  linkAddress?: string;
}

/** A text that opens an address in the phone's browser. */
export class HyperlinkElement extends LabelElement<HyperlinkModel> {
  override canChange(): boolean {
    return super.canChange() || !!this.model.linkAddress;
  }

  override setUp(): void {
    super.setUp();
    const { linkAddress, size } = this.model;
    if (size) this.showText(size);
    this.showGraph();
    if (linkAddress) this.openOnPress(getWebAddress(linkAddress));
  }

  /** A mouse opens it at once; a finger may be about to move the screen, and browsers let it open a page only with a whole tap. */
  private openOnPress(address: string): void {
    const open = () => window.open(address, '_system', 'noopener');
    let isTouch = false;
    this.element.style.cursor = 'pointer';
    this.element.addEventListener('pointerdown', ({ pointerType }) => {
      isTouch = pointerType === 'touch';
      if (!isTouch) open();
    });
    this.element.addEventListener('click', () => isTouch && open());
  }
}

/** Screens often name only the host. */
export function getWebAddress(address: string): string {
  return /^https?:\/\/./.test(address) ? address : `http://${address}`;
}
