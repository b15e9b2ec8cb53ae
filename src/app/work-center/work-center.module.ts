/*
 * Gives the work center page the empty path and loads each kind of work below it only when
 * somebody first goes there.
 */
import { NgModule } from '@angular/core';
import { RouterModule, Routes } from '@angular/router';
import { CoreModule } from '../core/core.module';
import { WorkCenterPage } from './work-center.page';

/**
 * These paths are relative to wherever the work center itself is mounted. The first segments used
 * in the tiles' paths have to agree with them.
 */
const routes: Routes = [
  { path: '', component: WorkCenterPage },
  { path: 'work-order', loadChildren: () => import('./work-order/work-order.module').then(file => file.WorkOrderModule) },
  { path: 'repair', loadChildren: () => import('./repair/repair.module').then(file => file.RepairModule) },
  {
    path: 'punch-the-clock',
    loadChildren: () => import('./punch-the-clock/punch-the-clock.module').then(file => file.PunchTheClockModule),
  },
  { path: 'maintian', loadChildren: () => import('./maintain/maintain.module').then(file => file.MaintainModule) },
  { path: 'request', loadChildren: () => import('./request/request.module').then(file => file.RequestPageModule) },
];

/**
 * forChild adds the routes to the router that the application already has, without setting up a
 * second one.
 */
@NgModule({ imports: [CoreModule, RouterModule.forChild(routes)] })
export class WorkCenterModule {}
