import { Flicker } from '../../model/element-model';
import { ElementContext } from '../base/element-context';
import { createSvg } from './svg';

/** What blinks while an element shows a state, and how slowly: in half seconds. */
export interface FaultFlicker {
  id: number;
  faultFlicker?: { flicker?: Flicker; frequency?: number };
}

/** The part of an element that shows one of its states, and can blink to tell a fault. */
export abstract class FlickeringPart<T extends SVGElement> {
  /** Belongs into the element's node. */
  readonly Element = createSvg('g');
  isDisposed = false;
  protected shown?: T;
  private isHidden = false;
  private timer?: ReturnType<typeof setInterval>;

  /** Only elements from version 4 on blink. */
  constructor(
    protected readonly context: Pick<ElementContext, 'graphStore' | 'logger' | 'painter' | 'variableCommunicator'>,
    private readonly flicker: Flicker,
    private readonly version?: number,
    private readonly faultFlickers?: FaultFlicker[],
  ) {}

  dispose(): void {
    this.isDisposed = true;
    clearInterval(this.timer);
  }

  protected drop(): void {
    this.stopFlicker();
    this.shown?.remove();
    this.shown = undefined;
  }

  protected startFlicker(stateId: number): void {
    this.stopFlicker();
    if (this.isDisposed || !(Number(this.version) > 3)) return;
    const fault = this.faultFlickers?.find(({ id }) => id === stateId)?.faultFlicker;
    if (fault?.flicker !== this.flicker) return;
    this.timer = setInterval(
      () => {
        this.isHidden = !this.isHidden;
        this.context.painter.paint(this.drawFlicker, this);
      },
      (fault.frequency ?? 1) * 500,
    );
  }

  private stopFlicker(): void {
    clearInterval(this.timer);
    this.isHidden = false;
    this.drawFlicker();
  }

  private readonly drawFlicker = () => this.shown?.setAttribute('display', this.isHidden ? 'none' : 'block');
}
