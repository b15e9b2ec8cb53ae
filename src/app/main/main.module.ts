import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { CoreModule } from '../core/core.module';
import { MainPage } from './main.page';

@NgModule({ imports: [CoreModule, RouterModule.forChild([{ path: '**', component: MainPage }])] })
export class MainModule {}
