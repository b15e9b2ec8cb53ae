/*
 * Reads the organizations of the current user. The reply is a plain list of records, not a record
 * with `items`, so `list` wraps the class directly.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { id, list, value } from '../kit/field';
import { record } from '../kit/record';

export class UserOrganizationResultDto extends record({ organizationId: id, organizationName: value }) {}

@Injectable({ providedIn: 'root' })
export class UserOrganizationServiceProxy extends PlatformClient {
  getCurrentUserOrganizations() {
    return this.get('UserOrganization/GetCurrentUserOrganizations', {}, list(UserOrganizationResultDto));
  }
}
