import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { CoreModule } from '../core/core.module';
import { DomainPage } from './domain.page';

@NgModule({ imports: [CoreModule, RouterModule.forChild([{ path: '', component: DomainPage }])] })
export class DomainModule {}
