import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { GuiModule, loadVideoPlayer, LOCALIZATION, VIDEO_PLAYER } from '@marlune/hv-gui';
import { environment } from '../../../environments/environment';
import { DeviceDetailPage } from './device-detail.page';
import { GuiLocalization } from './device-monitor/context/gui-localization';

/** The screen engine comes with the first device that is opened, not with the list. */
@NgModule({
  imports: [GuiModule, RouterModule.forChild([{ path: '', component: DeviceDetailPage }])],
  providers: [
    { provide: LOCALIZATION, useClass: GuiLocalization },
    environment.videoPlayerUrl ? { provide: VIDEO_PLAYER, useValue: loadVideoPlayer(environment.videoPlayerUrl) } : [],
  ],
})
export class DeviceDetailModule {}
