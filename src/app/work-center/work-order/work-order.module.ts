/*
 * Gathers the addresses of the work order pages into one route table and registers it with the
 * router when the module is loaded. Most entries are written out; those for pickers are derived
 * from a shared table, and a list of older routes closes the array.
 */
import { NgModule } from '@angular/core';
import { RouterModule, Routes } from '@angular/router';
import { CoreModule } from '../../core/core.module';
import { WorkOrderAllPage } from './all/work-order-all.page';
import { WorkOrderHandOverPage } from './common/hand-over/hand-over.page';
import { RecordPickerPage } from './common/picker/record-picker.page';
import { PreviewPictureBannerPage } from './common/preview-image-banner/preview-image-banner.page';
import { WorkOrderCreationDetailPage } from './creation-detail/work-order-creation-detail.page';
import { WorkOrderCreationPage } from './creation/work-order-creation.page';
import { WorkOrderDoneDetailPage } from './done-detail/work-order-done-detail.page';
import { WorkOrderDonePage } from './done/work-order-done.page';
import { WorkOrderIssueDetailPage } from './issue-detail/work-order-issue-detail.page';
import { olderRoutes } from './older-routes';
import { pickers } from './step-form/pickers';
import { WorkOrderToDoPage } from './todo/work-order-todo.page';

/**
 * The router takes the first match, so an older route with the same path as one above it is never
 * reached. Each picker's key becomes `kind` in the route data: an entry `x: { path: 'p' }` opens
 * the one shared picker page at `p` with `kind` 'x'.
 */
const routes: Routes = [
  { path: 'work-order-todo', component: WorkOrderToDoPage },
  { path: 'work-order-done', component: WorkOrderDonePage },
  { path: 'work-order-all', component: WorkOrderAllPage },
  { path: 'work-order-creation', component: WorkOrderCreationPage },
  { path: 'work-order-issue-detail', component: WorkOrderIssueDetailPage },
  { path: 'work-order-creation-detail', component: WorkOrderCreationDetailPage },
  { path: 'work-order-done-detail', component: WorkOrderDoneDetailPage },
  ...Object.entries(pickers).map(([kind, { path }]) => ({ path, component: RecordPickerPage, data: { kind } })),
  { path: 'work-order-hand-over', component: WorkOrderHandOverPage },
  { path: 'preview-picture', component: PreviewPictureBannerPage },
  ...olderRoutes,
];

/**
 * `forChild` adds the routes without providing a second router.
 */
@NgModule({ imports: [CoreModule, RouterModule.forChild(routes)] })
export class WorkOrderModule {}
