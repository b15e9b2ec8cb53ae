/*
 * Maps the addresses below the device center to pages. The start page comes with the module,
 * whereas detail, map and group are loaded when first visited. DeviceService stands in the
 * module's injector, not in a page's, so what it remembers outlives each page.
 */
import { NgModule } from '@angular/core';
import { RouterModule, Routes } from '@angular/router';
import { CoreModule } from '../core/core.module';
import { DeviceCenterPage } from './device-center.page';
import { DeviceService } from './device.service';

const routes: Routes = [
  { path: '', component: DeviceCenterPage },
  { path: 'device-detail', loadChildren: () => import('./device-detail/device-detail.module').then(file => file.DeviceDetailModule) },
  {
    path: 'map',
    loadComponent: () => import('./map/map.page').then(file => file.MapPage),
    // Its page holds the map: the address below it shows the same.
    children: [{ path: 'device-map', children: [] }],
  },
  { path: 'group', loadComponent: () => import('./device-group/device-group.page').then(file => file.DeviceGroupPage) },
];

@NgModule({ imports: [CoreModule, RouterModule.forChild(routes)], providers: [DeviceService] })
export class DeviceModule {}
