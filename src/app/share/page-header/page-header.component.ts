import { Component, inject, input } from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { BackButtonComponent } from '../back-button/back-button.component';

/** The bar of a page that stands on top of another: its title and the way back. */
@Component({
  selector: 'app-page-header',
  imports: [BackButtonComponent, IonButtons, IonHeader, IonTitle, IonToolbar],
  templateUrl: './page-header.component.html',
  styleUrl: './page-header.component.scss',
})
export class PageHeaderComponent {
  private readonly nav = inject(NavController);
  private readonly outlet = inject(IonRouterOutlet);

  readonly title = input('');
  /** Where to go when nothing lies beneath the page. */
  readonly fallback = input.required<string>();

  protected goBack(): void {
    // Back through the history, as the phone's own key does: a way forward to the old page would bring that key back here.
    if (this.outlet.canGoBack()) this.nav.back();
    else void this.nav.navigateBack(this.fallback(), { replaceUrl: true });
  }
}
