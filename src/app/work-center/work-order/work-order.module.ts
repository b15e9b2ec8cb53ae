import { NgModule } from '@angular/core';
import { RouterModule, Routes } from '@angular/router';
import { CoreModule } from '../../core/core.module';
import { StandInPage } from '../../share/stand-in/stand-in.page';
import { olderRoutes } from './older-routes';

const routes: Routes = [...olderRoutes, { path: '**', component: StandInPage, data: { title: 'WorkOrder.WorkOrder' } }];

@NgModule({ imports: [CoreModule, RouterModule.forChild(routes)] })
export class WorkOrderModule {}
