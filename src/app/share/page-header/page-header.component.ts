import { Location } from '@angular/common';
import { Component, ElementRef, inject, input, output } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { filter, firstValueFrom, fromEvent, race } from 'rxjs';
import { BackButtonComponent } from '../back-button/back-button.component';

/** The bar of a page: its title and, on one that stands on top of another, the way back. What has the attribute `below` follows it. */
@Component({
  selector: 'app-page-header',
  imports: [BackButtonComponent, IonButtons, IonHeader, IonTitle, IonToolbar],
  templateUrl: './page-header.component.html',
  styleUrl: './page-header.component.scss',
})
export class PageHeaderComponent {
  private readonly nav = inject(NavController);
  private readonly router = inject(Router);
  private readonly outlet = inject(IonRouterOutlet);
  private readonly location = inject(Location);
  private readonly element = inject<ElementRef<Element>>(ElementRef).nativeElement;

  readonly title = input('');
  readonly subtitle = input('');
  /** Where to go when nothing lies beneath the page. A tab's first page has no way back. */
  readonly fallback = input<string>();
  /** Stands in place of the arrow, such as "Cancel" above a form. */
  readonly backText = input('');

  /** The user goes back by the bar. */
  readonly back = output();
  /** He does so by its button, not by a swipe: where that reads "Cancel", he means it. */
  readonly pressed = output();

  private leaving?: Promise<void>;

  /** Done when the page has been left, or shows what it did before, and with it as many beneath it as `steps` says. */
  goBack(steps = 1): Promise<void> {
    // A second press, before the page has gone, would lead past the one beneath.
    return (this.leaving ??= this.leave(steps).finally(() => (this.leaving = undefined)));
  }

  private async leave(steps: number): Promise<void> {
    const page = this.element.closest('.ion-page')!;
    const isOpen = () => this.outlet.activatedView?.element === page;
    // The user was quicker.
    if (!isOpen()) return;
    const hasGone = fromEvent(page, 'ionViewDidLeave');
    const hasStayed = this.router.events.pipe(filter(event => event instanceof NavigationEnd && isOpen()));
    const left = firstValueFrom(race(hasGone, hasStayed));
    // Nothing may come of it, such as without a line for the next page.
    setTimeout(() => (this.leaving = undefined), 1000);
    // Back through the history, as the phone's own key does: a way forward to the old page would bring that key back here.
    if (this.outlet.canGoBack()) {
      this.nav.setDirection('back');
      this.location.historyGo(-steps);
    } else void this.nav.navigateBack(this.fallback()!, { replaceUrl: true });
    await left;
  }
}
