import { Injectable } from '@angular/core';
import { TicketClient } from '../kit/families';
import { code, json, list, map, text } from '../kit/field';
import { record } from '../kit/record';
import { EnumOrganizationRole, EnumOrganizationType } from './organization.records';

export class GetOrganizationResult extends record({ id: text, displayName: text, type: code<EnumOrganizationType>(), enumOrganizationRole: code<EnumOrganizationRole>(), parentId: json<string | null>() }) {}
export class GetPermissionsResult extends record({ allPermissions: map(), grantedPermissions: map() }) {}
export class GetFeaturesResult extends record({ allFeatures: map(() => StringValue) }) {}
export class StringValue extends record({ value: text }) {}

@Injectable({ providedIn: 'root' })
export class CurrentUserServiceProxy extends TicketClient {
  organization() {
    return this.get('currentUser/organization', {}, list(GetOrganizationResult));
  }

  permissions() {
    return this.get('currentUser/permissions', {}, GetPermissionsResult);
  }

  features() {
    return this.get('currentUser/features', {}, GetFeaturesResult);
  }
}
