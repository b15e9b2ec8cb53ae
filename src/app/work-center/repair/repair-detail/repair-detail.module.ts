/*
 * Maps the empty path to the page of one repair and three further paths to the pages that open
 * from it; forChild sets these routes beneath the path that loads the module, so none of them
 * repeats that path.
 */
import { NgModule } from '@angular/core';
import { RouterModule, Routes } from '@angular/router';
import { CoreModule } from '../../../core/core.module';
import { RepairAssignWorkOrderPage } from './assign-workorder/repair-assign-workorder.page';
import { AssignerPickerPage } from './assigner-picker/assigner-picker.page';
import { RepairDetailPage } from './repair-detail.page';
import { RepairMarkAsCompletePage } from './repair-mark-as-complete/repair-mark-as-complete.page';

const routes: Routes = [
  { path: '', component: RepairDetailPage },
  { path: 'repair-assign', component: RepairAssignWorkOrderPage },
  { path: 'assign-picker', component: AssignerPickerPage },
  { path: 'repair-mark', component: RepairMarkAsCompletePage },
];

@NgModule({ imports: [CoreModule, RouterModule.forChild(routes)] })
export class RepairDetailModule {}
