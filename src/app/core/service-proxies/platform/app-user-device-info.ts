import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { date, number, text, value } from '../kit/field';
import { record } from '../kit/record';

export class AppUserDeviceInfoDto extends record({ tenantId: number, tenantFullName: text, tenancyDomainName: text, userId: number, userName: text, emailOrPhone: text, lastLoginTime: date, appVersion: text, platform: text, manufacturer: text, version: text, netType: text, id: value }) {}

@Injectable({ providedIn: 'root' })
export class AppUserDeviceInfoServiceProxy extends PlatformClient {
  create(info: AppUserDeviceInfoDto) {
    return this.post('AppUserDeviceInfo/Create', info);
  }
}
