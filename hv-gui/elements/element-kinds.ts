import { GuiConsts } from '../shared';
import { BaseElement } from './base/base-element';
import { ElementContext } from './base/element-context';
import { PathElement, ShapeElement } from './shapes/shape-elements';

type ElementKind = new (element: SVGGraphicsElement, context: ElementContext) => BaseElement;

const { components } = GuiConsts;

/** The class that brings a node to life, by the category its settings name. */
export const elementKinds: Partial<Record<string, ElementKind>> = {
  [components.ellipseKey]: ShapeElement,
  [components.rectangleKey]: ShapeElement,
  [components.sectorkey]: ShapeElement,
  [components.straightLineKey]: PathElement,
  [components.polyLineKey]: PathElement,
  [components.polygonKey]: PathElement,
  [components.tableKey]: PathElement,
};
