import { ConditionalDynamicDisplayElement } from '../base/conditional-dynamic-display-element';

/** A shape that the screen draws itself; only its conditions and movements live. */
export class ShapeElement extends ConditionalDynamicDisplayElement {}

/** A shape that is as large as its drawing, whatever its settings say. */
export class PathElement extends ConditionalDynamicDisplayElement {
  protected override getActualSize() {
    return this.element.querySelector('path')?.getBBox();
  }
}
