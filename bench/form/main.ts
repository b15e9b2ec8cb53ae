/*
 * Starts a routed app of two pages: the plain page at the empty path and the step's controls at
 * 'step'. Ionic runs in its iOS look without transitions.
 */
import { Component } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { provideRouter, RouteReuseStrategy, withHashLocation } from '@angular/router';
import { IonicRouteStrategy, provideIonicAngular } from '@ionic/angular';
import { IonApp } from '@ionic/angular/ion-app';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { BarePage } from '../bare/bare.page';
import { BareStepPage } from './step.page';

@Component({ selector: 'app-root', imports: [IonApp, IonRouterOutlet], template: '<ion-app><ion-router-outlet /></ion-app>' })
class BareApp {}

// With hash addresses a switch to the step needs no new page load, so the toolkit is already
// running by then.
bootstrapApplication(BareApp, {
  providers: [
    provideIonicAngular({ mode: 'ios', animated: false }),
    provideRouter(
      [
        { path: '', component: BarePage },
        { path: 'step', component: BareStepPage },
      ],
      withHashLocation(),
    ),
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
  ],
}).catch(error => console.error(error));
