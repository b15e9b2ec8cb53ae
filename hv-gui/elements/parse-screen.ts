import DOMPurify, { DOMPurify as Purifier } from 'dompurify';
import { confineStyles } from './confine-styles';

let purifier: Purifier | undefined;

/** Made with the first screen: whoever only needs the engine's records has no page. */
function getPurifier(): Purifier {
  if (purifier) return purifier;
  purifier = DOMPurify(window);
  purifier.addHook('uponSanitizeAttribute', (node, attribute) => {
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
  return root;
}
