import DOMPurify, { DOMPurify as Purifier } from 'dompurify';
import { confineStyles } from './confine-styles';

/** Settings and shapes: nearly all of a drawing, and nothing that could run or lead anywhere. Each further look at them takes its time. */
const harmless = new Set(
  'data-model transform x y width height rx ry cx cy r x1 y1 x2 y2 d points fill stroke stroke-width font-size font-family'.split(' '),
);

let purifier: Purifier | undefined;

/** Made with the first screen: whoever only needs the engine's records has no page. */
function getPurifier(): Purifier {
  if (purifier) return purifier;
  purifier = DOMPurify(window);
  purifier.addHook('uponSanitizeAttribute', (node, attribute) => {
    attribute.forceKeepAttr = harmless.has(attribute.attrName);
    if (attribute.forceKeepAttr) return;
    const tag = node.nodeName.toLowerCase();
    // These tags stay, but not as a way to bring in what the drawing itself doesn't hold.
    const isOutsideUse = tag === 'use' && attribute.attrName.endsWith('href') && !attribute.attrValue.startsWith('#');
    const changesAddress = attribute.attrName === 'attributename' && attribute.attrValue.toLowerCase().endsWith('href');
    if (isOutsideUse || changesAddress) attribute.keepAttr = false;
  });
  return purifier;
}

/** Reads a published screen. Whatever could run in it is taken out, and its styles are its own. */
export function parseScreen(text: string): SVGSVGElement {
  const fragment = getPurifier().sanitize(text, {
    USE_PROFILES: { svg: true, svgFilters: true, html: true },
    ADD_TAGS: ['foreignobject', 'use', 'animate', 'set'],
    ADD_ATTR: ['calcmode', 'cursor', 'from', 'to'],
    HTML_INTEGRATION_POINTS: { foreignobject: true },
    // The drawing goes into the page as nodes: settings may well hold what would matter in markup, such as "-->".
    SAFE_FOR_XML: false,
    RETURN_DOM_FRAGMENT: true,
  });
  const root = fragment?.querySelector('svg');
  if (!root) throw new Error('The screen holds no drawing.');
  confineStyles(root);
  // Taken out of the document that it was read in, or each part that an element adds would have to change sides twice.
  return document.adoptNode(root);
}
