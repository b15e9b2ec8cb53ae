import { Location } from '@angular/common';
import { inject } from '@angular/core';
import { Params, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';

/**
 * Opens pages under the address that is shown: `private readonly openUnseen = unseenOpener();`. The history gets a step for each all
 * the same, which knows the page: without one, every way back, the phone's own key too, would lead past the page beneath.
 */
export function unseenOpener(): (path: string, queryParams?: Params) => void {
  const nav = inject(NavController);
  const location = inject(Location);
  const router = inject(Router);
  return (path, queryParams) => {
    // A second press finds the page on its way, or there but not painted yet, and would add a step that leads nowhere.
    if (router.currentNavigation() || router.url.startsWith(path)) return;
    const browserUrl = location.path();
    location.go(browserUrl);
    void nav.navigateForward([path], { queryParams, browserUrl });
  };
}
