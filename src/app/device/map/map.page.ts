/*
 * Shows the devices on a map under the header that the device center's modes share. The page loads
 * nothing itself: each entry, and a tap reported by whenTappedAgain, has the map component
 * refresh, and leaving disposes of what it holds.
 */
import { Component, viewChild } from '@angular/core';
import type { ViewDidEnter, ViewDidLeave } from '@ionic/angular';
import { IonContent } from '@ionic/angular/ion-content';
import { AppConsts } from '../../share/app-consts';
import { whenTappedAgain } from '../../share/calls/tapped-again';
import { DeviceFilterComponent } from '../../share/device-filter/device-filter.component';
import { DeviceCenterHeaderComponent } from '../shared/device-center-header/device-center-header.component';
import { DeviceMap } from './device-map.component';

/** The user's devices on a map. It shows all of them: search and filter are for the other modes. */
@Component({
  selector: 'main-Map',
  imports: [DeviceCenterHeaderComponent, DeviceFilterComponent, DeviceMap, IonContent],
  template: `
    <device-center-header [mode]="mode" [filter]="filter" [canSearch]="false" />
    <ion-content id="_content2" [scrollY]="false"><device-map /></ion-content>
    <device-filter #filter content="_content2" menu="_menu2" />
  `,
})
export class MapPage implements ViewDidEnter, ViewDidLeave {
  private readonly deviceMap = viewChild.required(DeviceMap);
  private readonly deviceFilterComponent = viewChild.required(DeviceFilterComponent);

  protected readonly mode = AppConsts.deviceModePaths.Map;

  constructor() {
    // The query is read inside the callback. A required viewChild throws while the view doesn't
    // exist yet, as here in the constructor.
    whenTappedAgain(() => this.deviceMap().refresh());
  }

  /**
   * Ionic can keep a page alive and enter it again without constructing it, so loading belongs
   * here.
   */
  ionViewDidEnter(): void {
    this.deviceMap().refresh();
    this.deviceFilterComponent().resetFilter();
  }

  ionViewDidLeave(): void {
    this.deviceMap().dispose();
  }
}
