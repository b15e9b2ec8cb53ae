/*
 * Holds the records for organizations and the people in them, with the numeric codes that classify
 * an organization. The tree is not nested here: a child names its parent by id, so whoever needs
 * the tree builds it from a flat list.
 */
import { code, json, list, text, value } from '../kit/field';
import { record } from '../kit/record';

export enum EnumOrganizationType {
  Company = 1,
  Department = 2,
}
/** What an organization is to the tenant. */
export enum EnumOrganizationRole {
  Customer = 1,
  Dealer = 2,
  Integrator = 3,
  Supplier = 4,
  Partner = 5,
  Competitor = 6,
  Other = 7,
}

/** Organizations form a tree; those at the top have null for a parent. */
export class OrganizationDto extends record({ id: text, displayName: text, type: code<EnumOrganizationType>(), enumOrganizationRole: code<EnumOrganizationRole>(), parentId: json<string | null>() }) {}
/**
 * `UserInfoDto` is declared further down, so it can only be named inside an arrow function here.
 */
export class OrganizationUserDto extends record({ organizationId: text, organizationName: text, parentId: json<string | null>(), users: list(() => UserInfoDto) }) {}
export class UserInfoDto extends record({ name: text, userId: text }) {}
export class GetOrganizationUserResult extends record({ organizationId: text, userId: text }) {}

export class CurrentUserInfoDto extends record({ name: text, fullName: text, email: text, phone: text, tenantId: value, userId: text, profilePicture: value, organizations: list(() => OrganizationDto) }) {}
/**
 * Carries the ids of the organizations, where `CurrentUserInfoDto` carries their whole records.
 */
export class UserDetailInfoDto extends record({ name: text, fullName: text, email: text, phone: text, tenantId: value, userId: text, organizationIds: list(text) }) {}
export class QueryUserDto extends record({ orgIds: list(text), userIds: list(text) }) {}
