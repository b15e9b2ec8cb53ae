import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { date } from '../kit/date';
import { Id, id, list, number, text } from '../kit/field';
import { record } from '../kit/record';

export class AppUserDeviceInfoDto extends record({ tenantId: number, tenantFullName: text, tenancyDomainName: text, userId: number, userName: text, emailOrPhone: text, lastLoginTime: date, appVersion: text, platform: text, manufacturer: text, version: text, netType: text, id }) {}
export class PagedResultDtoOfAppUserDeviceInfoDto extends record({ totalCount: number, items: list(() => AppUserDeviceInfoDto) }) {}

@Injectable({ providedIn: 'root' })
export class AppUserDeviceInfoServiceProxy extends PlatformClient {
  create(input: AppUserDeviceInfoDto) {
    return this.post('AppUserDeviceInfo/Create', input);
  }

  getAppUserInfoById(id?: Id) {
    return this.get('AppUserDeviceInfo/GetAppUserInfoById', { id }, AppUserDeviceInfoDto);
  }

  getAppUserDeviceInfoList(sorting?: string, maxResultCount?: number, skipCount?: number) {
    return this.get('AppUserDeviceInfo/GetAppUserDeviceInfoList', { Sorting: sorting, MaxResultCount: maxResultCount, SkipCount: skipCount }, PagedResultDtoOfAppUserDeviceInfoDto);
  }
}
