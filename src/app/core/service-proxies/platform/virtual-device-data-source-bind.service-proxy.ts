/*
 * Binds a data source to a virtual device and unbinds it. Both calls answer with the same small
 * record.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { number, text, value } from '../kit/field';
import { record } from '../kit/record';

export class BindDataSourceDto extends record({ virtualDeviceId: number, boxSerialNumber: value, boxPassword: value, dataSourceCode: text }) {}
/**
 * The text is the sole field, with no success flag beside it, so a refusal can arrive in a call
 * that completes.
 */
export class OperationResultDto extends record({ errorMessage: text }) {}
/**
 * Same as for binding, but without `boxPassword`.
 */
export class UnBindDataSourceDto extends record({ virtualDeviceId: number, boxSerialNumber: value, dataSourceCode: text }) {}

@Injectable({ providedIn: 'root' })
export class VirtualDeviceDataSourceBindServiceProxy extends PlatformClient {
  bindDataSourceAsync(input: BindDataSourceDto) {
    return this.post('VirtualDeviceDataSourceBind/BindDataSourceAsync', input, OperationResultDto);
  }

  unBindDataSourceAsync(input: UnBindDataSourceDto) {
    return this.post('VirtualDeviceDataSourceBind/UnBindDataSourceAsync', input, OperationResultDto);
  }
}
