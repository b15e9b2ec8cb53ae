import DOMPurify, { DOMPurify as Purifier } from 'dompurify';
import { confineStyles } from './confine-styles';
import { createSvg, setAttributes } from './shared/svg';

/** Settings and shapes: nearly all of a drawing, and nothing that could run or lead anywhere. */
const plainTags = new Set('g rect circle ellipse line polyline polygon path text tspan'.split(' '));
const plainAttributes = new Set(
  `data-model transform x y width height rx ry cx cy r x1 y1 x2 y2 d points fill stroke stroke-width font-size font-family
  class font-weight font-style text-anchor opacity fill-opacity stroke-opacity stroke-dasharray stroke-linejoin`.split(/\s+/),
);

/** These tags stay, but not to bring in what the drawing itself doesn't hold, or to lead the app to another of its pages. */
const addresses = new Map([
  ['use', /^#/],
  ['a', /^https?:/i],
]);

let purifier: Purifier | undefined;

/** Made with the first screen: whoever only needs the engine's records has no page. */
function getPurifier(): Purifier {
  if (purifier) return purifier;
  purifier = DOMPurify(window);
  purifier.addHook('uponSanitizeAttribute', (node, attribute) => {
    attribute.forceKeepAttr = plainAttributes.has(attribute.attrName);
    if (attribute.forceKeepAttr) return;
    const address = attribute.attrName.endsWith('href') && addresses.get(node.nodeName.toLowerCase());
    const changesLink = attribute.attrName === 'attributename' && /(href|target)$/i.test(attribute.attrValue);
    if ((address && !address.test(attribute.attrValue)) || changesLink) attribute.keepAttr = false;
  });
  purifier.addHook('afterSanitizeAttributes', node => {
    // Pages within a drawing are there to be seen: nobody types a password into one, or opens its menus above the whole app.
    if (node instanceof HTMLElement) node.inert = true;
    // As links of the engine's own, the others open beside the app, never in its place.
    else if (node.nodeName === 'a') setAttributes(node, { target: '_blank', rel: 'noopener' });
  });
  return purifier;
}

/** Reads a published screen. Whatever could run in it is taken out, and its styles are its own. */
export function parseScreen(text: string): SVGSVGElement {
  const root = new DOMParser().parseFromString(text, 'text/html').querySelector('svg');
  if (!root) throw new Error('The screen holds no drawing.');
  // Only what isn't plain must be looked through, a small rest of most drawings.
  const standIns = new Map<ChildNode | null, DocumentFragment>();
  setAside(root, standIns);
  getPurifier().sanitize(root, {
    USE_PROFILES: { svg: true, svgFilters: true, html: true },
    ADD_TAGS: ['foreignobject', 'use', 'animate', 'set'],
    ADD_ATTR: ['calcmode', 'cursor', 'from', 'to'],
    // Nothing that opens above the whole app, or leaves it with what somebody has typed.
    FORBID_TAGS: ['form'],
    FORBID_ATTR: ['popover', 'commandfor'],
    HTML_INTEGRATION_POINTS: { foreignobject: true },
    // The drawing goes into the page as nodes: settings may well hold what would matter in markup, such as "-->".
    SAFE_FOR_XML: false,
    IN_PLACE: true,
  });
  standIns.forEach((parts, standIn) => standIn?.replaceWith(parts));
  confineStyles(root);
  // Taken out of the document that it was read in, or each part that an element adds would have to change sides twice.
  return document.adoptNode(root);
}

/** Whether a part of a drawing is plain throughout. In one that isn't, an empty group stands in for each run of plain parts. */
function setAside(part: Node, standIns: Map<ChildNode | null, DocumentFragment>): boolean {
  if (!(part instanceof SVGElement)) return part instanceof Text;
  const plain: ChildNode[] = [];
  let isWhollyPlain = isPlain(part);
  for (let child = part.firstChild; child; child = child.nextSibling) {
    if (setAside(child, standIns)) plain.push(child);
    else isWhollyPlain = false;
  }
  if (isWhollyPlain) return true;
  for (const child of plain) {
    let parts = standIns.get(child.previousSibling);
    if (!parts) {
      const standIn = createSvg('g');
      part.insertBefore(standIn, child);
      standIns.set(standIn, (parts = part.ownerDocument.createDocumentFragment()));
    }
    parts.append(child);
  }
  return false;
}

function isPlain(element: SVGElement): boolean {
  return plainTags.has(element.tagName) && element.getAttributeNames().every(name => plainAttributes.has(name));
}
