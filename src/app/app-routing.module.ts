/*
 * Maps addresses to the areas of the app. All but the sign-in area are loaded when somebody first
 * goes there.
 */
import { NgModule } from '@angular/core';
import { provideRouter, Routes, withComponentInputBinding, withHashLocation } from '@angular/router';
import { LoginModule } from './login/login.module';

/**
 * The empty path begins every address, so without `pathMatch: 'full'` the redirect would catch the
 * others, too.
 */
const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'login' },
  // Every start opens the sign-in page first, so it comes with the app.
  { path: 'login', loadChildren: () => LoginModule },
  { path: 'domain', loadChildren: () => import('./domain/domain.module').then(area => area.DomainModule) },
  { path: 'main', loadChildren: () => import('./main/main.module').then(area => area.MainModule) },
  { path: 'reset-password', loadChildren: () => import('./reset-password/reset-password.module').then(area => area.ResetPasswordModel) },
];

/**
 * Routes stand behind the `#`, so reloading a page asks the server for the same document whatever
 * the route.
 */
@NgModule({ providers: [provideRouter(routes, withHashLocation(), withComponentInputBinding())] })
export class AppRoutingModule {}
