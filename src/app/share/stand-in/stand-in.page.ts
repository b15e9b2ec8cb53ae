import { Component, inject, input } from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { BackButtonComponent } from '../back-button/back-button.component';

/** Stands where a page is still to be built, so that the ways to it can be walked. */
@Component({
  selector: 'page-stand-in',
  imports: [BackButtonComponent, IonButtons, IonContent, IonHeader, IonTitle, IonToolbar, TranslatePipe],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start">
          @if (outlet.canGoBack()) {
            <app-back-button (click)="nav.back()" />
          }
        </ion-buttons>
        <ion-title>{{ name() || (title() | translate) }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content />
  `,
})
export class StandInPage {
  protected readonly nav = inject(NavController);
  protected readonly outlet = inject(IonRouterOutlet);
  /** The key of its title, from the route. */
  readonly title = input('Name');
  /** What the address names, such as a device. */
  readonly name = input<string>();
}
