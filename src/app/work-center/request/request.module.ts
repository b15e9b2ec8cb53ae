/*
 * Ties the request pages to their paths and gives them one RequestService to share. The other
 * pages navigate by these paths as literal text, so renaming one here means changing those calls
 * too.
 */
import { NgModule } from '@angular/core';
import { RouterModule, Routes } from '@angular/router';
import { CoreModule } from '../../core/core.module';
import { AddRequestPage } from './add-request-page/add-request.page';
import { RequestDetailPage } from './request-detail-page/request-detail.page';
import { RequestDeviceChoosePage } from './request-device-choose-page/request-device-choose.page';
import { RequestDeviceListPage } from './request-device-list-page/request-device-list.page';
import { RequestPage } from './request.page';
import { RequestService } from './share/request.service';

const routes: Routes = [
  { path: '', component: RequestPage },
  { path: 'add-request', component: AddRequestPage },
  { path: 'request-detail', component: RequestDetailPage },
  { path: 'request-device-list', component: RequestDeviceListPage },
  { path: 'request-choose-device', component: RequestDeviceChoosePage },
];

@NgModule({ imports: [CoreModule, RouterModule.forChild(routes)], providers: [RequestService] })
export class RequestPageModule {}
