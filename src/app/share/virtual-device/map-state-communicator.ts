import { inject, Injectable } from '@angular/core';
import { defer, EMPTY, finalize, from, ignoreElements, merge, NEVER, Observable, switchMap, throwError, catchError } from 'rxjs';
import { UserConfiguration } from '../../../abp/user-configuration/user-configuration';
import { UserPosition, VirtualDeviceMapStateItem } from './hub-records';
import { VirtualDeviceSignalRService } from './virtual-device-signalr.service';

/** What a map watches: the connection states of the user's devices, and where people are. */
@Injectable({ providedIn: 'root' })
export class VirtualDeviceMapStateCommnuicator {
  private readonly hub = inject(VirtualDeviceSignalRService);
  private readonly user = inject(UserConfiguration);

  requestDeviceMapStates(): Observable<VirtualDeviceMapStateItem[]> {
    return this.whenUp(
      // Listening comes first: the answer to the request is a push like any other.
      merge(
        this.hub.virtualDeviceMapStatesChanged,
        defer(() => {
          this.hub.requestVirtualDeviceMapStates();
          return EMPTY;
        }),
      ),
    ).pipe(finalize(() => this.hub.closeRequestVirtualDeviceMapStates()));
  }

  /** Fails when the hub refuses; stays silent for a user who may not see people. */
  requestUserLocationStates(): Observable<UserPosition> {
    const request = defer(() => from(this.hub.requestUserLocation())).pipe(
      ignoreElements(),
      catchError(failure => throwError(() => new Error(`Request virtual device map states failed:${failure}.`))),
    );
    return this.whenUp(
      defer(() =>
        this.user.isGranted('Pages.Device.OperationCenter.View.MapPeoplePosition') ? merge(this.hub.userLocationChanged, request) : NEVER,
      ),
    );
  }

  /** A stream begun on a line that is up isn't renewed after a cut: the map asks anew with each of its refreshes. */
  private whenUp<T>(watch: Observable<T>): Observable<T> {
    return defer(() => (this.hub.isConnected ? watch : this.hub.connected.pipe(switchMap(() => watch))));
  }
}
