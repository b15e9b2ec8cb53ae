/*
 * Turns the results of a `DynamicDisplay` into a transform on the element's node. `move` updates
 * one part of the shared state, the horizontal position, the vertical position or the angle, and
 * asks for a paint; `drawTransform` then combines all three into one matrix. Since only `move`
 * asks for it, no transform is written here before the first result arrives.
 */
import { GuiConsts } from '../../shared';
import { DynamicDisplay } from '../shared/dynamic/dynamic-display';
import { DynamicBehaviorType, DynamicDisplayResultModel, DynamicSettingModel } from '../shared/dynamic/dynamic-records';
import { degreesToRadians } from '../shared/math';
import { ConditionalDisplayElement, ConditionalDisplayModel } from './conditional-display-element';

export interface ConditionalDynamicDisplayModel extends ConditionalDisplayModel {
  dynamicSetting?: DynamicSettingModel;
  strokeWidth?: number | string;
  /** A fixed turn in degrees, to which a rotation adds. */
  angle?: number | string;
  fixedPositionType?: number;
}

interface Extent {
  width: number;
  height: number;
}

/** The point an element turns about, by `fixedPositionType`: shares of its width and height. */
const anchors = [
  [0, 0],
  [0.5, 0],
  [1, 0],
  [0, 0.5],
  [0.5, 0.5],
  [1, 0.5],
  [0, 1],
  [0.5, 1],
  [1, 1],
];

/** The last version in which a turned element keeps its anchor in place; later ones put the anchor on the position. */
const lastVersionKeepingAnchor: Record<string, number> = {
  [GuiConsts.components.meterKey]: 4,
  [GuiConsts.components.switchIndicatorLightKey]: 4,
  [GuiConsts.components.imageKey]: 4,
  [GuiConsts.components.toggleViewKey]: 5,
};

/** An element that variables can move and turn. */
export abstract class ConditionalDynamicDisplayElement<
  M extends ConditionalDynamicDisplayModel = ConditionalDynamicDisplayModel,
> extends ConditionalDisplayElement<M> {
  private ang = 0;
  private hor = 0;
  private ver = 0;
  private anchor?: { x: number; y: number };

  override canChange(): boolean {
    // A dynamic setting counts only from version 1 on, the same limit as in `initDynamicBehavior`.
    return this.model.isAwaysDisplay === false || (this.isFromVersion(1) && !!this.model.dynamicSetting);
  }

  override setUp(): void {
    super.setUp();
    this.initDynamicBehavior();
  }

  protected initDynamicBehavior(): void {
    const { dynamicSetting } = this.model;
    const location = this.getActualLocation();
    if (!this.isFromVersion(1) || !dynamicSetting || !location) return;
    // Both start at the model's location, so a result for one axis leaves the other in place. With
    // x at 100 and a stroke of 4, `hor` is 98.
    this.hor = location.x - this.halfStroke;
    this.ver = location.y - this.halfStroke;
    const { variableCommunicator, variableStore, signalRAppId } = this.context;
    const dynamicDisplay = new DynamicDisplay(dynamicSetting, variableCommunicator, variableStore, location, signalRAppId);
    dynamicDisplay.doBehavior.subscribe(result => this.guard(() => this.move(result)));
    dynamicDisplay.start();
  }

  /**
   * Asked for at each paint from version 2 on, so an override may return a size that changes; the
   * location is read once, at set-up.
   */
  protected getActualSize(): Extent | undefined {
    return this.model.size;
  }

  protected getActualLocation(): { x: number; y: number } | undefined {
    return this.model.location;
  }

  protected isBold(fontStyle?: string): boolean {
    return !!fontStyle?.includes('bold');
  }

  protected isItalic(fontStyle?: string): boolean {
    return !!fontStyle?.includes('Italic');
  }

  /** The family in a font text such as "bold Italic 14px Arial": the word behind the size. */
  protected fontFamily(fontStyle?: string): string | undefined {
    // "bold Italic 14px Arial" gives index 3 and "14px Arial" gives index 1. Both style words are
    // matched with exact case.
    return fontStyle?.split(' ')[1 + Number(this.isBold(fontStyle)) + Number(this.isItalic(fontStyle))];
  }

  private get halfStroke(): number {
    return Number(this.model.strokeWidth || 0) / 2;
  }

  private move({ behaviorType, translation, angel }: DynamicDisplayResultModel): void {
    const { angle } = this.model;
    if (angle) this.ang = Number(angle);
    // A translation is a new absolute position, not a step from the last one.
    if (behaviorType === DynamicBehaviorType.HorizontalTranslation) this.hor = Number(translation) - this.halfStroke;
    else if (behaviorType === DynamicBehaviorType.VerticalTranslation) this.ver = Number(translation) - this.halfStroke;
    else this.ang = (angle ? this.ang : 0) + Number(angel);
    this.paint(this.drawTransform);
  }

  private readonly drawTransform = () => {
    const radians = degreesToRadians(this.ang);
    const [cos, sin] = [Math.cos(radians), Math.sin(radians)];
    // Before version 2 these are used as they are, and the node turns about its own origin.
    let [x, y] = [this.hor, this.ver];
    if (this.isFromVersion(2)) {
      const anchor = this.findAnchor();
      if (!anchor) return;
      const keepsAnchor = Number(this.model.version) <= (lastVersionKeepingAnchor[this.model.category ?? ''] ?? 3);
      const [toX, toY] = [this.hor - anchor.x, this.ver - anchor.y];
      // Turns the way from anchor to corner, then adds the point where the anchor shall lie. Take
      // a size of 100 by 40, the centre as anchor, a position of 50, 20 and a turn of 90 degrees:
      // the anchor is 100, 40 and the way -50, -20. Keeping the anchor gives 120, -10; otherwise
      // the result is 70, -30, which puts the centre on 50, 20.
      x = toX * cos - toY * sin + (keepsAnchor ? anchor.x : this.hor);
      y = toX * sin + toY * cos + (keepsAnchor ? anchor.y : this.ver);
    }
    // Rounding removes floating-point remains: the cosine of 90 degrees comes out near 6e-17 and
    // is written as 0.000000.
    const factors = [cos, sin, -sin, cos].map(factor => factor.toFixed(6));
    this.element.style.transform = `matrix(${[...factors, x, y].join(',')})`;
  };

  /** A `fixedPositionType` outside the table leaves the last anchor. */
  private findAnchor() {
    const size = this.getActualSize();
    // Without a size the anchor is the position itself. If no anchor was ever found,
    // `drawTransform` leaves the node as it is.
    const share = size ? anchors[Number(this.model.fixedPositionType)] : anchors[0];
    if (share) this.anchor = { x: this.hor + share[0] * (size?.width ?? 0), y: this.ver + share[1] * (size?.height ?? 0) };
    return this.anchor;
  }
}
