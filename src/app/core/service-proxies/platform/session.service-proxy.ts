/*
 * Fetches in one GET, without parameters, what describes the current login: user, tenant and
 * application as nested records, with a few settings beside them. The call goes through
 * `PlatformClient`, and the class handed to `get` says how the reply is read.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { boolean, id, number, one, text, value } from '../kit/field';
import { record } from '../kit/record';

export class UserLoginInfoDto extends record({ name: value, surname: value, userName: text, emailAddress: text, profilePictureId: id, isLocationEnabled: boolean, phoneNumber: value, id: number }) {}
export class TenantLoginInfoDto extends record({ tenancyName: text, name: text, appLogoId: id, id: number }) {}
// As text: read as a date, the first page would load all that dates need, for a value that nobody reads.
export class ApplicationInfoDto extends record({ version: value, releaseDate: text }) {}
/**
 * Nested records are given as functions, so a class is looked up when its function is called, not
 * while this line runs.
 */
export class GetCurrentLoginInformationsDto extends record({ user: one(() => UserLoginInfoDto), tenant: one(() => TenantLoginInfoDto), application: one(() => ApplicationInfoDto), ostrelAlias: text, isSupportAdvancedCommunication: boolean, loginPageDisplayName: text }) {}

@Injectable({ providedIn: 'root' })
export class SessionServiceProxy extends PlatformClient {
  getCurrentLoginInformations() {
    return this.get('Session/GetCurrentLoginInformations', {}, GetCurrentLoginInformationsDto);
  }
}
