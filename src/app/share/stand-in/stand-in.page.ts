import { Component, input } from '@angular/core';
import { IonBackButton } from '@ionic/angular/ion-back-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { TranslatePipe } from '@ngx-translate/core';

/** Stands where a page is still to be built, so that the ways to it can be walked. */
@Component({
  selector: 'page-stand-in',
  imports: [IonBackButton, IonButtons, IonContent, IonHeader, IonTitle, IonToolbar, TranslatePipe],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><ion-back-button /></ion-buttons>
        <ion-title>{{ name() || (title() | translate) }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content />
  `,
})
export class StandInPage {
  /** The key of its title, from the route. */
  readonly title = input('Name');
  /** What the address names, such as a device. */
  readonly name = input<string>();
}
