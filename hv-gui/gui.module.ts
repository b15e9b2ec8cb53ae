import { inject, NgModule } from '@angular/core';
import { GuiComponent } from './gui/gui.component';
import { DefaultLocalization, LOCALIZATION } from './localization';
import { ConsoleLoggerService, LOGGER_SERVICE_TOKEN } from './logger';
import { GlobalSettings } from './settings/settings';
import { ViewService } from './view/view.service';

const fromHost = { skipSelf: true, optional: true } as const;

/** Brings `<hv-gui>` and what all of them share. A module that imports it may bind texts and a logger of its own. */
@NgModule({
  imports: [GuiComponent],
  exports: [GuiComponent],
  providers: [
    GlobalSettings,
    ViewService,
    // A component that imports this module gets an injector of its own, in which these would hide what the app has bound.
    { provide: LOCALIZATION, useFactory: () => inject(LOCALIZATION, fromHost) ?? DefaultLocalization },
    { provide: LOGGER_SERVICE_TOKEN, useFactory: () => inject(LOGGER_SERVICE_TOKEN, fromHost) ?? new ConsoleLoggerService() },
  ],
})
export class GuiModule {}
