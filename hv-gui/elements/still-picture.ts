import { LoggerService } from '../logger';
import { BaseElement } from './base/base-element';
import { findStillNodes } from './find-still-nodes';
import { createSvg, xlinkNamespace } from './shared/svg';

/** Below this many nodes the browser walks the whole drawing as fast as a picture of it. */
const worthwhile = 200;

/** By then the elements have drawn themselves and their pictures have come. */
const settlingTime = 1000;

const inheritedStyles = [
  'color',
  'direction',
  'font-family',
  'font-size',
  'font-style',
  'font-weight',
  'letter-spacing',
  'line-height',
  'text-rendering',
  'word-spacing',
];

/**
 * Draws what never changes in a large screen once, as a picture below the live elements. A frame that changes anything makes the browser
 * walk all nodes of a drawing: now only the live ones are left to walk.
 */
export class StillPicture {
  /** As large as the screen, with the picture as its one node: so both are fitted and rounded alike. */
  private readonly layer: SVGSVGElement;
  /** How many parts are the screen's own. The pop-ups that open over them come after these. */
  private readonly partCount: number;
  private readonly changes = new MutationObserver(() => this.restart());
  private nodes: { node: SVGGraphicsElement; display: string }[] = [];
  /** The pictures in the drawing, by their addresses. Each that comes late begins this anew: loading all again would hold up the next. */
  private readonly files = new Map<string, Promise<string>>();
  private address = '';
  private timer?: ReturnType<typeof setTimeout>;

  constructor(
    private readonly root: SVGSVGElement,
    private readonly elements: BaseElement[],
    private readonly logger: LoggerService,
  ) {
    this.partCount = root.childElementCount;
    this.layer = createSvg('svg', { viewBox: root.getAttribute('viewBox') ?? undefined });
    // A layer of its own, so that a change above it doesn't draw it again.
    this.layer.style.cssText = 'position: absolute; left: 0; top: 0; width: 100%; height: 100%; transform: translateZ(0)';
    this.restart();
  }

  dispose(): void {
    clearTimeout(this.timer);
    this.timer = undefined;
    this.changes.disconnect();
    this.layer.remove();
    URL.revokeObjectURL(this.address);
  }

  /** Brings all nodes back to life, and looks again later: something has changed that was taken for still, such as a picture that came late. */
  private restart(): void {
    this.dispose();
    this.nodes.forEach(({ node, display }) => (node.style.display = display));
    this.nodes = [];
    this.timer = setTimeout(
      () => this.draw().catch(error => this.logger.debug('[GUI] The screen stays live as a whole.', error)),
      settlingTime,
    );
  }

  private async draw(): Promise<void> {
    // Such a drawing has no size to draw it in.
    if (!this.root.hasAttribute('viewBox')) return;
    // Another page lies over this one, so nothing can be measured now.
    if (!this.root.getClientRects().length) return this.restart();
    const { timer } = this;
    const nodes = findStillNodes([...this.root.children].slice(0, this.partCount), this.elements);
    if (nodes.reduce((count, node) => count + 1 + node.getElementsByTagName('*').length, 0) < worthwhile) return;
    nodes.forEach(node => this.changes.observe(node, { attributes: true, characterData: true, childList: true, subtree: true }));
    const copy = this.copy(nodes);
    await Promise.all([...copy.querySelectorAll('image')].map(image => this.embed(image)));
    const address = URL.createObjectURL(new Blob([new XMLSerializer().serializeToString(copy)], { type: 'image/svg+xml' }));
    const image = new Image();
    image.src = address;
    await image.decode();
    if (this.timer !== timer) {
      // The screen has closed or changed meanwhile.
      URL.revokeObjectURL(address);
      return;
    }
    this.root.style.position = 'relative';
    this.address = address;
    const { x, y, width, height } = this.root.viewBox.baseVal;
    this.layer.replaceChildren(createSvg('image', { href: address, x, y, width, height, preserveAspectRatio: 'none' }));
    this.root.before(this.layer);
    this.nodes = nodes.map(node => ({ node, display: node.style.display }));
    nodes.forEach(node => (node.style.display = 'none'));
    this.changes.takeRecords();
  }

  /** The screen with nothing but the given nodes, and what these refer to. */
  private copy(nodes: SVGGraphicsElement[]): SVGSVGElement {
    const copies = new Map<Element, Element>([[this.root, this.root.cloneNode(false) as Element]]);
    const getCopy = (group: Element): Element => {
      const known = copies.get(group);
      if (known) return known;
      const copy = getCopy(group.parentElement as Element).appendChild(group.cloneNode(false) as Element);
      copies.set(group, copy);
      return copy;
    };
    nodes.forEach(node => getCopy(node.parentElement as Element).append(node.cloneNode(true)));

    const copy = copies.get(this.root) as SVGSVGElement;
    const definitions = this.root.querySelectorAll('style, defs, linearGradient, radialGradient, pattern, clipPath, mask, filter, marker');
    copy.prepend(...[...definitions].map(node => node.cloneNode(true)));
    copy.querySelectorAll('[data-model]').forEach(node => node.removeAttribute('data-model'));
    ['data-model', 'width', 'height'].forEach(name => copy.removeAttribute(name));
    // A picture knows nothing of the page around it.
    copy.setAttribute('lang', this.root.closest<HTMLElement>('[lang]')?.lang ?? '');
    const style = getComputedStyle(this.root);
    copy.style.cssText = inheritedStyles.map(name => `${name}: ${style.getPropertyValue(name)}`).join(';');
    return copy;
  }

  /** A picture can load no others, so it must hold them. */
  private async embed(image: SVGImageElement): Promise<void> {
    const address = image.getAttribute('href') ?? image.getAttributeNS(xlinkNamespace, 'href');
    if (!address || address.startsWith('data:')) return;
    // At once, or the copy would load it, too.
    image.removeAttributeNS(xlinkNamespace, 'href');
    const file = this.files.get(address) ?? load(address);
    this.files.set(address, file);
    // Neither a failure nor the words that a server sends in place of a picture: the picture may still come.
    const isPicture = await file.then(
      each => each.startsWith('data:image/'),
      () => false,
    );
    if (!isPicture) this.files.delete(address);
    image.setAttribute('href', await file);
  }
}

/** Gives the address of a file in a form that holds the file itself. */
async function load(address: string): Promise<string> {
  const answer = await fetch(address);
  if (!answer.ok) throw new Error(`${address} could not be loaded.`);
  const reader = new FileReader();
  const isRead = new Promise(resolve => (reader.onloadend = resolve));
  reader.readAsDataURL(await answer.blob());
  await isRead;
  return String(reader.result);
}
