import { inject, Injectable } from '@angular/core';
import { defer, merge, NEVER, Observable, Subject } from 'rxjs';
import { UserConfiguration } from '../../../abp/user-configuration/user-configuration';
import { UserPosition, VirtualDeviceMapStateItem } from './hub-records';
import { VirtualDeviceSignalRService } from './virtual-device-signalr.service';

/** What a map watches: the connection states of the user's devices, and where people are. */
@Injectable({ providedIn: 'root' })
export class VirtualDeviceMapStateCommnuicator {
  private readonly hub = inject(VirtualDeviceSignalRService);
  private readonly user = inject(UserConfiguration);

  requestDeviceMapStates(): Observable<VirtualDeviceMapStateItem[]> {
    return this.hub.follow(this.hub.virtualDeviceMapStatesChanged, {
      begin: () => this.hub.requestVirtualDeviceMapStates(),
      end: () => this.hub.closeRequestVirtualDeviceMapStates(),
    });
  }

  /** Fails when the hub refuses; stays silent for a user who may not see people. */
  requestUserLocationStates(): Observable<UserPosition> {
    return defer(() => {
      if (!this.user.isGranted('Pages.Device.OperationCenter.View.MapPeoplePosition')) return NEVER;
      const refused = new Subject<never>();
      const people = this.hub.follow(this.hub.userLocationChanged, {
        begin: () =>
          this.hub.requestUserLocation().catch(failure => refused.error(new Error(`Request virtual device map states failed:${failure}.`))),
      });
      return merge(refused, people);
    });
  }
}
