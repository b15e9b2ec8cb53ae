import { Observable } from 'rxjs';
import { nextTry } from './load-failure';

const svgNamespace = 'http://www.w3.org/2000/svg';
export const xlinkNamespace = 'http://www.w3.org/1999/xlink';

/** Creates an SVG node with its attributes. Absent attributes are left out. */
export function createSvg<K extends keyof SVGElementTagNameMap>(
  name: K,
  attributes: Record<string, string | number | null | undefined> = {},
): SVGElementTagNameMap[K] {
  const node = document.createElementNS(svgNamespace, name);
  setAttributes(node, attributes);
  return node;
}

const patterns = new Map<string, Element>();

/** Makes a part that a screen has by the hundred. From the second of one look on it is a copy, for which the browser reads no styles again. */
export function createAlike<T extends Element>(look: unknown[], create: () => T): T {
  const key = JSON.stringify(look);
  if (!patterns.has(key)) {
    // Hardly ever: only for somebody who opens very many screens.
    if (patterns.size >= 1000) patterns.clear();
    patterns.set(key, create());
  }
  return patterns.get(key)!.cloneNode(true) as T;
}

export function setAttributes(node: Element, attributes: Record<string, string | number | null | undefined>): void {
  for (const [key, value] of Object.entries(attributes)) {
    if (value !== undefined && value !== null) node.setAttribute(key, String(value));
  }
}

/** Gives an `image` its picture, and asks again for a file that doesn't come. */
export function setPicture(image: SVGImageElement, address: string, connected: Observable<unknown>): void {
  // A plain address would win over the one set here.
  image.removeAttribute('href');
  image.setAttribute('crossorigin', 'anonymous');
  const show = () => image.setAttributeNS(xlinkNamespace, 'xlink:href', address);
  show();
  // A picture without an address fails, too.
  if (!address) return;
  let failures = 0;
  const askAgain = () => nextTry(connected, ++failures).subscribe(load);
  // Any change to a drawing has its still part drawn anew. So the picture is left alone until its file has come.
  const load = () => {
    // A new one each time: in Safari, one that has failed never asks for the same file again.
    const file = new Image();
    file.crossOrigin = 'anonymous';
    file.onload = show;
    file.onerror = askAgain;
    file.src = address;
  };
  image.onerror = askAgain;
}
