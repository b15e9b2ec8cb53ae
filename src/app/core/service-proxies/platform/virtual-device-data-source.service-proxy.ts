/*
 * Lists the data sources of a virtual device by name and code, and checks them against the current
 * account. The list takes a bare id as a parameter, while the check posts it inside the shared
 * `VirtualDeviceIdDto`.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { Id, list, text, value } from '../kit/field';
import { record } from '../kit/record';
import { VirtualDeviceIdDto } from './virtual-device.records';

export class VirtualDeviceDataSourceDto extends record({ name: text, code: text }) {}
export class IListResultOfVirtualDeviceDataSourceDto extends record({ items: list(() => VirtualDeviceDataSourceDto) }) {}

/** The ids asked for are those of virtual devices. */
@Injectable({ providedIn: 'root' })
export class VirtualDeviceDataSourceServiceProxy extends PlatformClient {
  getVirtualDeviceDataSources(id?: Id) {
    return this.get('VirtualDeviceDataSource/GetVirtualDeviceDataSources', { Id: id }, IListResultOfVirtualDeviceDataSourceDto);
  }

  checkDataSourcesUnderCurrentAccount(input: VirtualDeviceIdDto) {
    // The reply is read with the kind `value`, not `boolean`, although the name suggests a yes or
    // no.
    return this.post('VirtualDeviceDataSource/CheckDataSourcesUnderCurrentAccount', input, value);
  }
}
