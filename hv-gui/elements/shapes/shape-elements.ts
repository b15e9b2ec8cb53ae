import { ConditionalDynamicDisplayElement } from '../base/conditional-dynamic-display-element';
import { getBox } from '../shared/measure';

/** A shape that the screen draws itself; only its conditions and movements live. */
export class ShapeElement extends ConditionalDynamicDisplayElement {}

/** A shape that is as large as its drawing, whatever its settings say. */
export class PathElement extends ConditionalDynamicDisplayElement {
  protected override getActualSize() {
    const path = this.element.querySelector('path');
    return path ? getBox(path) : undefined;
  }
}
