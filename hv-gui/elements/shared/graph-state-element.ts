import { finalize } from 'rxjs';
import { Graph, GraphSetting, GraphType } from '../../config/graph';
import { Flicker } from '../../model/element-model';
import { GraphUtil } from '../../utils/graph-util';
import { ElementContext } from '../base/element-context';
import { FaultFlicker, FlickeringPart } from './flickering-part';
import { nextTry } from './load-failure';
import { createSvg, setPicture } from './svg';

/** A picture of the host's graphs that never changes its state. */
export function createGraph(context: ElementContext, setting: GraphSetting, size: { width: number; height: number }): SVGGElement {
  const graph = new GraphStateElement(context, setting, size.width, size.height);
  graph.switchToState(0);
  return graph.Element;
}

/** A picture chosen by state from the host's graphs. Each state is asked for until there is an answer, and never twice at once. */
export class GraphStateElement extends FlickeringPart<SVGImageElement> {
  /** By state, for all that were answered; nothing for a state without one. Each keeps its node, to show at once when its state is back. */
  private readonly pictures = new Map<number, SVGImageElement | undefined>();
  private readonly asked = new Set<number>();
  private activeState?: number;

  constructor(
    context: Pick<ElementContext, 'graphStore' | 'logger' | 'painter' | 'variableCommunicator'>,
    private readonly graphSetting: GraphSetting,
    private readonly width: number,
    private readonly height: number,
    version?: number,
    faultFlickers?: FaultFlicker[],
  ) {
    super(context, Flicker.Image, version, faultFlickers);
  }

  switchToState(stateId: number): void {
    if (this.activeState === stateId) return;
    this.activeState = stateId;
    // The picture of a state that has passed would lie.
    this.drop();
    if (this.pictures.has(stateId)) this.show(stateId);
    else if (!this.asked.has(stateId)) this.ask(stateId);
  }

  private ask(stateId: number, failures = 0): void {
    this.asked.add(stateId);
    const { graphStore, logger, variableCommunicator } = this.context;
    graphStore
      .getGraph(this.graphSetting.id, stateId, GraphUtil.getExtendedStyle(this.graphSetting, stateId))
      .pipe(finalize(() => this.asked.delete(stateId)))
      .subscribe({
        next: ({ graph }) => {
          this.pictures.set(stateId, graph && this.draw(graph));
          if (this.activeState === stateId && !this.isDisposed) this.show(stateId);
        },
        error: error => {
          logger.error(`[GUI] Graph ${this.graphSetting.id} could not be loaded.`, error);
          nextTry(variableCommunicator.connected, failures + 1).subscribe(() => this.askAgain(stateId, failures + 1));
        },
      });
  }

  /** Nothing else would: a picture that is missing may never change its state. */
  private askAgain(stateId: number, failures: number): void {
    const isMissing = this.activeState === stateId && !this.pictures.has(stateId) && !this.asked.has(stateId);
    if (isMissing && this.Element.isConnected) this.ask(stateId, failures);
  }

  private draw({ graphType, source }: Graph): SVGImageElement | undefined {
    if (!(graphType in GraphType)) {
      this.context.logger.error(`Unknown graph ${graphType}.`);
      return undefined;
    }
    const { width, height } = this;
    const picture = createSvg('image', { width, height, fill: 'none', preserveAspectRatio: 'none' });
    setPicture(picture, source, this.context.variableCommunicator.connected);
    return picture;
  }

  private show(stateId: number): void {
    this.shown = this.pictures.get(stateId);
    if (!this.shown) return;
    this.Element.append(this.shown);
    this.startFlicker(stateId);
  }
}
