/*
 * Builds what the engine needs to show and run one device's published screen. The page packs the
 * id, the release and the permissions into the arguments, and the constructor spreads them over
 * the stores, the communicator and the services. These are made once and not exchanged later, so
 * another device or a newer release needs a new context. Whoever made the context must call
 * `dispose` when done with it.
 */
import { inject } from '@angular/core';
import {
  ConfigStore,
  GuiContext,
  LOGGER_SERVICE_TOKEN,
  RemoteGraphStore,
  RemoteImageStore,
  RemoteVariableCommunicator,
  RemoteViewStore,
} from '@marlune/hv-gui';
import { ReleasedMobileConfigureViewDto } from '../../../../core/service-proxies/platform/virtual-device-configure-view.service-proxy';
import { GetReleasedConfigureInfoDto } from '../../../../core/service-proxies/platform/virtual-device-configure.service-proxy';
import {
  DefaultRemoteGraphProtocol,
  DefaultRemoteImageProtocol,
  DefaultRemoteVariableProtocol,
  DefaultRemoteViewProtocol,
} from './remote-protocols';
import {
  VirtualDeviceOperationRecordService,
  VirtualDevicePermissionChecker,
  VirtualDeviceReleasedVariableService,
  VirtualDeviceSecurityChecker,
  VirtualDeviceVideoService,
  VirtualDeviceWeatherService,
} from './services';
import { RemoteHistoryAlarmsStore, VirtualDeviceHistoryDataStore, VirtualDeviceVariableStore } from './stores';

/**
 * Carries what is known before the context exists. The mapping of variable names is read from
 * `releasedConfigureInfo` too, and may be missing there: names are then simply not found.
 */
export class GuiContextArgs {
  constructor(
    readonly virtualDeviceId: number,
    /** With its `releasedConfigure`: a device without one has no screen to show. */
    readonly releasedConfigureInfo: GetReleasedConfigureInfoDto,
    readonly ownedPermissoins?: unknown[],
    /** The screen to begin with, unless it is still to be asked for. */
    readonly mainView?: ReleasedMobileConfigureViewDto | null,
  ) {}
}

/** Binds the published screen of one device to the platform. It is made within an injection context, and asks for nothing yet. */
export class VirtualDeviceGuiContext implements GuiContext {
  readonly configStore: ConfigStore;
  readonly variableCommunicator;
  readonly permissionChecker;
  readonly operationRecordService;
  readonly releasedVariableService;
  readonly securityChecker;
  readonly videoService;
  readonly weatherService;

  constructor({ virtualDeviceId, releasedConfigureInfo, ownedPermissoins, mainView }: GuiContextArgs) {
    // The `!` checks nothing at run time. The caller must have made sure of `releasedConfigure`,
    // or reading its version or id fails later, away from here.
    this.configStore = {
      viewStore: new RemoteViewStore(new DefaultRemoteViewProtocol(virtualDeviceId, mainView)),
      graphStore: new RemoteGraphStore(new DefaultRemoteGraphProtocol(releasedConfigureInfo.releasedConfigure!)),
      imageStore: new RemoteImageStore(new DefaultRemoteImageProtocol()),
      historyDataStore: new VirtualDeviceHistoryDataStore(virtualDeviceId),
      variableStore: new VirtualDeviceVariableStore(releasedConfigureInfo.variables),
      alarmsStore: new RemoteHistoryAlarmsStore(virtualDeviceId),
    };
    // Still part of the constructor's synchronous run, as `inject` demands: after an `await` it
    // would throw.
    this.variableCommunicator = new RemoteVariableCommunicator(
      new DefaultRemoteVariableProtocol(virtualDeviceId),
      inject(LOGGER_SERVICE_TOKEN),
    );
    // One shared permission is enough: someone who owns `['a']` is granted `['a', 'b']`. Without
    // owned permissions, or when none are asked for, the answer is false.
    this.permissionChecker = new VirtualDevicePermissionChecker(ownedPermissoins);
    // Records that wait to be sent are queued for the whole module, not for this object, so those
    // of a new context line up behind those of an earlier one.
    this.operationRecordService = new VirtualDeviceOperationRecordService(virtualDeviceId);
    this.releasedVariableService = new VirtualDeviceReleasedVariableService(virtualDeviceId);
    this.securityChecker = new VirtualDeviceSecurityChecker(virtualDeviceId);
    this.videoService = new VirtualDeviceVideoService(virtualDeviceId);
    this.weatherService = new VirtualDeviceWeatherService(virtualDeviceId);
  }

  /**
   * Ends the communicator alone. Operation records still waiting go on trying after this, since
   * their queue doesn't belong to the context.
   */
  dispose(): void {
    this.variableCommunicator.dispose();
  }
}
