import { inject, Injectable, signal } from '@angular/core';
import {
  catchError,
  combineLatest,
  concat,
  distinctUntilChanged,
  EMPTY,
  filter,
  finalize,
  interval,
  map,
  merge,
  mergeMap,
  Observable,
  of,
  scan,
  switchMap,
  tap,
} from 'rxjs';
import { rows } from '../../core/service-proxies/kit/rows';
import { DeviceListForMapDto, DeviceMapServiceProxy } from '../../core/service-proxies/platform/device-map.service-proxy';
import { DeviceServiceProxy } from '../../core/service-proxies/platform/device.service-proxy';
import { UserLocationServiceProxy } from '../../core/service-proxies/platform/user-location.service-proxy';
import { untilHad } from '../../share/calls/until-had';
import { GuidGenerator } from '../../share/virtual-device/guid-generator';
import { VirtualDeviceMapStateCommnuicator } from '../../share/virtual-device/map-state-communicator';
import { VirtualDeviceSignalRService } from '../../share/virtual-device/virtual-device-signalr.service';
import { DeviceLayer } from './device-layer';
import { PeopleLayer } from './people-layer';
import { PositionWriteBack } from './position-write-back';

export interface Layers {
  devices: DeviceLayer;
  people: PeopleLayer;
}

/** Loads the devices, then the people, over and over. In between, both change as the hub says. */
@Injectable()
export class RefreshCycles {
  private readonly deviceMap = inject(DeviceMapServiceProxy);
  private readonly devices = inject(DeviceServiceProxy);
  private readonly people = inject(UserLocationServiceProxy);
  private readonly states = inject(VirtualDeviceMapStateCommnuicator);
  private readonly hub = inject(VirtualDeviceSignalRService);

  /** In milliseconds. What the platform says instead holds from the next visit on. */
  refershTime = 20_000;
  /** Whether this visit's devices are on the map. */
  readonly hasDevices = signal(false);
  /** Whether the last list of devices failed. */
  readonly isMissed = signal(false);

  constructor() {
    const period = untilHad();
    period(this.deviceMap.getMapDeviceRefreshTime()).subscribe(time => (this.refershTime = time || this.refershTime));
  }

  /** For one visit, which ends with the subscription. The first devices are asked for while the map is still opening. */
  follow(opened: Observable<Layers>): Observable<unknown> {
    this.hasDevices.set(false);
    this.isMissed.set(false);
    const writeBack = new PositionWriteBack(this.hub, this.devices, GuidGenerator.newGuid(), () => this.refershTime);
    const ticks = concat(of(0), opened.pipe(switchMap(() => interval(this.refershTime))));
    // Nobody should have to wait for the next cycle when the line is back.
    const missed = this.hub.connected.pipe(filter(() => this.isMissed()));
    return combineLatest([opened, this.newestLists(merge(ticks, missed))]).pipe(
      tap(([{ devices }, list]) => {
        for (const row of list) writeBack.subscribeLocationVariable(row);
        devices.show(list);
        this.hasDevices.set(true);
      }),
      switchMap(([{ devices, people }]) =>
        merge(this.states.requestDeviceMapStates().pipe(tap(items => devices.setStates(items))), this.followPeople(people)),
      ),
      finalize(() => writeBack.cleanVariableSubscription()),
    );
  }

  /** No answer holds up the next cycle: a slow one counts until a newer one has come. */
  private newestLists(cycles: Observable<unknown>): Observable<DeviceListForMapDto[]> {
    return cycles.pipe(
      mergeMap((_, cycle) =>
        this.deviceMap.getDevicesForGaodeMap().pipe(
          tap({ next: () => this.isMissed.set(false), error: () => this.isMissed.set(true) }),
          map(reply => ({ cycle, list: rows(reply) })),
          catchError(() => EMPTY),
        ),
      ),
      scan((newest, answer) => (answer.cycle > newest.cycle ? answer : newest)),
      distinctUntilChanged(),
      map(({ list }) => list),
    );
  }

  private followPeople(people: PeopleLayer): Observable<unknown> {
    return this.people.getUserLocationsForMap().pipe(
      catchError(() => of(undefined)),
      tap(reply => people.show(rows(reply))),
      switchMap(() => this.states.requestUserLocationStates()),
      tap(person => people.move(person)),
      // Without the hub's word, people move with the next list.
      catchError(() => EMPTY),
    );
  }
}
