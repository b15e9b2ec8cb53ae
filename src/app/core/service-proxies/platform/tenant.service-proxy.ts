/*
 * Posts a name and gets back whether it is valid for a tenant or the host, as a bare boolean
 * without a record around it.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { boolean, text } from '../kit/field';
import { record } from '../kit/record';

export class TenantOrHostNameInput extends record({ name: text }) {}

@Injectable({ providedIn: 'root' })
export class TenantServiceProxy extends PlatformClient {
  isTenantOrHostNameValid(input: TenantOrHostNameInput) {
    return this.post('Tenant/IsTenantOrHostNameValid', input, boolean);
  }
}
