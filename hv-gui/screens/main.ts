import { importProvidersFrom } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { GuiModule, VIDEO_PLAYER } from '../public_api';
import { ScreensPage } from './screens.page';
import { playClock } from './stand-in-player';
import { provideTexts } from './texts';

bootstrapApplication(ScreensPage, {
  providers: [importProvidersFrom(GuiModule), provideTexts(), { provide: VIDEO_PLAYER, useValue: playClock }],
}).catch(error => console.error(error));
