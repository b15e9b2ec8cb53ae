import { importProvidersFrom } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { GuiModule } from '../public_api';
import { ScreensPage } from './screens.page';
import { provideTexts } from './texts';

bootstrapApplication(ScreensPage, { providers: [importProvidersFrom(GuiModule), provideTexts()] }).catch(error => console.error(error));
