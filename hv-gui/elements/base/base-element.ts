import { VariableState, VariableValue } from '../../communication/variable/variable-records';
import { followVariable } from '../shared/follow-variable';
import { ElementContext } from './element-context';

/** Settings that every kind may have. Keys are the screen's own; a missing `version` is older than any other. */
export interface ElementModel {
  category?: string;
  version?: number;
  location?: { x: number; y: number };
  size?: { width: number; height: number };
}

/**
 * One node of a screen, brought to life.
 *
 * Elements are built in two stages, since the base classes call what kinds override: the constructor only sets fields,
 * then `setUp` builds the drawing and starts what the element follows.
 */
export abstract class BaseElement<M extends ElementModel = ElementModel> {
  isDisposed = false;

  constructor(
    readonly element: SVGGraphicsElement,
    readonly context: ElementContext,
    readonly model: M,
  ) {}

  /** Whether the element can change or be tapped. What can't is drawn once, with the rest of the still picture. */
  canChange(): boolean {
    return true;
  }

  /** Runs once, before the node is in the page: nothing can be measured yet. Overrides call the base first. */
  setUp(): void {
    // Each class of the chain adds its part.
  }

  /** Ends all that the element has begun, apart from its variables: these end with the screen. Overrides call the base. */
  dispose(): void {
    this.isDisposed = true;
  }

  protected isFromVersion(version: number): boolean {
    return Number(this.model.version) >= version;
  }

  /** Draws with the screen's next paint. `draw` must be the same function each time, and read the state of the moment. */
  protected paint(draw: () => void): void {
    this.context.painter.paint(draw, this);
  }

  /** Runs a step once the screen stands in the page, in the order asked for: here the node can be measured. */
  protected defer(step: () => void): void {
    this.context.whenPlaced(() => {
      if (!this.isDisposed) this.guard(step);
    });
  }

  /** Runs a step whose failure must not stop the other elements. */
  guard(step: () => void): void {
    try {
      step();
    } catch (error) {
      this.context.logger.error(`[GUI] An element of category ${this.model.category} failed.`, error);
    }
  }

  /** Follows a variable until the screen ends: its values while the machine can be read, else the state that prevents it. */
  protected follow(
    variableName: string | undefined,
    onValue: (value: VariableValue) => void,
    onOtherState?: (state: VariableState) => void,
  ): void {
    followVariable(
      this.context.variableCommunicator,
      variableName,
      this.context.signalRAppId,
      value => this.guard(() => onValue(value)),
      state => this.guard(() => onOtherState?.(state)),
    );
  }
}
