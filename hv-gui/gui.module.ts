import { inject, NgModule } from '@angular/core';
import { GuiComponent } from './gui/gui.component';
import { DefaultLocalization, LOCALIZATION } from './localization';
import { ConsoleLoggerService, LOGGER_SERVICE_TOKEN } from './logger';
import { ModalService } from './modal/modal.service';
import { GlobalSettings } from './settings/settings';
import { AccessPermissionService } from './utils/access-permission.service';
import { DataTypeService } from './utils/data-type/data-type.service';
import { HalvaneDataTypeService } from './utils/data-type/halvane-data-type.service';
import { OstrelDataTypeService } from './utils/data-type/ostrel-data-type.service';
import { FractionDigitService } from './utils/fraction-digit.service';
import { NumericalOperationService } from './utils/numerical-operation.service';
import { ViewService } from './view/view.service';

const fromHost = { skipSelf: true, optional: true } as const;

/** Brings `<hv-gui>` and its services. A module that imports it may bind texts and a logger of its own. */
@NgModule({
  imports: [GuiComponent],
  exports: [GuiComponent],
  providers: [
    AccessPermissionService,
    DataTypeService,
    FractionDigitService,
    GlobalSettings,
    HalvaneDataTypeService,
    ModalService,
    NumericalOperationService,
    OstrelDataTypeService,
    ViewService,
    // A component that imports this module gets an injector of its own, in which these would hide what the app has bound.
    { provide: LOCALIZATION, useFactory: () => inject(LOCALIZATION, fromHost) ?? DefaultLocalization },
    { provide: LOGGER_SERVICE_TOKEN, useFactory: () => inject(LOGGER_SERVICE_TOKEN, fromHost) ?? new ConsoleLoggerService() },
  ],
})
export class GuiModule {}
