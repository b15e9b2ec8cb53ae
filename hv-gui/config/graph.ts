import { Observable } from 'rxjs';

export enum GraphType {
  SVG = 0,
  Image = 1,
}

export class Graph {
  constructor(
    readonly graphType: GraphType,
    /** The address of the state's picture. */
    readonly source: string,
  ) {}
}

export class GraphResult {
  private static readonly failure = new GraphResult(undefined, true);

  private constructor(
    readonly graph?: Graph,
    readonly failed?: boolean,
  ) {}

  static success(graph: Graph): GraphResult {
    return new GraphResult(graph);
  }

  static failed(): GraphResult {
    return GraphResult.failure;
  }
}

/** The colours of one state of a graph. Older screens name the state in `state`, newer ones, with a `version`, in `stateIndex`. */
export interface ExtendedStyle {
  version?: number;
  state?: number | string;
  stateIndex?: number;
  fill?: string;
  stroke?: string;
}

export interface GraphSetting {
  id: number;
  styles?: ExtendedStyle[];
}

export interface GraphStore {
  getGraph(graphId: number, stateId: number, extendedStyle?: ExtendedStyle): Observable<GraphResult>;
}

export interface ImageStore {
  getImageUrl(imageId: string): string;
}
