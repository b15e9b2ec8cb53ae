/*
 * Sets out the pages around repairs: reporting a fault, the two lists, and writing or reading a
 * report. The detail pages sit behind a dynamic import, so their code loads only when someone
 * first goes there. Here 'repair-info' leads to the report of a work order.
 */
import { NgModule } from '@angular/core';
import { RouterModule, Routes } from '@angular/router';
import { CoreModule } from '../../core/core.module';
import { AllRepairsPage } from './list/all-repairs.page';
import { MyRepairPage } from './list/my-repair.page';
import { CreateReportPage } from './repair-report/create-report.page';
import { ReportInfoPage } from './repair-report/report-info.page';
import { RepairPage } from './repair.page';

const routes: Routes = [
  { path: '', component: RepairPage },
  { path: 'repair-info', component: ReportInfoPage },
  { path: 'create-report', component: CreateReportPage },
  { path: 'my-repair', component: MyRepairPage },
  { path: 'all-repair', component: AllRepairsPage },
  { path: 'repair-detail', loadChildren: () => import('./repair-detail/repair-detail.module').then(file => file.RepairDetailModule) },
];

@NgModule({ imports: [CoreModule, RouterModule.forChild(routes)] })
export class RepairModule {}
