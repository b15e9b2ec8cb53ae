import { date } from '../kit/date';
import { boolean, list, map, number, one, text, value } from '../kit/field';
import { record } from '../kit/record';

export class ListResultDto extends record({ items: list(() => IdentityRoleDto) }) {}
export class IdentityRoleDto extends record({ extraProperties: map(), id: text, name: text, isDefault: boolean, isStatic: boolean, isPublic: boolean, concurrencyStamp: text }) {}
export class IdentityRoleCreateDto extends record({ extraProperties: map(), name: text, isDefault: boolean, isPublic: boolean }) {}
export class IdentityRoleUpdateDto extends record({ extraProperties: map(), name: text, isDefault: boolean, isPublic: boolean, concurrencyStamp: text }) {}

export class IdentityUserDto extends record({
  extraProperties: map(),
  id: text,
  creationTime: date,
  creatorId: text,
  lastModificationTime: date,
  lastModifierId: text,
  isDeleted: boolean,
  deleterId: text,
  deletionTime: date,
  tenantId: value,
  userName: text,
  name: text,
  surname: text,
  email: text,
  emailConfirmed: boolean,
  phoneNumber: text,
  phoneNumberConfirmed: boolean,
  isActive: boolean,
  lockoutEnabled: boolean,
  lockoutEnd: date,
  concurrencyStamp: text,
  entityVersion: number,
}) {}
export class IdentityUserCreateDto extends record({ extraProperties: map(), userName: text, name: text, surname: text, email: text, phoneNumber: text, isActive: boolean, lockoutEnabled: boolean, roleNames: list(text), password: text }) {}
export class IdentityUserUpdateDto extends record({ extraProperties: map(), userName: text, name: text, surname: text, email: text, phoneNumber: text, isActive: boolean, lockoutEnabled: boolean, roleNames: list(text), password: text, concurrencyStamp: text }) {}
export class UserData extends record({ id: text, tenantId: value, userName: text, name: text, surname: text, isActive: boolean, email: text, emailConfirmed: boolean, phoneNumber: text, phoneNumberConfirmed: boolean }) {}

/** Replaces a user's roles, so without any it takes them all away. */
export class IdentityUserUpdateRolesDto extends record({ roleNames: list(text) }) {
  constructor(data: Partial<IdentityUserUpdateRolesDto> = { roleNames: [] }) {
    super(data);
  }
}

export class TenantDto extends record({ extraProperties: map(), id: text, name: text, concurrencyStamp: text }) {}
export class TenantCreateDto extends record({ extraProperties: map(), name: text, adminEmailAddress: text, adminPassword: text }) {}
export class TenantUpdateDto extends record({ extraProperties: map(), name: text, concurrencyStamp: text }) {}

export class IStringValueType extends record({ name: text, properties: map(), validator: one(() => IValueValidator) }) {}
export class IValueValidator extends record({ name: text, properties: map() }) {}
