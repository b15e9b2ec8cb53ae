/*
 * Serves the reset page at the module's own address and provides the `LoginService` that the page
 * signs in with.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { CoreModule } from '../core/core.module';
import { LoginService } from '../login/login.service';
import { ResetPasswordPage } from './reset-password.page';

@NgModule({ imports: [CoreModule, RouterModule.forChild([{ path: '', component: ResetPasswordPage }])], providers: [LoginService] })
export class ResetPasswordModel {}
