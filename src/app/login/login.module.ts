import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { CoreModule } from '../core/core.module';
import { LoginPage } from './login.page';

@NgModule({ imports: [CoreModule, RouterModule.forChild([{ path: '', component: LoginPage }])] })
export class LoginModule {}
