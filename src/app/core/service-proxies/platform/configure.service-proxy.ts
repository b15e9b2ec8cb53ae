import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { Id, value } from '../kit/field';
import { record } from '../kit/record';

export class ReleasedConfigureDto extends record({ viewIndex: value, releasedConfigure: value }) {}
export class ReleasedConfigureViewDto extends record({ releasedConfigureView: value, viewIndex: value }) {}

/** @deprecated The screens of virtual devices took their place. */
@Injectable({ providedIn: 'root' })
export class ConfigureServiceProxy extends PlatformClient {
  getReleasedConfigure(id?: Id) {
    return this.get('Configure/GetReleasedConfigure', { Id: id }, ReleasedConfigureDto);
  }

  getDeviceReleasedConfigure(id?: Id) {
    return this.get('Configure/GetDeviceReleasedConfigure', { Id: id }, ReleasedConfigureDto);
  }

  getDeviceReleasedConfigureView(viewId?: Id, id?: Id) {
    return this.get('Configure/GetDeviceReleasedConfigureView', { ViewId: viewId, Id: id }, ReleasedConfigureViewDto);
  }

  getReleasedViewConfigure(viewIndex?: number, id?: Id) {
    return this.get('Configure/GetReleasedViewConfigure', { ViewIndex: viewIndex, Id: id }, ReleasedConfigureDto);
  }
}
