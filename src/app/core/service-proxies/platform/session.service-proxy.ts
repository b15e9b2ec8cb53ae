import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { boolean, date, id, number, one, text, value } from '../kit/field';
import { record } from '../kit/record';

export class UserLoginInfoDto extends record({ name: value, surname: value, userName: text, emailAddress: text, profilePictureId: id, isLocationEnabled: boolean, phoneNumber: value, id: number }) {}
export class TenantLoginInfoDto extends record({ tenancyName: text, name: text, appLogoId: id, id: number }) {}
export class ApplicationInfoDto extends record({ version: value, releaseDate: date }) {}
export class GetCurrentLoginInformationsDto extends record({ user: one(() => UserLoginInfoDto), tenant: one(() => TenantLoginInfoDto), application: one(() => ApplicationInfoDto), ostrelAlias: text, isSupportAdvancedCommunication: boolean, loginPageDisplayName: text }) {}

@Injectable({ providedIn: 'root' })
export class SessionServiceProxy extends PlatformClient {
  getCurrentLoginInformations() {
    return this.get('Session/GetCurrentLoginInformations', {}, GetCurrentLoginInformationsDto);
  }
}
