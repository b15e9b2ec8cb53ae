import { Location } from '@angular/common';
import type { Params } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';

/**
 * Opens a page under the address of the one that it lies on. The history gets a step for it all the same: without one, every way
 * back, the phone's own key too, would lead past the page beneath.
 */
export function openUnseen(nav: NavController, location: Location, path: string, queryParams?: Params): void {
  location.go(location.path());
  void nav.navigateForward(path, { queryParams, skipLocationChange: true });
}
