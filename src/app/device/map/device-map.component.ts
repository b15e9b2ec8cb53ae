/*
 * Brings together the map view, its layers of devices and people, the card and the refresh cycles.
 * A visit starts in refresh(): open() loads the map service and makes or reuses the map, and that
 * one result feeds both the move to the user's default view and the cycles. Taps go the other way,
 * from the layers to the card. Ending the visit's subscription stops both streams, while the map
 * itself is kept in a signal until the component is destroyed.
 */
import { Component, computed, ElementRef, inject, OnDestroy, signal, viewChild, ViewEncapsulation } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { mapOutline } from 'ionicons/icons';
import { defer, forkJoin, fromEvent, map, merge, Observable, race, retry, shareReplay, Subscription, takeUntil, tap, timer } from 'rxjs';
import { UserConfiguration } from '../../../abp/user-configuration/user-configuration';
import { LocalizationService } from '../../core/localization/localization.service';
import { DeviceMapServiceProxy, UpdateUserMapInfoDto } from '../../core/service-proxies/platform/device-map.service-proxy';
import { AppComponentBase } from '../../share/app-component-base';
import { opener } from '../../share/calls/busy';
import { orderGuard } from '../../share/calls/orders';
import { untilHad } from '../../share/calls/until-had';
import { loadMapApi, MapApi } from '../../share/map/map-api';
import { MapView } from '../../share/map/map-view';
import { createAlert } from '../../share/overlays/overlays';
import { VirtualDeviceSignalRService } from '../../share/virtual-device/virtual-device-signalr.service';
import { LostLineComponent } from '../shared/lost-line.component';
import { DeviceLayer } from './device-layer';
import { DeviceMapDetail } from './device-map-detail.component';
import { PeopleLayer } from './people-layer';
import { Layers, RefreshCycles } from './refresh-cycles';

/**
 * The view together with the layers that draw on it, held in one signal so that none of them is
 * ever there without the others.
 */
interface OpenMap extends Layers {
  view: MapView;
}

/** The user's devices and people on a map. Its page says when a visit begins and ends. */
@Component({
  selector: 'device-map',
  templateUrl: './device-map.component.html',
  styleUrl: './device-map.component.scss',
  // The map service builds its own elements.
  encapsulation: ViewEncapsulation.None,
  imports: [DeviceMapDetail, IonIcon, LostLineComponent],
  providers: [RefreshCycles],
})
export class DeviceMap extends AppComponentBase implements OnDestroy {
  private readonly deviceMap = inject(DeviceMapServiceProxy);
  private readonly hub = inject(VirtualDeviceSignalRService);
  private readonly user = inject(UserConfiguration);
  private readonly cycles = inject(RefreshCycles);
  private readonly container = viewChild.required<ElementRef<HTMLElement>>('container');
  private readonly card = viewChild.required(DeviceMapDetail);
  private readonly defaultView = untilHad();
  private readonly openAlert = opener();
  private readonly keeping = orderGuard({ thing: () => 'first view of the map' });

  /** Ends all that was begun since the page was entered. */
  private visit = Subscription.EMPTY;

  protected readonly map = signal<OpenMap | undefined>(undefined);
  private readonly isUnavailable = signal(false);
  /** The key of what stands over the map until the visit's devices do. */
  protected readonly words = computed(() => {
    // The order decides: devices on the map hide every message, and a missed list is told before
    // trouble with the map service.
    if (this.cycles.hasDevices()) return undefined;
    if (this.cycles.isMissed()) return 'Device.DevicesUnavailable';
    // isUnavailable is never set back, so the check for a map keeps an earlier failure from being
    // told once a later try has worked.
    return this.isUnavailable() && !this.map() ? 'Device.MapUnavailable' : 'Loading';
  });

  constructor() {
    super();
    addIcons({ 'default-map-dispaly': mapOutline });
  }

  ngOnDestroy(): void {
    // Comes before the view is closed, because the layers are emptied through that view.
    this.dispose();
    this.map()?.view.close();
  }

  refresh(): void {
    // Ends a visit that is still running, so that a second call doesn't leave two sets of cycles
    // side by side. Unlike dispose(), it leaves the markers where they are.
    this.visit.unsubscribe();
    this.card().close();
    const opened = this.open();
    this.visit = merge(this.showDefaultView(opened), this.cycles.follow(opened)).subscribe();
  }

  dispose(): void {
    // Subscription.EMPTY counts as closed, so this does nothing before the first visit, nor when
    // called a second time.
    if (this.visit.closed) return;
    this.visit.unsubscribe();
    this.card().close();
    this.hub.closeRequestUserLocation();
    // The map outlives the visit, so its markers have to be taken off here, or the next visit
    // would begin with old ones.
    this.map()?.devices.show([]);
    this.map()?.people.show([]);
  }

  /**
   * Zoom and center are read only when the user confirms, so what is stored is the view as it
   * stands then.
   */
  protected collection(): void {
    const buttons = [{ text: this.l('Confirm'), handler: () => this.keepView() }];
    this.openAlert(() => createAlert({ header: `${this.l('Device.SetAsDefault')}?`, cssClass: 'default', buttons }));
  }

  private keepView(): void {
    // Needs a map that has been made: without one, this line throws.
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
    // Waits until both the map and the option are there, in whichever order they come. Touching
    // the map ends only this move; the refresh cycles go on.
    return forkJoin([opened, this.defaultView(this.deviceMap.getCurrentUserMapOption())]).pipe(
      takeUntil(fromEvent(this.container().nativeElement, 'pointerdown')),
      tap(([{ view }, option]) => {
        // A missing option gives NaN three times and the map stays where it is. A 0 counts as not
        // set too, so "121.5", "31.2" and 12 move the map, but "0", "31.2" and 12 don't.
        const [longitude, latitude, zoom] = [option?.longitude, option?.latitude, option?.zoomLevel].map(Number);
        if (longitude && latitude && zoom) view.show({ longitude, latitude }, zoom);
      }),
    );
  }

  /** The map is made once. Until its service can be had, that is tried again. */
  private open(): Observable<OpenMap> {
    // defer() calls the loader afresh on each try; a promise that has failed would only fail
    // again. The next try comes after the refresh time or when the hub connects, whichever is
    // first. Both streams of the visit share one load through shareReplay().
    return defer(loadMapApi).pipe(
      map(api => this.map() ?? this.create(api)),
      tap({
        next: opened => {
          // Told on every visit, also to a map kept from an earlier one, since the language may
          // have changed in between.
          opened.view.speak(LocalizationService.isChineseCulture());
          this.map.set(opened);
        },
        error: () => this.isUnavailable.set(true),
      }),
      retry({ delay: () => race(timer(this.cycles.refershTime), this.hub.connected) }),
      shareReplay({ bufferSize: 1, refCount: true }),
    );
  }

  /**
   * Runs only while the signal holds no map. The right to custom states is read here once and
   * stays fixed for the device layer, while the card asks for it on each call.
   */
  private create(api: MapApi): OpenMap {
    const view = new MapView(api, this.container().nativeElement);
    view.onTap(() => this.card().close());
    return {
      view,
      devices: new DeviceLayer(view, this.user.isEnabled('Device.CustomStatus'), entries => this.card().setDeviceDetail(entries)),
      people: new PeopleLayer(view, userId => this.card().showPerson(userId)),
    };
  }
}
