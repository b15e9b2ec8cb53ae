/*
 * Lists released data sources, either for a virtual device or for a device model. Both calls give
 * the same wrapped list of codes and display names.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { Id, list, text } from '../kit/field';
import { record } from '../kit/record';

export class ReleasedDataSourceDto extends record({ code: text, displayName: text }) {}
export class ListResultDtoOfReleasedDataSourceDto extends record({ items: list(() => ReleasedDataSourceDto) }) {}

@Injectable({ providedIn: 'root' })
export class ReleasedDataSourceServiceProxy extends PlatformClient {
  /**
   * Sends `VirtualDeviceId`, the other method plain `Id`. Both parameters have the type `Id`, so
   * the compiler won't notice if the two are mixed up.
   */
  getVirtualDeviceRelatedReleasedDataSources(virtualDeviceId?: Id) {
    return this.get('ReleasedDataSource/GetVirtualDeviceRelatedReleasedDataSources', { VirtualDeviceId: virtualDeviceId }, ListResultDtoOfReleasedDataSourceDto);
  }

  getDeviceModelReleasedDataSources(id?: Id) {
    return this.get('ReleasedDataSource/GetDeviceModelReleasedDataSources', { Id: id }, ListResultDtoOfReleasedDataSourceDto);
  }
}
