import { Location } from '@angular/common';
import type { Params } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';

/**
 * Opens a page under the address that is shown. The history gets a step for it all the same, which knows the page: without one, every
 * way back, the phone's own key too, would lead past the page beneath.
 */
export function openUnseen(nav: NavController, location: Location, path: string, queryParams?: Params): void {
  const browserUrl = location.path();
  location.go(browserUrl);
  void nav.navigateForward(path, { queryParams, browserUrl });
}
