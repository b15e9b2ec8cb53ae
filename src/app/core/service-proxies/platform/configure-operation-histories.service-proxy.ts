import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { date } from '../kit/date';
import { id, text, value } from '../kit/field';
import { record } from '../kit/record';

export class CreateConfigureOperationHistoryDto extends record({ deviceId: id, dataSourceCode: text, variableName: value, variableGroup: value, variableOriginValue: value, variableNewValue: value, operationDescription: value, creationTime: date, creatorUserId: id, id }) {}

/** @deprecated `VirtualDeviceOperationHistoriesServiceProxy` took its place. */
@Injectable({ providedIn: 'root' })
export class ConfigureOperationHistoriesServiceProxy extends PlatformClient {
  create(input: CreateConfigureOperationHistoryDto) {
    return this.post('ConfigureOperationHistories/Create', input);
  }
}
