import { GraphResult, GraphSetting, GraphType } from '../../config/graph';
import { Flicker } from '../../model/element-model';
import { GraphUtil } from '../../utils/graph-util';
import { ElementContext } from '../base/element-context';
import { FaultFlicker, FlickeringPart } from './flickering-part';
import { createSvg, setPicture } from './svg';

/** A picture of the host's graphs that never changes its state. */
export function createGraph(context: ElementContext, setting: GraphSetting, size: { width: number; height: number }): SVGGElement {
  const graph = new GraphStateElement(context, setting, size.width, size.height);
  graph.switchToState(0);
  return graph.Element;
}

/** A picture chosen by state from the host's graphs. Each state is asked for once. */
export class GraphStateElement extends FlickeringPart<SVGImageElement> {
  /** The answer for each state asked for; none while it is on its way. */
  private readonly graphs = new Map<number, GraphResult | undefined>();
  private activeState = 0;

  constructor(
    context: Pick<ElementContext, 'graphStore' | 'logger' | 'painter'>,
    private readonly graphSetting: GraphSetting,
    private readonly width: number,
    private readonly height: number,
    version?: number,
    faultFlickers?: FaultFlicker[],
  ) {
    super(context, Flicker.Image, version, faultFlickers);
  }

  switchToState(stateId: number): void {
    if (this.activeState === stateId && this.shown) return;
    this.activeState = stateId;
    const known = this.graphs.get(stateId);
    if (known) this.changeGraph(stateId, known);
    if (this.graphs.has(stateId)) return;

    this.graphs.set(stateId, undefined);
    const { graphStore, logger } = this.context;
    const show = (result: GraphResult) => {
      this.graphs.set(stateId, result);
      if (this.activeState === stateId && !this.isDisposed) this.changeGraph(stateId, result);
    };
    graphStore.getGraph(this.graphSetting.id, stateId, GraphUtil.getExtendedStyle(this.graphSetting, stateId)).subscribe({
      next: show,
      error: error => {
        logger.error(`[GUI] Graph ${this.graphSetting.id} could not be loaded.`, error);
        // The picture of another state would lie.
        show(GraphResult.failed());
      },
    });
  }

  private changeGraph(stateId: number, { graph }: GraphResult): void {
    if (graph && !(graph.graphType in GraphType)) this.context.logger.error(`Unknown graph ${graph.graphType}.`);
    if (!graph || !(graph.graphType in GraphType)) {
      this.drop();
      return;
    }
    this.shown ??= this.Element.appendChild(
      createSvg('image', { width: this.width, height: this.height, fill: 'none', preserveAspectRatio: 'none' }),
    );
    setPicture(this.shown, graph.source);
    this.startFlicker(stateId);
  }
}
