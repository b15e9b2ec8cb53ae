/*
 * Records that a variable of a virtual device was changed, with its old and new value. The service
 * can add entries but has no method to read them.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { date } from '../kit/date';
import { id, text, value } from '../kit/field';
import { record } from '../kit/record';

/**
 * Time and user are fields of the request, so a caller can fill them.
 */
export class CreateVirtualDeviceOperationHistoryDto extends record({ virtualDeviceId: id, dataSourceCode: text, variableName: text, variableGroup: value, variableOriginValue: value, variableNewValue: value, operationDescription: text, creationTime: date, creatorUserId: id, id }) {}

@Injectable({ providedIn: 'root' })
export class VirtualDeviceOperationHistoriesServiceProxy extends PlatformClient {
  create(input: CreateVirtualDeviceOperationHistoryDto) {
    return this.post('VirtualDeviceOperationHistories/Create', input);
  }
}
