/*
 * Shows SignOutPage at the empty path, directly under the route that loads this module.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { CoreModule } from '../../core/core.module';
import { SignOutPage } from './sign-out.page';

@NgModule({ imports: [CoreModule, RouterModule.forChild([{ path: '', component: SignOutPage }])] })
export class SignoutModule {}
