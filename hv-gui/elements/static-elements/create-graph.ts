/*
 * Builds a graph, switches it once to state 0 and returns only its node, so that callers have no
 * handle to switch it again.
 */
import { GraphSetting } from '../../config/graph';
import { ElementContext } from '../base/element-context';
import { GraphStateElement } from '../shared/graph-state-element';

/** A graph that never changes its state. */
export function createGraph(context: ElementContext, setting: GraphSetting, size: { width: number; height: number }): SVGGElement {
  const graph = new GraphStateElement(context, setting, size.width, size.height);
  graph.switchToState(0);
  return graph.Element;
}
