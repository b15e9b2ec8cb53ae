/*
 * Puts together the context in which a demo screen runs, with a simulated machine in place of a
 * server. Nearly all reads go through answer, which adds the machine's delay, and those that
 * depend on the line go through answerByLine, which fails while it is cut. The stores, the
 * variable communicator and the services are then built on these two and on the machine.
 */
import { catchError, defer, delay, delayWhen, firstValueFrom, from, Observable, of } from 'rxjs';
import {
  ConsoleLoggerService,
  GraphType,
  GuiContext,
  RemoteGraphStore,
  RemoteVariableCommunicator,
  RemoteView,
  RemoteViewStore,
} from '../public_api';
import { readAlarms, readHistory } from './archive';
import { readScreen } from './demo-screens';
import { variableNames } from './demo-variables';
import { Machine } from './machine';
import { drawGraph, drawImage } from './pictures';

/** Right for every element that asks for one. */
const password = '1234';

/** What the person at the page may do. */
const ownedPermissions = ['operate'];

/** Shows one screen of the machine. Answers take as long as the machine's line makes them. */
export function createContext(machine: Machine, configureViewCode: string): GuiContext {
  // Reads anew for each subscription, at its start and before the wait, so an answer shows the
  // state at the time of asking.
  const answer = <T>(read: () => T | Promise<T>): Observable<T> =>
    defer(() => {
      // Each subscription uses up one held answer, the oldest first, and then waits until that
      // emits. With none left, the machine's latency applies.
      const held = machine.heldAnswers.shift();
      return from(Promise.resolve(read())).pipe(held ? delayWhen(() => held) : delay(machine.latency));
    });
  /** The machine's past, the pictures released with its screens and their password are kept behind its line. */
  const answerByLine = <T>(read: () => T): Observable<T> =>
    answer(() => {
      // Thrown inside defer, this becomes an error of the observable and comes at once, without
      // the delay.
      if (!machine.isUp) throw new Error('The line is cut.');
      return read();
    });
  // Doesn't depend on the line, so screens open even while it is cut.
  const readView = (key: string | number): Observable<RemoteView> => answer(async () => readScreen(key));
  const variableCommunicator = new RemoteVariableCommunicator(machine, new ConsoleLoggerService());

  return {
    configureViewCode,
    variableCommunicator,
    configStore: {
      viewStore: new RemoteViewStore({
        getReleasedMainView: () => readView(1),
        getReleasedView: readView,
        getViewConfigByConfigureViewId: readView,
        getViewConfigByConfigureViewCode: readView,
      }),
      graphStore: new RemoteGraphStore({
        version: 1,
        remoteServiceBaseUrl: '',
        // With version 1 the store never turns to the gallery, so this and the next member only
        // complete the protocol.
        getSystemGraphConfig: () => of({ states: [] }),
        getAbsoluteStateUrl: (_, url) => url,
        getReleasedGraphStates: ({ states }) =>
          answerByLine(() =>
            states.map(state => {
              // The number serves the drawing alone. The answer below repeats graphId as it came,
              // because the store finds the waiting request by the exact key.
              const drawing = drawGraph(Number(state.graphId), state.stateIndex);
              return { ...state, result: drawing ? { url: address(drawing), type: GraphType.SVG } : undefined };
            }),
          ),
        // The store has encoded the colours for use in an address, so %23ff0000 must become
        // #ff0000 again before drawing.
        getGraphStateUrl: (graphId, stateIndex, fill, stroke) =>
          address(drawGraph(graphId, stateIndex, decodeURIComponent(fill), decodeURIComponent(stroke)) ?? ''),
      }),
      imageStore: { getImageUrl: imageId => address(drawImage(imageId)) },
      historyDataStore: { getHistoryData: args => answerByLine(() => readHistory(args)) },
      variableStore: {
        // All three parts must match strictly: code '1' with Boiler and Pump gives pumpRun, while
        // the number 1 finds nothing.
        getVariableName: ({ code, groupName, name }) =>
          variableNames.find(known => known.code === code && known.groupName === groupName && known.name === name)?.variableName,
      },
      alarmsStore: {
        // Some hosts answer with what went wrong.
        getHistoryAlarms: args =>
          answerByLine(() => readAlarms(undefined, args)).pipe(catchError((error: unknown) => of({ error, totalCount: 0 }))),
        // Here a cut line reaches the caller as an error, unlike in the history above, which turns
        // it into an answer with no alarms.
        getCurrentAlarms: args => answerByLine(() => readAlarms(machine.alarms, args)),
      },
    },
    permissionChecker: { isGranted: permissions => permissions.some(permission => ownedPermissions.includes(permission)) },
    operationRecordService: { record: args => machine.records.push(args) },
    releasedVariableService: {
      // A variable that names no rwType counts as 6; command, for one, keeps its 2. This too is
      // answered while the line is cut.
      getVariableWithValueTransform: name =>
        answer(() => ({ name, valueTransform: '{"Type":0}', variableRwType: machine.find(name).rwType ?? 6 })),
    },
    securityChecker: { isValid: typed => firstValueFrom(answerByLine(() => typed === password)) },
    // Passes for the address of a stream, and asks nobody for one.
    videoService: { getVideoUrl: tag => firstValueFrom(answer(() => ({ url: `data:,https://camera/${tag}.m3u8` }))) },
    weatherService: {
      getWeatherInfo: async () => ({
        supported: true,
        hasAddress: true,
        location: 'Suzhou Industrial Park',
        temperature: 23,
        humidity: '64%',
        wind: 'Northeasterly, force 3',
        weatherIcon: 'cloudy',
        weatherPhenomenon: 'Thunder shower with hail',
      }),
      getAirQualityInfo: async () => ({
        supported: true,
        hasAddress: true,
        airQuality: {
          city: 'Suzhou Industrial Park',
          aqi: 58,
          level: 58,
          category: '良',
          pm25: 38,
          pm10: 61,
          no2: 24,
          so2: 6,
          co: 0.6,
          o3: 88,
        },
      }),
    },
    // The communicator is made anew for each context, so it ends with it; the machine is the
    // caller's and goes on.
    dispose: () => variableCommunicator.dispose(),
  };
}

function address(drawing: string): string {
  // Without the encoding, the # of a colour would begin the address's fragment and cut the drawing
  // short.
  return `data:image/svg+xml,${encodeURIComponent(drawing)}`;
}
