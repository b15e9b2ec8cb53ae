/*
 * Two routes for punching the clock, added with forChild to the router that the app already has:
 * the empty path is the clock itself, and punch-the-clock-record opens below it.
 */
import { NgModule } from '@angular/core';
import { RouterModule, Routes } from '@angular/router';
import { CoreModule } from '../../core/core.module';
import { PunchTheClockPage } from './punch-the-clock.page';
import { PunchTheClockRecordPage } from './punch-the-clock-record/punch-the-clock-record.page';

const routes: Routes = [
  { path: '', component: PunchTheClockPage },
  { path: 'punch-the-clock-record', component: PunchTheClockRecordPage },
];

@NgModule({ imports: [CoreModule, RouterModule.forChild(routes)] })
export class PunchTheClockModule {}
