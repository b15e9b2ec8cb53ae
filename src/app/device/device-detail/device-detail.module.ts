import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { GuiModule, LOCALIZATION } from '@marlune/hv-gui';
import { DeviceDetailPage } from './device-detail.page';
import { GuiLocalization } from './device-monitor/context/gui-localization';

/** The screen engine comes with the first device that is opened, not with the list. */
@NgModule({
  imports: [GuiModule, RouterModule.forChild([{ path: '', component: DeviceDetailPage }])],
  providers: [{ provide: LOCALIZATION, useClass: GuiLocalization }],
})
export class DeviceDetailModule {}
