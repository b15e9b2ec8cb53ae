/*
 * Leads to the notification center at the module's own address and to the detail page beneath it.
 */
import { NgModule } from '@angular/core';
import { RouterModule, Routes } from '@angular/router';
import { CoreModule } from '../core/core.module';
import { NotifacationCenterPage } from './notifacation-center.page';
import { NotificationDetailPage } from './notification-detail.page';

/**
 * The center page navigates to the second path by its full address, so both spellings must change
 * together.
 */
const routes: Routes = [
  { path: '', component: NotifacationCenterPage },
  { path: 'notifacation-detail', component: NotificationDetailPage },
];

@NgModule({ imports: [CoreModule, RouterModule.forChild(routes)] })
export class NotificationModule {}
