import { Component } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { provideRouter, RouteReuseStrategy, withHashLocation } from '@angular/router';
import { IonicRouteStrategy, provideIonicAngular } from '@ionic/angular';
import { IonApp } from '@ionic/angular/ion-app';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { BareDevicesPage } from './devices.page';

@Component({ selector: 'page-before', template: '' })
class PageBefore {}

@Component({ selector: 'app-root', imports: [IonApp, IonRouterOutlet], template: '<ion-app><ion-router-outlet /></ion-app>' })
class ListApp {}

bootstrapApplication(ListApp, {
  providers: [
    provideIonicAngular({ mode: 'ios', animated: false }),
    provideRouter(
      [
        { path: '', component: PageBefore },
        { path: 'devices', component: BareDevicesPage },
      ],
      withHashLocation(),
    ),
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
  ],
}).catch(error => console.error(error));
