import { Injector } from '@angular/core';
import { DefaultLocalization, LOCALIZATION } from '../localization';
import { DataTypeService } from '../utils/data-type/data-type.service';
import { HalvaneDataTypeService } from '../utils/data-type/halvane-data-type.service';
import { OstrelDataTypeService } from '../utils/data-type/ostrel-data-type.service';
import { FractionDigitService } from '../utils/fraction-digit.service';
import { NumericalOperationService } from '../utils/numerical-operation.service';

/** Gives the services that read and write numbers. */
export const injector = Injector.create({
  providers: [
    { provide: LOCALIZATION, useValue: DefaultLocalization },
    OstrelDataTypeService,
    HalvaneDataTypeService,
    DataTypeService,
    FractionDigitService,
    NumericalOperationService,
  ],
});
