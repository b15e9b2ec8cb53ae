/*
 * Turns the current value into the rotation of an SVG hand. Setting up finds the hand and the arc
 * in the drawing and defers the measuring, which fills the pivot, the shift and the arc's centre
 * that drawing reads later. To draw, the value becomes a share of the arc's length, and the
 * direction from the centre to the point at that length becomes the hand's angle.
 */
import { calculatePercent, toNumber } from './shared/math';
import { getBox } from './shared/measure';
import { ScaledElement, ScaledModel } from './scaled/scaled-element';

interface Point {
  x: number;
  y: number;
}

/** A dial whose hand points to the value's place on the scale's arc. */
export class MeterElement extends ScaledElement<ScaledModel> {
  private hand!: SVGGraphicsElement;
  private arc?: SVGPathElement | null;
  private mainTransform = '';
  private handPivot: Point = { x: 0, y: 0 };
  private offsetY = 0;
  private arcCentre: Point = { x: 0, y: 0 };

  override setUp(): void {
    super.setUp();
    const { element } = this;
    const areNamed = this.isFromVersion(4);
    const hands = element.querySelectorAll<SVGGraphicsElement>(areNamed ? '[data-id="hand"]' : 'path[fill="red"]');
    // Two matches are refused just as none is: drawing turns a single element.
    if (hands.length !== 1) throw new Error('missing meter hand.');
    [this.hand] = hands;
    const main = areNamed ? element.querySelector('[data-id="main"]') : element.firstElementChild;
    this.mainTransform = main?.getAttribute('transform') ?? '';
    this.arc = areNamed
      ? element.querySelector<SVGPathElement>('[data-id="arc"]')
      : element.querySelector('g')?.querySelector(':scope > g')?.querySelector(':scope > path');
    this.defer(() => this.measure());
    this.measureFrame(() => this.getTransformedSize());
  }

  protected drawValue(): void {
    const angle = this.getAngle();
    // Without an arc or a value the hand keeps the transform it has.
    if (angle === undefined) return;
    const { x, y } = this.handPivot;
    // SVG applies such a list from right to left: the hand turns first, then shifts, then takes on
    // the drawing's own transform.
    this.hand.setAttribute('transform', `${this.mainTransform} translate(0,${this.offsetY}) rotate(${angle},${x},${y})`.trim());
  }

  private measure(): void {
    const hand = getBox(this.hand);
    const radius = (hand.x + hand.width) / 2;
    this.handPivot = { x: radius, y: radius - hand.x };
    this.offsetY = radius - hand.height / 2;
    const arc = this.arc && getBox(this.arc);
    if (arc) this.arcCentre = { x: arc.width / 2, y: arc.height / 2 };
  }

  private getAngle(): number | undefined {
    const { value } = this.valueObj;
    if (!this.arc || value === undefined) return undefined;
    const { min, max } = this.range;
    // Without a value a hand falls back to zero.
    const length = calculatePercent(min, max, toNumber(value) || 0) * this.arc.getTotalLength();
    return getDirection(this.arcCentre, this.arc.getPointAtLength(length));
  }

  /** The element's size as its own transform shows it. */
  private getTransformedSize(): { width: number; height: number } {
    const { width, height } = getBox(this.element);
    const { a, b, c, d } = [...this.element.transform.baseVal].reduce(
      (matrix, transform) => matrix.multiply(transform.matrix),
      new DOMMatrix(),
    );
    // A box of 100 by 20 turned by 90 degrees has a = d = 0, b = 1 and c = -1, which gives 20 by
    // 100. Without the absolute values, negative parts would shrink the size.
    return { width: Math.abs(a) * width + Math.abs(c) * height, height: Math.abs(b) * width + Math.abs(d) * height };
  }
}

/** The direction from one point to another in degrees from 0 up to 360: 0 to the right, 90 downwards. */
function getDirection(from: Point, to: Point): number {
  const angle = (Math.atan2(to.y - from.y, to.x - from.x) * 180) / Math.PI;
  // Straight up, atan2 leads to -90, which becomes 270; 180 becomes 540 and then 180 again. NaN
  // ends as 0.
  return (angle + 360) % 360 || 0;
}
