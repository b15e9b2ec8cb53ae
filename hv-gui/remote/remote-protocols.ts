import { Observable } from 'rxjs';
import { AlarmPush } from '../communication/variable/variable-communicator';
import { VariableState, VariableValue } from '../communication/variable/variable-records';
import { WriteOutcome } from '../communication/variable/write-outcome';
import { GraphType } from '../config/graph';

export interface RemoteView {
  viewIndex?: number;
  /** The screen's SVG document; absent when the screen isn't released. */
  content?: string;
}

export interface RemoteViewProtocol {
  getReleasedMainView(): Observable<RemoteView>;
  getReleasedView(viewIndex: number): Observable<RemoteView>;
  getViewConfigByConfigureViewId(configureViewId: number): Observable<RemoteView>;
  getViewConfigByConfigureViewCode(configureViewCode: string): Observable<RemoteView>;
}

interface GraphStateKey {
  graphId: number | string;
  stateIndex: number;
}

/** Answers one request: it carries the same key, a number as a number. */
export interface ReleasedGraphState extends GraphStateKey {
  /** Absent when the released screen has no such state. */
  result?: { url: string; type: GraphType };
}

export interface RemoteGraphProtocol {
  /** From 1 on, graphs are states released with the screen; before that they come from the platform's gallery. */
  version?: number;
  remoteServiceBaseUrl: string;
  getSystemGraphConfig(graphId: string): Observable<{ states: { id: number; type: string; url: string }[] }>;
  getAbsoluteStateUrl(graphId: string, stateUrl: string): string;
  getReleasedGraphStates(request: { states: GraphStateKey[] }): Observable<ReleasedGraphState[]>;
  getGraphStateUrl(graphId: number, stateIndex: number, fill: string, stroke: string): string;
}

export interface RemoteImageProtocol {
  /** The platform's address. */
  remoteServiceBaseUrl: string;
  /** The address of the tenant's web app. */
  appBaseUrl: string;
}

/** The real-time line to one device. Every operation acts during the call. */
export interface RemoteVariableProtocol {
  /** Names the machine, so that what is on its way to it isn't forgotten when its screen is opened anew. */
  readonly machineId?: number | string;
  /** Emits each time the line is up, first and again. */
  connected: Observable<unknown>;
  variableValuesChanged: Observable<VariableValue[]>;
  variableStatesChanged: Observable<VariableState[]>;
  virtualDeviceAlarmsChanged: Observable<AlarmPush[]>;
  tryOpenVariables(variableNames: string[], appId: string): unknown;
  tryStopVariables(variableNames: string[], appId: string): unknown;
  subscribeVariableStates(variableNames: string[]): unknown;
  unsubscribeVariableStates(variableNames: string[]): unknown;
  /** Yields once what became of the write, or at least whether it was sent: false when the line was down. A host that can't tell yields nothing. */
  writeVariable(variableName: string, value: number | string): Observable<boolean | WriteOutcome> | void;
  writeVariableWordByBit(variableName: string, index: number, value: number): Observable<boolean | WriteOutcome> | void;
  subscribeVirtualDeviceAlarms(appId: string): unknown;
  unsubscribeVirtualDeviceAlarms(appId: string): unknown;
}
