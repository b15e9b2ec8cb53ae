/*
 * Fetches the released configuration for one id, with its version, its permissions and whether it
 * is of the mobile type. New code should use the service named in the deprecation note below.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { boolean, Id, id, list, value } from '../kit/field';
import { record } from '../kit/record';

export class ReleasedConfigureInfoDto extends record({ version: value, releasedConfigureId: id, isMobileType: boolean, configurePermissions: list(value) }) {}

/** @deprecated `VirtualDeviceConfigureServiceProxy` took its place. */
@Injectable({ providedIn: 'root' })
export class ReleasedConfigureServiceProxy extends PlatformClient {
  getReleasedConfigure(id?: Id) {
    return this.get('ReleasedConfigure/GetReleasedConfigure', { Id: id }, ReleasedConfigureInfoDto);
  }
}
