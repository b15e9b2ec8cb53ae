import { inject, NgModule } from '@angular/core';
import { CanActivateFn, Router, RouterModule, Routes } from '@angular/router';
import { CoreModule } from '../core/core.module';
import { LoginPage } from './login.page';
import { LoginService } from './login.service';

/** The second steps go on with a sign-in. After a reload there is none. */
const isSigningIn: CanActivateFn = () => inject(LoginService).authenticateResult !== undefined || inject(Router).parseUrl('/login');

// Only the first page is loaded with the area: every start of the app opens it.
const routes: Routes = [
  { path: '', component: LoginPage },
  { path: 'sign-up', loadComponent: () => import('./sign-up/sign-up.page').then(file => file.SignUpPage) },
  { path: 'commit-sign-up', loadComponent: () => import('./sign-up/commit-sign-up.page').then(file => file.CommitSignUpPage) },
  {
    path: 'confirm-code',
    canActivate: [isSigningIn],
    loadComponent: () => import('./two-factor/confirm-two-factor-code.page').then(file => file.ConfirmTwoFactorCodePage),
  },
  {
    path: 'send-code',
    canActivate: [isSigningIn],
    loadComponent: () => import('./two-factor/send-two-factor-code.page').then(file => file.SendTwoFactorCodePage),
  },
  { path: 'reset-password', loadComponent: () => import('./forget-password/reset-password.page').then(file => file.ResetPasswordPage) },
  { path: 'forget-password', loadComponent: () => import('./forget-password/forget-password.page').then(file => file.ForgetPasswordPage) },
];

@NgModule({ imports: [CoreModule, RouterModule.forChild(routes)], providers: [LoginService] })
export class LoginModule {}
