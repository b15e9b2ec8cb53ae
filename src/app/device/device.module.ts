import { NgModule } from '@angular/core';
import { RouterModule, Routes } from '@angular/router';
import { CoreModule } from '../core/core.module';
import { StandInPage } from '../share/stand-in/stand-in.page';

const routes: Routes = [
  { path: '', component: StandInPage, data: { title: 'Device.Center' } },
  { path: 'device-detail', component: StandInPage },
  { path: 'map', component: StandInPage, data: { title: 'Device.Center' } },
  { path: 'group', component: StandInPage, data: { title: 'Device.Center' } },
];

@NgModule({ imports: [CoreModule, RouterModule.forChild(routes)] })
export class DeviceModule {}
