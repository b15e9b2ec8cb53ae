import { BaseElement } from './base/base-element';
import { ConditionalDynamicDisplayElement } from './base/conditional-dynamic-display-element';

interface Area {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

/** What others refer to, what moves by itself and what can be pressed does its work only in a live drawing. */
const onlyLive = [
  'defs, linearGradient, radialGradient, pattern, clipPath, mask, filter, marker, symbol, use',
  'animate, animateMotion, animateTransform, set',
  'a, audio, button, img, input, select, textarea, video',
].join();
/** A group with one of these is drawn as a whole. */
const wholeGroup = ['opacity', 'filter', 'mask', 'clip-path', 'style', 'data-model'];

/**
 * Finds the parts of a screen that never change and lie over nothing that can: these can be drawn apart, below the rest, and look the same.
 * `nodes` are the parts in the order in which they are drawn. They must stand in the page.
 */
export function findStillNodes(nodes: Element[], elements: BaseElement[]): SVGGraphicsElement[] {
  const live = new Map<Element, BaseElement | undefined>();
  for (const element of elements.filter(element => element.canChange())) {
    live.set(element.element, element);
    for (let node = element.element.parentElement; node && !live.has(node); node = node.parentElement) live.set(node, undefined);
  }
  const still: SVGGraphicsElement[] = [];
  // Whatever is drawn later must not lie over one of these, or it would slip below it.
  const liveAreas: Area[] = [];

  const look = (node: Element) => {
    // What has no box isn't drawn.
    if (!(node instanceof SVGGraphicsElement) || !node.getClientRects().length) return;
    const isGroup = node.tagName === 'g' && !wholeGroup.some(name => node.hasAttribute(name));
    const element = live.get(node);
    const area = getArea(node, element);
    const canBeStill = !live.has(node) && !liveAreas.some(other => overlap(area, other));
    if (canBeStill && !node.matches(onlyLive) && !node.querySelector(onlyLive)) still.push(node);
    else if (isGroup) [...node.children].forEach(look);
    else liveAreas.push(area);
  };

  const hidden = elements.map(({ element }) => element).filter(({ style }) => style.display === 'none');
  hidden.forEach(({ style }) => (style.display = ''));
  nodes.forEach(look);
  hidden.forEach(({ style }) => (style.display = 'none'));
  return still;
}

function getArea(node: SVGGraphicsElement, element?: BaseElement): Area {
  const { left, top, right, bottom, width, height } = node.getBoundingClientRect();
  const setting = element instanceof ConditionalDynamicDisplayElement && element.model.dynamicSetting;
  if (!setting) return { left, top, right, bottom };
  // A turn keeps within these bounds, a movement to the side within the row, one up and down within the column.
  const reach = width + height;
  return {
    left: setting.isHorizontalTranslation ? -Infinity : left - reach,
    right: setting.isHorizontalTranslation ? Infinity : right + reach,
    top: setting.isVerticalTranslation ? -Infinity : top - reach,
    bottom: setting.isVerticalTranslation ? Infinity : bottom + reach,
  };
}

function overlap(a: Area, b: Area): boolean {
  return a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom;
}
