import type { Routes } from '@angular/router';
import { WorkOrderDetailPage } from './detail/work-order-detail.page';
import { workOrderFeedbackPage } from './feedback/work-order-feedback.page';
import { WorkOrderListPage } from './list/work-order-list.page';

/** The work orders of the platform, which are older than the ticket service's. */
export const olderRoutes: Routes = [
  { path: '', component: WorkOrderListPage },
  { path: 'work-order-detail', component: WorkOrderDetailPage },
  { path: 'work-order-feedback', component: workOrderFeedbackPage },
];
