import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { Id, list, text } from '../kit/field';
import { record } from '../kit/record';

export class DeviceDataSourceDto extends record({ name: text, code: text }) {}
export class IListResultOfDeviceDataSourceDto extends record({ items: list(() => DeviceDataSourceDto) }) {}

/** @deprecated `VirtualDeviceDataSourceServiceProxy` took its place. */
@Injectable({ providedIn: 'root' })
export class DeviceDataSourceServiceProxy extends PlatformClient {
  getDeviceDataSources(id?: Id) {
    return this.get('DeviceDataSource/GetDeviceDataSources', { Id: id }, IListResultOfDeviceDataSourceDto);
  }
}
