/*
 * Starts an app that shows BarePage at #/ and the device list at #/devices, above a bar of five
 * tab buttons. The root component holds just this frame, and the router puts the pages into its
 * outlet.
 */
import { Component } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { provideRouter, RouteReuseStrategy, withHashLocation } from '@angular/router';
import { IonicRouteStrategy, provideIonicAngular } from '@ionic/angular';
import { IonApp } from '@ionic/angular/ion-app';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { IonTabBar } from '@ionic/angular/ion-tab-bar';
import { IonTabButton } from '@ionic/angular/ion-tab-button';
import { BarePage } from '../bare/bare.page';
import { BareDevicesPage } from './devices.page';

/**
 * The tab bar stands beside the outlet, not around it. The outlet fills its nearest positioned
 * ancestor, so .pages needs position: relative, and flex: 1 leaves the bar its own height.
 */
@Component({
  selector: 'app-root',
  imports: [IonApp, IonIcon, IonLabel, IonRouterOutlet, IonTabBar, IonTabButton],
  template: `
    <ion-app>
      <div class="pages"><ion-router-outlet /></div>
      <ion-tab-bar>
        @for (tab of [1, 2, 3, 4, 5]; track tab) {
          <ion-tab-button [tab]="'' + tab"><ion-icon name="menu-outline" /><ion-label>Tab</ion-label></ion-tab-button>
        }
      </ion-tab-bar>
    </ion-app>
  `,
  styles: `
    .pages {
      position: relative;
      flex: 1;
    }
  `,
})
class ListApp {}

// With the route in the hash, a plain file server can deliver one index file for both pages.
bootstrapApplication(ListApp, {
  providers: [
    provideIonicAngular({ mode: 'ios', animated: false }),
    provideRouter(
      [
        { path: '', component: BarePage },
        { path: 'devices', component: BareDevicesPage },
      ],
      withHashLocation(),
    ),
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
  ],
}).catch(error => console.error(error));
