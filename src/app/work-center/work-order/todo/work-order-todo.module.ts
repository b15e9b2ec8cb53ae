/*
 * Leads the empty path to the to-do page and marks it as a tab.
 */
import { NgModule } from '@angular/core';
import { RouterModule, Routes } from '@angular/router';
import { CoreModule } from '../../../core/core.module';
import { WorkOrderToDoPage } from './work-order-todo.page';

/**
 * `isTab` has the name of the page's input, which is false without it.
 */
const routes: Routes = [{ path: '', component: WorkOrderToDoPage, data: { isTab: true } }];

/** The to-do tab. */
@NgModule({ imports: [CoreModule, RouterModule.forChild(routes)] })
export class WorkOrderToDoModule {}
