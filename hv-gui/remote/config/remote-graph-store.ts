/*
 * Finds the picture of a graph's state in one of three ways. A protocol below version 1 is asked
 * for the gallery's states; from 1 on, a state with an extended style gets an address built on the
 * spot, and one without joins a batch that a timer sends. What the gallery or a batch answers,
 * missing states included, goes into one cache that is looked at before all else.
 */
import { defer, map, Observable, of, Subject, tap } from 'rxjs';
import { ExtendedStyle, Graph, GraphResult, GraphStore, GraphType } from '../../config/graph';
import { StringifyingMap } from '../../core/stringifying-map';
import { RemoteGraphProtocol } from '../remote-protocols';

interface GraphStateKey {
  graphId: number | string;
  stateId: number;
  extendedStyle?: ExtendedStyle;
}

/** Finds the pictures of graph states. Those released with the screen are asked for together, once a turn. */
export class RemoteGraphStore implements GraphStore {
  private readonly graphStateCache = new StringifyingMap<GraphStateKey, GraphResult>(JSON.stringify);
  /** The requests of this turn, by the text of their key. */
  private graphStateToBeResolved?: Map<string, { key: GraphStateKey; answer: Subject<GraphResult> }>;

  constructor(private readonly remoteGraphProtocol: RemoteGraphProtocol) {}

  getGraph(graphId: number, stateId: number, extendedStyle?: ExtendedStyle): Observable<GraphResult> {
    const key = { graphId, stateId, extendedStyle };
    const known = this.graphStateCache.get(key);
    if (known) return of(known);
    // Written as a negated comparison because a missing version becomes NaN, which fails the
    // comparison and so leads to the gallery, as 0 does.
    if (!(Number(this.remoteGraphProtocol.version) >= 1)) return this.getSystemGraph(key);
    return extendedStyle ? of(this.getReleaseGraphStateWithExtendedStyle(key, extendedStyle)) : this.getReleasedGraphState(key);
  }

  private getReleaseGraphStateWithExtendedStyle({ graphId, stateId }: GraphStateKey, { fill, stroke }: ExtendedStyle): GraphResult {
    const [fillText, strokeText] = [fill, stroke].map(colour => encodeURIComponent(colour ?? ''));
    const url = this.remoteGraphProtocol.getGraphStateUrl(Number(graphId), stateId, fillText, strokeText);
    return GraphResult.success(new Graph(GraphType.SVG, url));
  }

  /**
   * Joins the batch during the call, not on subscription. The subject replays nothing, so a caller
   * has to subscribe before the answer comes to get the picture.
   */
  private getReleasedGraphState(key: GraphStateKey): Observable<GraphResult> {
    if (!this.graphStateToBeResolved) {
      this.graphStateToBeResolved = new Map();
      setTimeout(() => this.resolvePendingStates());
    }
    const keyText = JSON.stringify(key);
    const pending = this.graphStateToBeResolved.get(keyText) ?? { key, answer: new Subject<GraphResult>() };
    this.graphStateToBeResolved.set(keyText, pending);
    return pending.answer;
  }

  private resolvePendingStates(): void {
    const pending = this.graphStateToBeResolved ?? new Map();
    // Cleared before the request goes out, so that a question asked from now on starts a batch and
    // a timer of its own.
    this.graphStateToBeResolved = undefined;
    const states = [...pending.values()].map(({ key }) => ({ graphId: key.graphId, stateIndex: key.stateId }));
    this.remoteGraphProtocol.getReleasedGraphStates({ states }).subscribe({
      next: answers => {
        answers.forEach(({ graphId, stateIndex, result }) => {
          // Has the same text as the key asked with, since JSON.stringify leaves out an undefined
          // extendedStyle: both give {"graphId":7,"stateId":0}. A graphId that came back as "7"
          // would miss the waiting subject.
          const key = { graphId, stateId: stateIndex };
          const graph = result ? GraphResult.success(new Graph(result.type, this.getImageUrl(result.url))) : GraphResult.failed();
          this.graphStateCache.set(key, graph);
          pending.get(JSON.stringify(key))?.answer.next(graph);
        });
        // Whoever asked for what the answer doesn't mention may ask again.
        pending.forEach(({ answer }) => answer.complete());
      },
      // Nothing is cached here, so asking again leads to a new request.
      error: error => pending.forEach(({ answer }) => answer.error(error)),
    });
  }

  private getImageUrl(url: string): string {
    return !url || /^https?:\/\//.test(url) ? url : this.remoteGraphProtocol.remoteServiceBaseUrl + url;
  }

  private getSystemGraph(key: GraphStateKey): Observable<GraphResult> {
    const graphId = String(key.graphId);
    return defer(() => this.remoteGraphProtocol.getSystemGraphConfig(graphId)).pipe(
      map(({ states }) => {
        const state = states.find(({ id }) => id === key.stateId);
        if (!state) return GraphResult.failed();
        const type = state.type === 'svg' ? GraphType.SVG : GraphType.Image;
        return GraphResult.success(new Graph(type, this.remoteGraphProtocol.getAbsoluteStateUrl(graphId, state.url)));
      }),
      tap(result => this.graphStateCache.set(key, result)),
    );
  }
}
