/*
 * Leads to the report to be read, under the bare path as well as its own, and to the form that
 * creates one.
 */
import { NgModule } from '@angular/core';
import { RouterModule, Routes } from '@angular/router';
import { CoreModule } from '../../core/core.module';
import { CreateMaintainReportPage } from './create-maintain-report.page';
import { MaintainReportInfoPage } from './maintain-report-info.page';

/**
 * The bare path matches only when no segment is left.
 */
const routes: Routes = [
  { path: '', component: MaintainReportInfoPage },
  { path: 'maintain-report-info', component: MaintainReportInfoPage },
  { path: 'create-maintain-report-page', component: CreateMaintainReportPage },
];

@NgModule({ imports: [CoreModule, RouterModule.forChild(routes)] })
export class MaintainModule {}
