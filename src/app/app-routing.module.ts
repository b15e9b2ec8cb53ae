import { inject, NgModule } from '@angular/core';
import { RouterModule, Routes } from '@angular/router';
import { LocalStorageUtilsService } from '../abp/storage/local-storage-utils.service';
import { StorageKeys } from '../abp/storage/storage-keys';
import { AppConsts } from './share/app-consts';

const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'login' },
  { path: 'login', loadChildren: () => import('./login/login.module').then(area => area.LoginModule) },
  { path: 'domain', loadChildren: () => import('./domain/domain.module').then(area => area.DomainModule) },
  { path: 'main', loadChildren: () => import('./main/main.module').then(area => area.MainModule) },
  { path: 'reset-password', loadChildren: () => import('./reset-password/reset-password.module').then(area => area.ResetPasswordModel) },
];

@NgModule({ imports: [RouterModule.forRoot(routes, { useHash: true, bindToComponentInputs: true })] })
export class AppRoutingModule {
  constructor() {
    // The sign-in page is made before the start has looked around, and its API clients keep the address they find.
    const storage = inject(LocalStorageUtilsService);
    AppConsts.remoteServiceBaseUrl ||= storage.getCookieValue(StorageKeys.serviceUrl) ?? '';
    AppConsts.remoteWorkServiceUrl ||= storage.getCookieValue(StorageKeys.workServiceUrl) ?? '';
  }
}
