/*
 * Handles one press of the back key from the top layer down. It first tries to close something: an
 * open dialog element, then a toolkit overlay, then the menu, then whatever the page has
 * registered with `closedByBack`. Only when nothing was open does the router's address decide,
 * through `backActionOf`, between going back, opening the sign-in page and leaving. Two flags
 * carry state from one press to the next.
 */
import { inject, Injectable } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { ActionSheetController } from '@ionic/angular/action-sheet-controller';
import { AlertController } from '@ionic/angular/alert-controller';
import { MenuController } from '@ionic/angular/menu-controller';
import { ModalController } from '@ionic/angular/modal-controller';
import { NavController } from '@ionic/angular/nav-controller';
import { PopoverController } from '@ionic/angular/popover-controller';
import { filter, firstValueFrom, race, timer } from 'rxjs';
import { ToastService } from '../message/toast.service';
import { backActionOf } from './back-action';
import { closeNewest } from './closed-by-back';

/** The Android back key: closes what lies on top, else goes back or leaves the app. */
@Injectable({ providedIn: 'root' })
export class BackKey {
  private readonly router = inject(Router);
  private readonly nav = inject(NavController);
  private readonly toasts = inject(ToastService);
  private readonly menus = inject(MenuController);
  /**
   * Asked in this order, and the first one found ends the press: an alert goes before the modal
   * that it was opened from.
   */
  private readonly overlays = [new AlertController(), new ActionSheetController(), new PopoverController(), new ModalController()];
  private backButtonPressed = false;
  private isGoingBack = false;

  /**
   * To be called once: each further call would add a listener, and one press would then count as
   * two.
   */
  async listen(): Promise<void> {
    const { App } = await import('@capacitor/app');
    await App.addListener('backButton', () => void this.press());
  }

  private async press(): Promise<void> {
    if (await this.closeTopmost()) return;
    switch (backActionOf(this.router.url)) {
      case 'open sign-in':
        return void this.nav.navigateRoot('/login');
      case 'leave at second press':
        return this.backButtonPressed ? this.leave() : this.announceLeaving();
      case 'leave':
        return this.leave();
      case 'go back':
        return this.goBack();
    }
  }

  /**
   * Resolves to true if the press has been used up, so that `press` leaves the page alone.
   */
  private async closeTopmost(): Promise<boolean> {
    // The dialogs of a machine's screen lie over everything else, and no controller knows them.
    const dialog = [...document.querySelectorAll<HTMLDialogElement>('dialog[open]')].at(-1);
    if (dialog) {
      dialog.close();
      return true;
    }
    for (const kind of this.overlays) {
      const overlay = await kind.getTop();
      if (!overlay) continue;
      // What is open inside the overlay goes first, and the overlay itself only at the next press.
      if (!closeNewest(overlay)) await overlay.dismiss();
      return true;
    }
    return ((await this.menus.isOpen()) && (await this.menus.close())) || closeNewest();
  }

  private async goBack(): Promise<void> {
    // A second press, before the page has gone, would lead past the one beneath: from a tab's page to another tab's.
    if (this.isGoingBack) return;
    this.isGoingBack = true;
    // The timer frees the key after a second even if no navigation ends, say because there is
    // nothing to go back to. Without it, `isGoingBack` would stay set and later presses would do
    // nothing.
    const ended = this.router.events.pipe(filter(event => event instanceof NavigationEnd));
    this.nav.back();
    await firstValueFrom(race(ended, timer(1000)));
    this.isGoingBack = false;
  }

  private announceLeaving(): void {
    void this.toasts.warn('再按一次退出该应用');
    this.backButtonPressed = true;
    // A second press counts as leaving only within these 2 seconds. After that, the next one warns
    // again.
    setTimeout(() => (this.backButtonPressed = false), 2000);
  }

  private async leave(): Promise<void> {
    // Reset before the waits, so that after a failed exit it takes two presses again.
    this.backButtonPressed = false;
    const { App } = await import('@capacitor/app');
    await App.exitApp();
  }
}
