/*
 * Looks up the style that belongs to a state of a graph.
 */
import { ExtendedStyle, GraphSetting } from '../config/graph';

export class GraphUtil {
  static getExtendedStyle(graphSetting: Pick<GraphSetting, 'styles'>, stateIndex: number): ExtendedStyle | undefined {
    if (stateIndex < 0) throw new Error('stateIndex can not less than zero.');
    // Number(null) is 0, so without the null check a style with a null state would match state 0.
    return graphSetting.styles?.find(style =>
      style.version ? style.stateIndex === stateIndex : style.state != null && Number(style.state) === stateIndex,
    );
  }
}
