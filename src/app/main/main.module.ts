/*
 * Lays out the routes of the signed-in area. MainPage is the parent at the empty path, so its tabs
 * stay while the children change in its outlet. Each child's code is loaded when its route is
 * first needed, either as a module with routes of its own or as a single page.
 */
import { NgModule } from '@angular/core';
import { RouterModule, Routes } from '@angular/router';
import { CoreModule } from '../core/core.module';
import { MainPage } from './main.page';

/**
 * Shared by both agreement routes, which differ only in data.kind. A new kind needs an entry in
 * the page's own table, too.
 */
const agreement = () => import('./system/agreement.page').then(file => file.AgreementPage);

const routes: Routes = [
  {
    path: '',
    component: MainPage,
    children: [
      { path: 'device-center', loadChildren: () => import('../device/device.module').then(area => area.DeviceModule) },
      { path: 'notifaction', loadChildren: () => import('../notification/notification.module').then(area => area.NotificationModule) },
      { path: 'work-center', loadChildren: () => import('../work-center/work-center.module').then(area => area.WorkCenterModule) },
      { path: 'sign-out', loadChildren: () => import('./signout/signout.module').then(area => area.SignoutModule) },
      {
        path: 'work-todo',
        loadChildren: () => import('../work-center/work-order/todo/work-order-todo.module').then(area => area.WorkOrderToDoModule),
      },
      { path: 'system-setting', loadComponent: () => import('./system/system-setting.page').then(file => file.SystemSettingPage) },
      { path: 'language-setting', loadComponent: () => import('./system/language-setting.page').then(file => file.LanguageSettingPage) },
      { path: 'privacy-agreement', loadComponent: agreement, data: { kind: 'privacy' } },
      { path: 'user-agreement', loadComponent: agreement, data: { kind: 'user' } },
      { path: 'delete-account', loadComponent: () => import('./system/delete-account.page').then(file => file.DeleteAccountPage) },
    ],
  },
];

/**
 * Uses forChild because the router itself is set up once, at the root.
 */
@NgModule({ imports: [CoreModule, RouterModule.forChild(routes)] })
export class MainModule {}
