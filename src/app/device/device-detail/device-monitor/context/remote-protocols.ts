/*
 * Answers the engine's requests for published views, graphs, images and live variables with the
 * platform's services, so that the engine needs to know no device id. The ids come in through the
 * constructors and are added to the calls that need them. Views, graph states and writes come back
 * as Observables, while values and states of variables arrive as pushes from a hub shared with
 * other devices, and are filtered here. The classes that use services call `inject` in their field
 * initialisers, so they must be created within an injection context.
 */
import { inject } from '@angular/core';
import { filter, from, map, Observable, of } from 'rxjs';
import {
  ReleasedGraphState,
  RemoteGraphProtocol,
  RemoteImageProtocol,
  RemoteVariableProtocol,
  RemoteView,
  RemoteViewProtocol,
} from '@marlune/hv-gui';
import { GalleryService } from '../../../../core/gallery/gallery.service';
import { Id } from '../../../../core/service-proxies/kit/field';
import {
  GetReleasedGraphStatesDto,
  GraphStateDto,
  ReleasedGraphServiceProxy,
} from '../../../../core/service-proxies/platform/released-graph.service-proxy';
import {
  ReleasedMobileConfigureViewDto,
  VirtualDeviceConfigureViewServiceProxy,
} from '../../../../core/service-proxies/platform/virtual-device-configure-view.service-proxy';
import { GetReleasedConfigureInfoOutputDto } from '../../../../core/service-proxies/platform/virtual-device-configure.service-proxy';
import { AppConsts } from '../../../../share/app-consts';
import { VirtualDeviceSignalRService } from '../../../../share/virtual-device/virtual-device-signalr.service';

export class DefaultRemoteViewProtocol implements RemoteViewProtocol {
  private readonly views = inject(VirtualDeviceConfigureViewServiceProxy);

  constructor(
    private readonly virtualDeviceId: number,
    /** Spares a request where the host has it already. */
    private readonly mainView?: ReleasedMobileConfigureViewDto | null,
  ) {}

  /**
   * A view handed to the constructor is given again on each call, at once and without a request.
   * It stays the same for the life of this object, so a newer one needs a new object. Null counts
   * as not given and leads to the request.
   */
  getReleasedMainView() {
    return viewOf(this.mainView ? of(this.mainView) : this.views.getReleasedConfigureMainView(this.virtualDeviceId));
  }

  getReleasedView(viewIndex: number) {
    return viewOf(this.views.getReleasedConfigureView(this.virtualDeviceId, viewIndex));
  }

  getViewConfigByConfigureViewId(configureViewId: number) {
    return viewOf(this.views.getReleasedConfigureViewByConfigureId(this.virtualDeviceId, configureViewId));
  }

  getViewConfigByConfigureViewCode(configureViewCode: string) {
    // The view is sought by its code here, so the place of the id stays undefined and the code
    // goes in behind it.
    return viewOf(this.views.getReleasedConfigureViewByConfigureId(this.virtualDeviceId, undefined, configureViewCode));
  }
}

/**
 * Reduces a reply to the two fields the engine reads. A null reply still becomes an object, with
 * both fields undefined, so a missing view reaches the engine as missing content and not as null.
 */
function viewOf(reply: Observable<ReleasedMobileConfigureViewDto | null>): Observable<RemoteView> {
  return reply.pipe(map(view => ({ viewIndex: view?.viewIndex, content: view?.releasedConfigure })));
}

export class DefaultRemoteGraphProtocol implements RemoteGraphProtocol {
  private readonly gallery = inject(GalleryService);
  private readonly graphs = inject(ReleasedGraphServiceProxy);
  readonly remoteServiceBaseUrl = AppConsts.remoteServiceBaseUrl;

  constructor(private readonly releasedConfigure: GetReleasedConfigureInfoOutputDto) {}

  get version() {
    return this.releasedConfigure.version;
  }

  getSystemGraphConfig(graphId: string) {
    return this.gallery.getGraphConfig(graphId);
  }

  getAbsoluteStateUrl(graphId: string, stateUrl: string) {
    return this.gallery.getAbsoluteStateUrl(graphId, stateUrl);
  }

  getReleasedGraphStates({ states }: { states: { graphId: Id; stateIndex: number }[] }): Observable<ReleasedGraphState[]> {
    const input = new GetReleasedGraphStatesDto({
      releasedId: this.releasedConfigure.releasedConfigureId,
      states: states.map(state => new GraphStateDto(state)),
    });
    // A reply that is null or has no items becomes an empty list, so callers can loop over the
    // result without a check.
    return this.graphs.pullReleasedGraphStates(input).pipe(map(reply => reply?.items ?? []));
  }

  /** The colours come fit for an address. */
  getGraphStateUrl(graphId: number, stateIndex: number, fill: string, stroke: string) {
    const { releasedConfigureId } = this.releasedConfigure;
    // The values are joined as they are, without encoding. A raw `#ff0000` would end the query at
    // its `#` and lose the stroke behind it, while `%23ff0000` goes through whole.
    const query = `releasedConfigureId=${releasedConfigureId}&graphId=${graphId}&stateIndex=${stateIndex}&fill=${fill}&stroke=${stroke}`;
    return `${this.remoteServiceBaseUrl}/Gallary/GetRleasedGraphState?${query}`;
  }
}

export class DefaultRemoteImageProtocol implements RemoteImageProtocol {
  readonly remoteServiceBaseUrl = AppConsts.remoteServiceBaseUrl;
  readonly appBaseUrl = AppConsts.appBaseUrl;
}

/** The hub's line, narrowed to one device. */
export class DefaultRemoteVariableProtocol implements RemoteVariableProtocol {
  /**
   * Must stay above the fields below, which read it as they are initialised, in the order they are
   * written.
   */
  private readonly hub = inject(VirtualDeviceSignalRService);
  readonly connected = this.hub.connected;
  /**
   * The hub's pushes may concern another device: with 8 as the id here, a push for 7 is dropped.
   * What passes is stripped to its values, as the engine knows nothing of devices.
   */
  readonly variableValuesChanged = this.hub.variableValuesChanged.pipe(
    filter(push => this.isOwn(push)),
    map(({ values }) => values),
  );
  readonly variableStatesChanged = this.hub.variableStatesChanged.pipe(
    filter(push => this.isOwn(push)),
    map(({ states }) => states),
  );
  readonly virtualDeviceAlarmsChanged = this.hub.virtualDeviceAlarmsChanged;

  constructor(private readonly virtualDeviceId: number) {}

  get machineId() {
    return this.virtualDeviceId;
  }

  // The engine names its views' own app ids here. The hub groups all values of screens under the empty one.
  tryOpenVariables(variableNames: string[]) {
    this.hub.tryOpenVariables(this.virtualDeviceId, variableNames);
  }

  tryStopVariables(variableNames: string[]) {
    this.hub.tryStopVariables(this.virtualDeviceId, variableNames);
  }

  subscribeVariableStates(variableNames: string[]) {
    this.hub.subscribeVariableStates(this.virtualDeviceId, variableNames);
  }

  unsubscribeVariableStates(variableNames: string[]) {
    this.hub.unsubscribeVariableStates(this.virtualDeviceId, variableNames);
  }

  /**
   * The hub is called as soon as this method is, not when someone subscribes. `from` merely turns
   * what the hub gives back into the Observable the engine expects.
   */
  writeVariable(variableName: string, value: number | string) {
    return from(this.hub.writeVariable(this.virtualDeviceId, variableName, value));
  }

  writeVariableWordByBit(variableName: string, index: number, value: number) {
    return from(this.hub.writeVariableWordByBit(this.virtualDeviceId, variableName, index, value));
  }

  subscribeVirtualDeviceAlarms(appId: string) {
    this.hub.subscribeVirtualDeviceAlarms(this.virtualDeviceId, appId);
  }

  unsubscribeVirtualDeviceAlarms(appId: string) {
    this.hub.unsubscribeVirtualDeviceAlarms(this.virtualDeviceId, appId);
  }

  private isOwn(push: { virtualDeviceId: Id }): boolean {
    // An id may come as text: `'12'` becomes 12 and matches device 12, where a strict comparison
    // without `Number` would drop the push.
    return Number(push.virtualDeviceId) === this.virtualDeviceId;
  }
}
