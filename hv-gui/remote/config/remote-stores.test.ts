/*
 * Checks the graph, view and image stores against small protocols made by hand, some of which note
 * what they are asked. The graph tests share one list of requests and the subject of the latest
 * one, so a test has to run the timers before it can answer. Each createStore empties that list.
 */
import { lastValueFrom, of, Subject } from 'rxjs';
import { beforeEach, expect, test, vi } from 'vitest';
import { GraphResult, GraphType } from '../../config/graph';
import { ReleasedGraphState, RemoteGraphProtocol } from '../remote-protocols';
import { RemoteGraphStore } from './remote-graph-store';
import { RemoteImageStore } from './remote-image-store';
import { RemoteViewStore } from './remote-view-store';

// The graph store sends its batch from a timer, and vi.runAllTimers can run it at a chosen moment
// only while timers are faked.
beforeEach(() => void vi.useFakeTimers());

const requests: unknown[] = [];
let answers: Subject<ReleasedGraphState[]>;

function createStore(version: number) {
  requests.length = 0;
  const protocol: RemoteGraphProtocol = {
    version,
    remoteServiceBaseUrl: 'https://platform',
    getSystemGraphConfig: () => of({ states: [{ id: 1, type: 'svg', url: 'one.svg' }] }),
    getAbsoluteStateUrl: (...parts) => parts.join('/'),
    getReleasedGraphStates: ({ states }) => {
      requests.push(states);
      // Stays silent until the test itself emits, which leaves room to look at the request first.
      return (answers = new Subject());
    },
    getGraphStateUrl: (...parts) => JSON.stringify(parts),
  };
  return new RemoteGraphStore(protocol);
}

test('the pictures of one turn are asked for together, and each only once', () => {
  const store = createStore(1);
  const seen: unknown[] = [];
  const get = (graphId: number, state: number) =>
    store.getGraph(graphId, state).subscribe(({ graph, failed }) => seen.push([graphId, state, failed ? 'none' : graph?.source]));
  get(7, 0);
  get(7, 0);
  get(9, 1);
  vi.runAllTimers();
  expect(requests).toEqual([
    [
      { graphId: 7, stateIndex: 0 },
      { graphId: 9, stateIndex: 1 },
    ],
  ]);
  answers.next([
    { graphId: 7, stateIndex: 0, result: { url: '/a.svg', type: GraphType.SVG } },
    { graphId: 9, stateIndex: 1 },
  ]);
  // Both are cached by now, the missing state as well, so they are answered during the call and
  // add no request.
  get(9, 1);
  get(7, 0);
  vi.runAllTimers();
  expect(requests).toHaveLength(1);
  const [found, none] = [
    [7, 0, 'https://platform/a.svg'],
    [9, 1, 'none'],
  ];
  // One answer for 7/0 reaches both of its early observers, then 9/1 fails; the last two come from
  // the cache, in the order they were asked.
  expect(seen).toEqual([found, found, none, none, found]);
});

test('a state that the answer does not mention ends unanswered, and is asked for anew', () => {
  const store = createStore(1);
  const end = vi.fn();
  store.getGraph(7, 0).subscribe({ next: () => expect.unreachable(), complete: end });
  vi.runAllTimers();
  answers.next([]);
  expect(end).toHaveBeenCalledOnce();
  // Needs no subscriber: the call alone puts the state into a new batch.
  store.getGraph(7, 0);
  vi.runAllTimers();
  expect(requests).toHaveLength(2);
});

test('a coloured picture needs no request; older screens take theirs from the gallery', async () => {
  const style = { fill: '#ff0000', stroke: 'rgba(0,0,0,1)' };
  const coloured = await lastValueFrom(createStore(1).getGraph(7, 2, style));
  expect(coloured.graph?.source).toBe('[7,2,"%23ff0000","rgba(0%2C0%2C0%2C1)"]');
  const gallery = createStore(0);
  expect((await lastValueFrom(gallery.getGraph(7, 1))).graph).toEqual({ graphType: GraphType.SVG, source: '7/one.svg' });
  // The gallery holds only state 1. Since toBe compares identity, this also requires failed() to
  // hand out the same object each time.
  expect(await lastValueFrom(gallery.getGraph(7, 2))).toBe(GraphResult.failed());
  expect(requests).toEqual([]);
});

test('screens are fetched once by their index, the main screen too', async () => {
  const asked: unknown[] = [];
  // Reports index 3 whatever is asked. The main screen is therefore kept under 3, while screen 5
  // must be kept under the 5 it was asked by, or the second request for it would show up below.
  const get = (key: unknown) => {
    asked.push(key);
    return of({ viewIndex: 3, content: `screen ${key}` });
  };
  const store = new RemoteViewStore({
    getReleasedMainView: () => get('main'),
    getReleasedView: get,
    getViewConfigByConfigureViewId: get,
    getViewConfigByConfigureViewCode: get,
  });
  await lastValueFrom(store.getMainViewConfig());
  expect((await lastValueFrom(store.getViewConfig(3))).config).toBe('screen main');
  for (const index of [5, 5]) await lastValueFrom(store.getViewConfig(index));
  for (const code of ['x', 'x']) await lastValueFrom(store.getViewConfigByConfigureViewCode(code));
  // No 3, as the main screen had filled that place; x appears twice because screens asked for by
  // code aren't kept.
  expect(asked).toEqual(['main', 5, 'x', 'x']);
});

test.each([
  ['', 'https://app/assets/common/images/configure/defaultImage.png'],
  ['defaultImage', 'https://app/assets/common/images/configure/defaultImage.png'],
  ['12', 'https://platform/ConfigureComponent/GetImage?id=12'],
])('the address of image "%s"', (id, address) => {
  const store = new RemoteImageStore({ remoteServiceBaseUrl: 'https://platform', appBaseUrl: 'https://app' });
  expect(store.getImageUrl(id)).toBe(address);
});
