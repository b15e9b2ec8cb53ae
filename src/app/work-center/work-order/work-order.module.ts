import { NgModule } from '@angular/core';
import { RouterModule, Routes } from '@angular/router';
import { CoreModule } from '../../core/core.module';
import { StandInPage } from '../../share/stand-in/stand-in.page';
import { WorkOrderAllPage } from './all/work-order-all.page';
import { WorkOrderCreationPage } from './creation/work-order-creation.page';
import { WorkOrderDonePage } from './done/work-order-done.page';
import { olderRoutes } from './older-routes';
import { WorkOrderToDoPage } from './todo/work-order-todo.page';

const routes: Routes = [
  { path: 'work-order-todo', component: WorkOrderToDoPage },
  { path: 'work-order-done', component: WorkOrderDonePage },
  { path: 'work-order-all', component: WorkOrderAllPage },
  { path: 'work-order-creation', component: WorkOrderCreationPage },
  ...olderRoutes,
  { path: '**', component: StandInPage, data: { title: 'WorkOrder.WorkOrder' } },
];

@NgModule({ imports: [CoreModule, RouterModule.forChild(routes)] })
export class WorkOrderModule {}
