/*
 * Shows the devices as clustered markers on a map and gives a marker a new icon when its device's
 * state is pushed. Loading the module already starts the map script and opens the socket, so both
 * are shared by all entries to the page. Entering the page fetches the devices, builds view,
 * markers and clusterer, and then asks the hub for the states. The socket handler and the page
 * meet in the module's markers, keyed by virtualDeviceId.
 */
import { Component, ElementRef, viewChild } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { provideRouter, RouteReuseStrategy, withHashLocation } from '@angular/router';
import { IonicRouteStrategy, provideIonicAngular } from '@ionic/angular';
import { IonApp } from '@ionic/angular/ion-app';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { menuOutline } from 'ionicons/icons';
import type { ServiceMarker } from '../../src/app/share/map/map-api';
import { BarePage } from '../bare/bare.page';

interface Device {
  virtualDeviceId: number;
  longitude: number;
  latitude: number;
  devieCommunicationState: number;
}

addIcons({ menuOutline });
const { platformUrl, token, hubToken } = localStorage;
const end = '\u001e';
/**
 * Empty until the page has been entered, so states that arrive earlier change nothing. Each entry
 * puts a new Map here, and the handler reads the variable anew for each message.
 */
let markers = new Map<number, ServiceMarker>();

/**
 * Resolves when the script has loaded. Later entries await the same promise and go on at once,
 * without a second script.
 */
const service = new Promise(onload =>
  document.head.append(Object.assign(document.createElement('script'), { src: `${platformUrl}/assets/map.js`, onload })),
);

/**
 * Unwraps the result from the platform's answer; a failed request rejects for the caller to
 * handle.
 */
async function ask(operation: string) {
  const answer = await fetch(`${platformUrl}/api/services/mobile/${operation}`, { headers: { Authorization: `Bearer ${token}` } });
  return (await answer.json()).result;
}

function picture(state: number): object {
  const { Icon, Size } = window.AMap!;
  const size = new Size(30, 35);
  const name = { 1: 'online', 4: 'alarm', 5: 'unbound' }[state] ?? 'offline';
  return new Icon({ image: `${name}@2x.png`, size, imageSize: size });
}

const line = new WebSocket(`${platformUrl.replace('http', 'ws')}/signalr-hub?enc_auth_token=${encodeURIComponent(hubToken)}`);
const tell = (message: object) => line.send(JSON.stringify(message) + end);
// The handshake goes out as soon as the socket opens, since SignalR takes no call before it.
line.onopen = () => tell({ protocol: 'json', version: 1 });
line.onmessage = ({ data }) => {
  for (const text of data.split(end).filter(Boolean)) {
    const message = JSON.parse(text);
    // The mere presence of isDeaf counts, whatever its value. It is checked after parsing, so a
    // deaf page still bears the cost of receiving and parsing, and the difference between the two
    // runs is the work on the markers.
    if (message.target !== 'virtualDeviceMapStatesChanged' || 'isDeaf' in globalThis) continue;
    for (const { virtualDeviceId, state } of message.arguments[0]) markers.get(virtualDeviceId)?.setIcon(picture(state));
  }
};

/** What a map page must do at the least: within the same bars, hand the devices and each pushed state to the map service. */
@Component({
  selector: 'page-bare-map',
  imports: [IonButton, IonButtons, IonContent, IonHeader, IonIcon, IonSearchbar, IonTitle, IonToolbar],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-title>Bare</ion-title>
        <ion-buttons slot="end">
          <ion-button><ion-icon slot="icon-only" name="menu-outline" /></ion-button>
        </ion-buttons>
      </ion-toolbar>
      <ion-toolbar><ion-searchbar /></ion-toolbar>
    </ion-header>
    <ion-content [scrollY]="false"><div #container style="height: 100%"></div></ion-content>
  `,
})
class BareMapPage {
  private readonly container = viewChild.required<ElementRef<HTMLElement>>('container');

  async ionViewDidEnter(): Promise<void> {
    // The requests leave before the script is awaited, so that they run side by side with its
    // loading.
    const asked = ask('DeviceMap/GetDevicesForGaodeMap');
    const wanted = ask('DeviceMap/GetCurrentUserMapOption');
    // The answer is dropped; just the request itself is made, as with the user locations at the
    // end.
    void ask('DeviceMap/GetMapDeviceRefreshTime');
    await service;
    const { Map: View, Marker, MarkerClusterer, Pixel } = window.AMap!;
    const view = new View(this.container().nativeElement, { center: [116.40532, 39.905276], zoom: 5, zooms: [3, 16] });
    // The user's own view is applied whenever it arrives, without holding up the markers; until
    // then the fixed centre and zoom hold.
    void wanted.then(({ zoomLevel, longitude, latitude }) => view.setZoomAndCenter(zoomLevel, [longitude, latitude]));
    const rows: Device[] = (await asked).items;
    markers = new Map();
    for (const row of rows) {
      // Leaves out devices whose longitude is null or 0.
      if (!row.longitude) continue;
      const icon = picture(row.devieCommunicationState);
      const marker = new Marker({ position: [row.longitude, row.latitude], icon, offset: new Pixel(-15, -29), extData: row });
      markers.set(row.virtualDeviceId, marker);
    }
    new MarkerClusterer(view, [...markers.values()], {
      gridSize: 80,
      maxZoom: 16,
      renderCluserMarker({ count, marker, markers: members }: { count: number; marker: ServiceMarker; markers: ServiceMarker[] }) {
        const isAlarming = members.some(member => (member.getExtData() as Device).devieCommunicationState === 4);
        const disc = document.createElement('div');
        // The benchmark looks for this class to tell when the markers are drawn and when the map
        // has been left, so the name must match there.
        disc.className = 'cluster-disc';
        disc.style.cssText = `width:50px;line-height:50px;border-radius:50%;background:${isAlarming ? 'red' : 'blue'}`;
        disc.textContent = String(count);
        marker.setContent(disc);
      },
    });
    // Asked once markers is filled, so that the states sent in reply find their markers.
    tell({ type: 1, invocationId: '1', target: 'RequestVirtualDeviceMapStates', arguments: [] });
    void ask('UserLocation/GetUserLocationsForMap');
  }
}

@Component({ selector: 'app-root', imports: [IonApp, IonRouterOutlet], template: '<ion-app><ion-router-outlet /></ion-app>' })
class MapApp {}

bootstrapApplication(MapApp, {
  providers: [
    provideIonicAngular({ mode: 'ios', animated: false }),
    provideRouter(
      [
        { path: '', component: BarePage },
        { path: 'map', component: BareMapPage },
      ],
      withHashLocation(),
    ),
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
  ],
}).catch(error => console.error(error));
