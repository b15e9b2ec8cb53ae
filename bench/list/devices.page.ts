/*
 * Draws up to 2000 devices in a virtual scroll viewport, which keeps just the rows near the
 * visible part in the document. The platform's address and the token come from localStorage;
 * entering the page fetches the rows into a signal, and the template redraws from that. The
 * itemSize and the CSS height of .row must both stay 72 pixels, since row positions are computed
 * from itemSize; the buffers of 288 and 576 pixels are 4 and 8 such rows. The buttons, search bar
 * and refresher have no handlers bound.
 */
import { ScrollingModule } from '@angular/cdk/scrolling';
import { Component, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { filterOutline, menuOutline, swapVerticalOutline } from 'ionicons/icons';

/**
 * The fields of a fetched item that a row reads. An empty thumbnailFilePath makes the row show the
 * pump picture instead.
 */
interface Device {
  id: number;
  name: string;
  serialNumber: string;
  thumbnailFilePath: string;
  deviceState: number;
}

/** What a virtual list costs within the same bars: the same devices in plain rows, with nothing to do but to scroll. */
@Component({
  selector: 'page-bare-devices',
  imports: [
    IonButton,
    IonButtons,
    IonContent,
    IonHeader,
    IonIcon,
    IonRefresher,
    IonRefresherContent,
    IonSearchbar,
    IonTitle,
    IonToolbar,
    ScrollingModule,
  ],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-title>Bare</ion-title>
        <ion-buttons slot="end">
          <ion-button><ion-icon slot="icon-only" name="menu-outline" /></ion-button>
        </ion-buttons>
      </ion-toolbar>
      <ion-toolbar>
        <ion-searchbar />
        <ion-buttons slot="end">
          <ion-button><ion-icon slot="icon-only" name="filter-outline" /></ion-button>
          <ion-button><ion-icon slot="icon-only" name="swap-vertical-outline" /></ion-button>
        </ion-buttons>
      </ion-toolbar>
    </ion-header>
    <ion-content [scrollY]="false">
      <ion-refresher slot="fixed"><ion-refresher-content /></ion-refresher>
      <cdk-virtual-scroll-viewport itemSize="72" minBufferPx="288" maxBufferPx="576">
        <div class="row" *cdkVirtualFor="let device of devices()">
          <img [src]="platformUrl + (device.thumbnailFilePath || '/assets/devices/pump.svg')" alt="" width="48" height="48" />
          <div><img [src]="marks[device.deviceState]" alt="" width="16" height="16" />{{ device.name }}</div>
          <div>{{ device.serialNumber }}</div>
        </div>
      </cdk-virtual-scroll-viewport>
    </ion-content>
  `,
  styles: `
    cdk-virtual-scroll-viewport {
      height: 100%;
    }
    .row {
      height: 72px;
    }
    img {
      float: left;
    }
  `,
})
export class BareDevicesPage {
  /**
   * Read once per page instance; it prefixes the device pictures as well as the request.
   */
  protected readonly platformUrl = localStorage.getItem('platformUrl');
  /**
   * Keyed by deviceState, so state 4 shows alarms.svg. The names are relative: they load from the
   * page's own address, not from platformUrl.
   */
  protected readonly marks: Record<number, string> = { 1: 'online.svg', 3: 'offline.svg', 4: 'alarms.svg', 5: 'unbind.svg' };
  protected readonly devices = signal<Device[]>([]);

  constructor() {
    // Registers the icons under kebab-case names too, so filterOutline is found by the template's
    // filter-outline.
    addIcons({ filterOutline, menuOutline, swapVerticalOutline });
  }

  /** A page of the toolkit asks for its rows when it has appeared. */
  async ionViewDidEnter(): Promise<void> {
    const headers = { Authorization: `Bearer ${localStorage.getItem('token')}` };
    const answer = await fetch(`${this.platformUrl}/api/services/mobile/Device/GetDevices?MaxResultCount=2000`, { headers });
    // Replaces the whole list on each entry. A failed fetch, or an answer without a result, throws
    // before set, so the earlier rows stay.
    this.devices.set((await answer.json()).result.items);
  }
}
