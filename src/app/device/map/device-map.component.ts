import { Component, computed, ElementRef, inject, OnDestroy, signal, viewChild, ViewEncapsulation } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { mapOutline } from 'ionicons/icons';
import {
  catchError,
  combineLatest,
  concat,
  defer,
  distinctUntilChanged,
  EMPTY,
  filter,
  finalize,
  forkJoin,
  fromEvent,
  interval,
  map,
  merge,
  mergeMap,
  Observable,
  of,
  race,
  retry,
  scan,
  shareReplay,
  Subscription,
  switchMap,
  takeUntil,
  tap,
  timer,
} from 'rxjs';
import { LocalStorageUtilsService } from '../../../abp/storage/local-storage-utils.service';
import { StorageKeys } from '../../../abp/storage/storage-keys';
import { UserConfiguration } from '../../../abp/user-configuration/user-configuration';
import { LocalizationService } from '../../core/localization/localization.service';
import { ToastService } from '../../core/message/toast.service';
import { rows } from '../../core/service-proxies/kit/rows';
import { DeviceMapServiceProxy, UpdateUserMapInfoDto } from '../../core/service-proxies/platform/device-map.service-proxy';
import { DeviceServiceProxy } from '../../core/service-proxies/platform/device.service-proxy';
import { UserLocationServiceProxy } from '../../core/service-proxies/platform/user-location.service-proxy';
import { AppComponentBase } from '../../share/app-component-base';
import { AppConsts } from '../../share/app-consts';
import { opener } from '../../share/calls/busy';
import { failureText } from '../../share/calls/failure-text';
import { newestOnly } from '../../share/calls/newest';
import { orderGuard } from '../../share/calls/orders';
import { sayWhile } from '../../share/calls/say-while';
import { loadMapApi } from '../../share/map/map-api';
import { MapView } from '../../share/map/map-view';
import { createAlert } from '../../share/overlays/overlays';
import { GuidGenerator } from '../../share/virtual-device/guid-generator';
import { VirtualDeviceMapStateCommnuicator } from '../../share/virtual-device/map-state-communicator';
import { VirtualDeviceSignalRService } from '../../share/virtual-device/virtual-device-signalr.service';
import { LostLineComponent } from '../shared/lost-line.component';
import { DeviceLayer } from './device-layer';
import { DeviceMapDetail } from './device-map-detail.component';
import { CardEntry } from './card-entry';
import { PeopleLayer } from './people-layer';
import { PositionWriteBack } from './position-write-back';

interface OpenMap {
  view: MapView;
  devices: DeviceLayer;
  people: PeopleLayer;
}

/** The user's devices and people on a map. Its page says when a visit begins and ends. */
@Component({
  selector: 'device-map',
  templateUrl: './device-map.component.html',
  styleUrl: './device-map.component.scss',
  // The map service builds its own elements.
  encapsulation: ViewEncapsulation.None,
  imports: [DeviceMapDetail, IonIcon, LostLineComponent],
})
export class DeviceMap extends AppComponentBase implements OnDestroy {
  private readonly deviceMap = inject(DeviceMapServiceProxy);
  private readonly devices = inject(DeviceServiceProxy);
  private readonly people = inject(UserLocationServiceProxy);
  private readonly states = inject(VirtualDeviceMapStateCommnuicator);
  private readonly hub = inject(VirtualDeviceSignalRService);
  private readonly user = inject(UserConfiguration);
  private readonly toast = inject(ToastService);
  private readonly container = viewChild.required<ElementRef<HTMLElement>>('container');
  private readonly deviceMapDetail = viewChild.required(DeviceMapDetail);
  private readonly newestTap = newestOnly();
  private readonly openAlert = opener();
  private readonly keeping = orderGuard();

  /** In milliseconds. What the platform says instead holds from the next visit on. */
  private refershTime = 20_000;
  /** Ends all that was begun since the page was entered. */
  private visit = new Subscription();

  protected readonly map = signal<OpenMap | undefined>(undefined);
  private readonly isUnavailable = signal(false);
  /** Whether the last list of devices failed. */
  private readonly isMissed = signal(false);
  private readonly hasDevices = signal(false);
  private readonly isContactAsked = signal(false);
  /** The key of what stands over the map until the visit's devices do. */
  protected readonly words = computed(() => {
    if (this.hasDevices()) return undefined;
    if (this.isMissed()) return 'Device.DevicesUnavailable';
    return this.isUnavailable() && !this.map() ? 'Device.MapUnavailable' : 'Loading';
  });

  constructor() {
    super();
    addIcons({ 'default-map-dispaly': mapOutline });
    sayWhile(this.isContactAsked);
    inject(LocalStorageUtilsService).setCookieValue(StorageKeys.lastView, AppConsts.deviceModePaths.Map);
    this.deviceMap
      .getMapDeviceRefreshTime()
      .pipe(catchError(() => EMPTY))
      .subscribe(period => (this.refershTime = period || this.refershTime));
  }

  ngOnDestroy(): void {
    this.dispose();
    this.map()?.view.close();
  }

  refresh(): void {
    this.visit.unsubscribe();
    this.visit = new Subscription();
    this.closeCard();
    this.hasDevices.set(false);
    this.isMissed.set(false);
    const opened = this.open().pipe(
      tap({ next: ({ view }) => view.speak(LocalizationService.isChineseCulture()), error: () => this.isUnavailable.set(true) }),
      retry({ delay: () => race(timer(this.refershTime), this.hub.connected) }),
      shareReplay({ bufferSize: 1, refCount: true }),
    );
    this.visit.add(this.showDefaultView(opened).subscribe());
    this.visit.add(this.follow(opened).subscribe());
  }

  dispose(): void {
    if (this.visit.closed) return;
    this.visit.unsubscribe();
    this.closeCard();
    this.hub.closeRequestUserLocation();
    this.map()?.devices.show([]);
    this.map()?.people.show([]);
  }

  protected collection(): void {
    const buttons = [{ text: this.l('Confirm'), handler: () => this.keepView() }];
    this.openAlert(() => createAlert({ header: `${this.l('Device.SetAsDefault')}?`, cssClass: 'default', buttons }));
  }

  private keepView(): void {
    const { zoom, center } = this.map()!.view;
    const view = new UpdateUserMapInfoDto({
      zoomLevel: zoom,
      longitude: String(center.longitude),
      latitude: String(center.latitude),
    });
    this.keeping(this.deviceMap.updateUserMapInfo(view));
  }

  /** Moves to the part of the map that the user wants to see first, unless he has taken hold of it before the platform answers. */
  private showDefaultView(opened: Observable<OpenMap>): Observable<unknown> {
    const wanted = this.deviceMap.getCurrentUserMapOption().pipe(retry({ delay: () => this.hub.connected }));
    return forkJoin([opened, wanted]).pipe(
      takeUntil(fromEvent(this.container().nativeElement, 'pointerdown')),
      tap(([{ view }, option]) => {
        const [longitude, latitude, zoom] = [option?.longitude, option?.latitude, option?.zoomLevel].map(Number);
        if (longitude && latitude && zoom) view.show({ longitude, latitude }, zoom);
      }),
      catchError(() => EMPTY),
    );
  }

  /** Loads the devices, then the people, over and over. In between, both change as the hub says. */
  private follow(opened: Observable<OpenMap>): Observable<unknown> {
    const writeBack = new PositionWriteBack(this.hub, this.devices, GuidGenerator.newGuid(), () => this.refershTime);
    this.visit.add(() => writeBack.cleanVariableSubscription());
    const cycles = concat(of(0), opened.pipe(switchMap(() => interval(this.refershTime))));
    // Nobody should have to wait for the next cycle when the line is back.
    const lists = merge(cycles, this.hub.connected.pipe(filter(() => this.isMissed()))).pipe(
      mergeMap((_, cycle) =>
        this.deviceMap.getDevicesForGaodeMap().pipe(
          map(reply => ({ cycle, rows: rows(reply) })),
          tap({ next: () => this.isMissed.set(false), error: () => this.isMissed.set(true) }),
          catchError(() => EMPTY),
        ),
      ),
      // An answer that a newer one has overtaken is dropped.
      scan((newest, list) => (list.cycle > newest.cycle ? list : newest)),
      distinctUntilChanged(),
    );
    return combineLatest([opened, lists]).pipe(
      tap(([{ devices }, { rows }]) => {
        for (const row of rows) writeBack.subscribeLocationVariable(row);
        devices.show(rows);
        this.hasDevices.set(true);
      }),
      switchMap(([{ devices, people }]) =>
        merge(this.states.requestDeviceMapStates().pipe(tap(items => devices.setStates(items))), this.followPeople(people)),
      ),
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

  private contactOf(userId: number): Observable<CardEntry[]> {
    return defer(() => {
      this.isContactAsked.set(true);
      return this.people.getUserContact(userId);
    }).pipe(
      map(contact => [{ userId, userName: contact?.name, phoneNumber: contact?.phoneNumber }]),
      catchError(failure => {
        void this.toast.error(failureText(failure));
        return EMPTY;
      }),
      finalize(() => this.isContactAsked.set(false)),
    );
  }

  /** Only the last tap's entries reach the card. */
  private openCard(entries: Observable<CardEntry[]>): void {
    this.visit.add(this.newestTap(entries).subscribe(list => this.deviceMapDetail().setDeviceDetail(list)));
  }

  private closeCard(): void {
    this.openCard(EMPTY);
    this.deviceMapDetail().close();
  }

  private open(): Observable<OpenMap> {
    return defer(loadMapApi).pipe(map(api => this.map() ?? this.create(new MapView(api, this.container().nativeElement))));
  }

  private create(view: MapView): OpenMap {
    const created = {
      view,
      devices: new DeviceLayer(view, this.user.isEnabled('Device.CustomStatus'), entries => this.openCard(of(entries))),
      people: new PeopleLayer(view, userId => this.openCard(this.contactOf(userId))),
    };
    view.onTap(() => this.closeCard());
    this.map.set(created);
    return created;
  }
}
