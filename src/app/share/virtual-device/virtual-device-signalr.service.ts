import { inject, Injectable } from '@angular/core';
import type { HubConnection } from '@microsoft/signalr';
import { defer, filter, map, Observable, Subject, switchMap } from 'rxjs';
import { Credentials } from '../../../abp/auth/credentials';
import { LocalStorageUtilsService } from '../../../abp/storage/local-storage-utils.service';
import { StorageKeys } from '../../../abp/storage/storage-keys';
import { version } from '../../../../package.json';
import { DomainService } from '../../core/domain/domain.service';
import { SessionCheck } from '../../core/session/session-check';
import { AppConsts } from '../app-consts';
import { ArrayHelper } from '../utils/array-helper';
import { GuidGenerator } from './guid-generator';
import { HubLine, OrderOutcome } from './hub-line';
import { alarmOf, AlarmPush, byDevice, StatePush, valueOf, ValuePush } from './hub-pushes';
import {
  DataSourceBindChange,
  DataSourceStatesChangedModel,
  HistoryAlarmWithAppid,
  HistoryEventWithAppid,
  UserPosition,
  VariableValue,
  VariableStatesChangedModel,
  VariableValuesChangedModel,
  VirtualDeviceAlarmModel,
  VirtualDeviceMapStateItem,
} from './hub-records';

/** The most names or ids that the hub takes in one call. */
const batchSize = 50;

interface Subscribing {
  /** Asks the hub for the pushes. Left out where each load does. */
  begin?: () => unknown;
  /** Tells the hub that nobody listens any more. */
  end?: () => unknown;
  /** Loads again what the pushes change, because those of the meantime were missed. Called on each new connection, after `begin`. */
  reload?: () => void;
}

/**
 * The signed-in user's live data, which is followed: `followDeviceEvents` and its like, or `follow` for everything else. A plain
 * call made while the line is down sends nothing, now or later.
 */
@Injectable({ providedIn: 'root' })
export class VirtualDeviceSignalRService {
  private readonly storage = inject(LocalStorageUtilsService);
  private readonly credentials = inject(Credentials);
  private readonly domains = inject(DomainService);
  private readonly session = inject(SessionCheck);
  private readonly line = new HubLine(
    () => this.address(),
    hub => this.bindEvents(hub),
  );

  readonly connected = this.line.connected;
  readonly isUp = this.line.isUp.asReadonly();
  readonly virtualDeviceMapStatesChanged = new Subject<VirtualDeviceMapStateItem[]>();
  readonly dataSourceStatesChanged = new Subject<DataSourceStatesChangedModel>();
  readonly variableValuesChanged = new Subject<VariableValuesChangedModel>();
  readonly virtualDeviceAlarmsChanged = new Subject<VirtualDeviceAlarmModel[]>();
  readonly dataSourceBindChanged = new Subject<DataSourceBindChange>();
  readonly variableStatesChanged = new Subject<VariableStatesChangedModel>();
  readonly historyAlarmChanged = new Subject<HistoryAlarmWithAppid>();
  readonly historyEventChanged = new Subject<HistoryEventWithAppid>();
  /** Nothing feeds it yet: the hub has no event for it. People move with each refresh of the map. */
  readonly userLocationChanged = new Subject<UserPosition>();

  constructor() {
    this.line.refused.subscribe(() => this.session.refused(this.credentials.accessToken));
  }

  get isConnected(): boolean {
    return this.line.isConnected;
  }

  /** Opens the line; called once a run, with a user signed in. Nobody needs to wait for it. */
  init(): void {
    this.line.open();
  }

  /**
   * The pushes, for as long as somebody listens. The hub is asked for them as soon as the line is up, and again on each new
   * connection, because it forgets its listeners with the line.
   */
  follow<T>(pushes: Observable<T>, { begin, end, reload }: Subscribing): Observable<T> {
    return new Observable<T>(listener => {
      // Listening comes first: the hub answers with a push.
      const listening = pushes.subscribe(listener);
      if (this.isConnected) void settled(begin);
      listening.add(this.connected.pipe(switchMap(() => settled(begin))).subscribe(() => reload?.()));
      return () => {
        listening.unsubscribe();
        void settled(end);
      };
    });
  }

  /** The device's alarm records, each as it is triggered and as it recovers. */
  followDeviceAlarms(virtualDeviceId: number, reload?: () => void): Observable<HistoryAlarmWithAppid['alarm']> {
    return this.followAlone(this.historyAlarmChanged, appId => ({
      begin: () => this.subscribeDeviceAlarms(virtualDeviceId, appId),
      end: () => this.unSubscribeDeviceAlarms(virtualDeviceId, appId),
      reload,
    })).pipe(map(({ alarm }) => alarm));
  }

  /** The device's events, each as it is triggered and as it recovers. */
  followDeviceEvents(virtualDeviceId: number, reload?: () => void): Observable<HistoryEventWithAppid['event']> {
    return this.followAlone(this.historyEventChanged, appId => ({
      begin: () => this.subscribeDeviceEvents(virtualDeviceId, appId),
      end: () => this.unSubscribeDeviceEvents(virtualDeviceId, appId),
      reload,
    })).pipe(map(({ event }) => event));
  }

  /** The values of a device's variables, those of the moment first. Whoever gives an app id ends it with `appDisconnect`. */
  followVariables(virtualDeviceId: number, variableNames: string[], appId = ''): Observable<VariableValue[]> {
    const ofDevice = this.variableValuesChanged.pipe(filter(change => Number(change.virtualDeviceId) === virtualDeviceId));
    return this.follow(ofDevice, {
      begin: () => this.openVariables(virtualDeviceId, variableNames, appId),
      end: () => this.stopVariables(virtualDeviceId, variableNames, appId),
    }).pipe(map(({ values }) => values));
  }

  requestVirtualDeviceMapStates(): void {
    this.tell('RequestVirtualDeviceMapStates');
  }

  closeRequestVirtualDeviceMapStates(): void {
    this.tell('CloseRequestVirtualDeviceMapStates');
  }

  requestVirtualDeviceStates(virtualDeviceIds: number[]): void {
    for (const idList of ArrayHelper.Batch(virtualDeviceIds, batchSize)) this.tell('RequestVirtualDevicesStates', { idList });
  }

  requestVirtualDeviceState(virtualDeviceId: number): void {
    if (virtualDeviceId) this.requestVirtualDeviceStates([virtualDeviceId]);
  }

  requestUserLocation(): Promise<void> {
    return this.ask('RequestUserLocation', { appId: '' });
  }

  closeRequestUserLocation(): void {
    this.tell('CloseRequestUserLocation', { appId: '' });
  }

  reportMyLocationAsync({ longitude, latitude }: { longitude: number; latitude: number }): void {
    this.tell('ReportMyLocationAsync', { longitude, latitude });
  }

  subscribeDataSourceStates(subscription: { appId?: string }): void {
    this.tell('SubscribeDataSourceStates', { ...subscription, appId: subscription.appId ?? '' });
  }

  unsubscribeDataSourceStates(subscription: { appId?: string }): void {
    this.tell('UnsubscribeDataSourceStates', { ...subscription, appId: subscription.appId ?? '' });
  }

  openVariables(virtualDeviceId: number, variableNames: string[], appId = ''): void {
    this.tellVariables('SubscribeVariableValues', virtualDeviceId, variableNames, appId);
  }

  /** As `openVariables`; true when the line was up. */
  tryOpenVariables(virtualDeviceId: number, variableNames: string[], appId = ''): true | undefined {
    this.openVariables(virtualDeviceId, variableNames, appId);
    return this.isConnected || undefined;
  }

  stopVariables(virtualDeviceId: number, variableNames: string[], appId = ''): void {
    this.tellVariables('UnsubscribeVariableValues', virtualDeviceId, variableNames, appId);
  }

  /** As `stopVariables`; true when the line was up. */
  tryStopVariables(virtualDeviceId: number, variableNames: string[], appId = ''): true | undefined {
    this.stopVariables(virtualDeviceId, variableNames, appId);
    return this.isConnected || undefined;
  }

  subscribeVariableStates(virtualDeviceId: number, variableNames: string[], appId = ''): void {
    this.tellVariables('SubscribeVariableStates', virtualDeviceId, variableNames, appId);
  }

  unsubscribeVariableStates(virtualDeviceId: number, variableNames: string[], appId = ''): void {
    this.tellVariables('UnSubscribeVariableStates', virtualDeviceId, variableNames, appId);
  }

  writeVariable(virtualDeviceId: number, variableName: string, value: unknown): Promise<OrderOutcome> {
    return this.line.order('WriteVariable', { virtualDeviceId, variableName, value });
  }

  /** Writes one bit of a word. */
  writeVariableWordByBit(virtualDeviceId: number, variableName: string, index: number, value: unknown): Promise<OrderOutcome> {
    return this.line.order('WriteVariableWordByBit', { virtualDeviceId, variableName, value, index });
  }

  subscribeVirtualDeviceAlarms(virtualDeviceId: number, appId = ''): void {
    this.tell('SubscribeVirtualDeviceAlarms', { virtualDeviceId, appId, subscribe: true });
  }

  unsubscribeVirtualDeviceAlarms(virtualDeviceId: number, appId = ''): void {
    this.tell('SubscribeVirtualDeviceAlarms', { virtualDeviceId, appId, subscribe: false });
  }

  subscribeVirtualDeviceAlarmsCount(virtualDeviceIds: number[], appId = ''): void {
    for (const ids of ArrayHelper.Batch(virtualDeviceIds, batchSize))
      this.tell('SubscribeVirtualDeviceAlarmsCount', { virtualDeviceIds: ids, appId, subscribe: true });
  }

  unsubscribeVirtualDeviceAlarmsCount(virtualDeviceIds: number[], appId = ''): void {
    for (const ids of ArrayHelper.Batch(virtualDeviceIds, batchSize))
      this.tell('SubscribeVirtualDeviceAlarmsCount', { virtualDeviceIds: ids, appId, subscribe: false });
  }

  subscribeDeviceAlarms(virtualDeviceId: number, appId = ''): Promise<void> {
    return this.ask('SubscribeSingleDeviceHistoryAlarms', { virtualDeviceId, appId, subscribe: true });
  }

  unSubscribeDeviceAlarms(virtualDeviceId: number, appId = ''): Promise<void> {
    return this.ask('SubscribeSingleDeviceHistoryAlarms', { virtualDeviceId, appId, subscribe: false });
  }

  subscribeDeviceEvents(virtualDeviceId: number, appId = ''): Promise<void> {
    return this.ask('SubscribeSingleDeviceEvents', { virtualDeviceId, appId, subscribe: true });
  }

  unSubscribeDeviceEvents(virtualDeviceId: number, appId = ''): Promise<void> {
    return this.ask('SubscribeSingleDeviceEvents', { virtualDeviceId, appId, subscribe: false });
  }

  /** Ends everything that was subscribed under the app id. */
  appDisconnect(appId: string): Promise<void> {
    return this.ask('SignalRConnectionAppDisconnect', { appId });
  }

  /** Follows under an app id of its own, so that no other listener's end or pushes get in its way. */
  private followAlone<T extends { appId: string }>(pushes: Observable<T>, subscribing: (appId: string) => Subscribing): Observable<T> {
    return defer(() => {
      const appId = GuidGenerator.newGuid();
      const { end, ...rest } = subscribing(appId);
      return this.follow(pushes.pipe(filter(push => push.appId === appId)), {
        ...rest,
        end: () => Promise.all([end?.(), this.appDisconnect(appId)]),
      });
    });
  }

  private tellVariables(method: string, virtualDeviceId: number, variableNames: string[], appId: string): void {
    for (const variables of ArrayHelper.Batch(variableNames, batchSize)) this.tell(method, { virtualDeviceId, variables, appId });
  }

  /** Nobody waits for the answer, and a subscription that was refused simply stays silent. */
  private tell(method: string, ...args: unknown[]): void {
    this.line.invoke(method, ...args)?.catch(() => console.warn(`The hub did not take ${method}.`));
  }

  private async ask(method: string, argument: object): Promise<void> {
    await this.line.invoke(method, argument);
  }

  private async address(): Promise<string> {
    if (!AppConsts.communicationServiceBaseUrl) await this.domains.findHub();
    const token = encodeURIComponent(this.storage.getCookieValue(StorageKeys.encryptedAuthToken) ?? '');
    return `${AppConsts.communicationServiceBaseUrl}/signalr-hub?${StorageKeys.encryptedAuthToken}=${token}&m=1&v=${version}`;
  }

  private bindEvents(hub: HubConnection): void {
    hub.on('reconnected', () => this.line.renewed());
    hub.on('virtualDeviceMapStatesChanged', (states?: VirtualDeviceMapStateItem[]) => {
      if (states?.length) this.virtualDeviceMapStatesChanged.next(states);
    });
    hub.on('dataSourceStatesChanged', (states?: DataSourceStatesChangedModel['states']) =>
      this.dataSourceStatesChanged.next({ states: states ?? [] }),
    );
    hub.on('virtualDeviceVariablesChanged', (virtualDeviceId: number, pushed: ValuePush) =>
      this.variableValuesChanged.next({ virtualDeviceId, values: [valueOf(pushed)] }),
    );
    hub.on('virtualDeviceAlarmsChanged', (alarms?: AlarmPush[]) => {
      if (alarms?.length) this.virtualDeviceAlarmsChanged.next(alarms.map(alarmOf));
    });
    hub.on('dataSourceBindChanged', (change: DataSourceBindChange) => this.dataSourceBindChanged.next(change));
    hub.on('variableStatesChanged', (states?: StatePush[]) => {
      for (const model of byDevice(states ?? [])) this.variableStatesChanged.next(model);
    });
    hub.on('historyalarmChanged', (alarm: HistoryAlarmWithAppid['alarm'], appId: string) =>
      this.historyAlarmChanged.next({ alarm, appId }),
    );
    hub.on('historyeventChanged', (event: HistoryEventWithAppid['event'], appId: string) =>
      this.historyEventChanged.next({ event, appId }),
    );
  }
}

/** A subscription that was refused stays silent until the next connection asks again. */
async function settled(call?: () => unknown): Promise<void> {
  try {
    await call?.();
  } catch {
    console.warn('The hub did not take a subscription.');
  }
}
