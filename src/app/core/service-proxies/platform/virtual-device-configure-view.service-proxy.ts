import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { Id, number, text } from '../kit/field';
import { record } from '../kit/record';

/** `releasedConfigure` is the markup of the view. */
export class ReleasedMobileConfigureViewDto extends record({ viewIndex: number, releasedConfigure: text }) {}

/** The ids asked for are those of virtual devices. */
@Injectable({ providedIn: 'root' })
export class VirtualDeviceConfigureViewServiceProxy extends PlatformClient {
  getReleasedConfigureMainView(id?: Id) {
    return this.get('VirtualDeviceConfigureView/GetReleasedConfigureMainView', { Id: id }, ReleasedMobileConfigureViewDto);
  }

  getReleasedConfigureView(virtualDeviceId?: Id, viewIndex?: number) {
    return this.get('VirtualDeviceConfigureView/GetReleasedConfigureView', { VirtualDeviceId: virtualDeviceId, ViewIndex: viewIndex }, ReleasedMobileConfigureViewDto);
  }

  /** A view by its id or by its code. */
  getReleasedConfigureViewByConfigureId(virtualDeviceId?: Id, configureViewId?: Id, configureViewCode?: string) {
    return this.get('VirtualDeviceConfigureView/GetReleasedConfigureViewByConfigureId', { VirtualDeviceId: virtualDeviceId, ConfigureViewId: configureViewId, ConfigureViewCode: configureViewCode }, ReleasedMobileConfigureViewDto);
  }
}
