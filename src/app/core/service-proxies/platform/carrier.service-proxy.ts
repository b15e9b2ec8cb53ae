import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { date } from '../kit/date';
import { code, Id, id, list, map, number, one, text, value } from '../kit/field';
import { record } from '../kit/record';

export class CarrierGetSharedDeviceGroupDto extends record({ id, parentId: id, displayName: value, groupComment: value, creatorUserId: id, masterAccountId: id }) {}
export class SpaceGroupArg extends record({ deviceId: id, spaceId: id, space: value, groupId: id, group: value }) {}
export class CarrierDeviceActivationDto extends record({ deviceId: id, deviceName: value, modulesNumber: value, boxSerialNumber: value, devicePattern: value, serialNumber: value, userType: code<CarrierDeviceActivationDtoUserType>(), userName: value }) {}
export class CarrierDeviceActivationListDto extends record({ userName: value, userType: code<CarrierDeviceActivationListDtoUserType>(), deviceName: value, devicePattern: value, serialNumber: value, boxSerialNumber: value, modulesNumber: value, creationTime: date, deviceId: id }) {}
export class UploadTempFileResultDto extends record({ fileId: id, message: value, path: value }) {}
export class CarrierRequestAttachmentDto extends record({ id, fileName: value, fileId: id, fileUrl: value, thumbId: id, thumbUrl: value }) {}
export class CreateCarrierDevicePermissionRequestDto extends record({ applicantUserName: value, requestDeviceIds: list(id), attachments: list(() => CarrierRequestAttachmentDto), applicantRemark: value }) {}
export class CarrierDevicePermissionRequestListDto extends record({ state: code<CarrierDevicePermissionRequestListDtoState>(), creationTime: date, applicantUserName: value, id }) {}
export class PagedResultDtoOfCarrierDevicePermissionRequestListDto extends record({ totalCount: number, items: list(() => CarrierDevicePermissionRequestListDto) }) {}
export class GetCarrierDevicePermissionRequestDto extends record({ applicantUserName: value, applicantPhoneNumber: value, attachments: list(() => CarrierRequestAttachmentDto), applicantRemark: value, reviewRemark: value }) {}
export class GetRequestDeviceResultDto extends record({ id, name: value, serialNumber: value, devicePattern: value, isDeleted: value }) {}
export class CarrierAssignDevicePermissionDto extends record({ deviceId: id, permissionCategory: code<CarrierAssignDevicePermissionDtoPermissionCategory>() }) {}
export class CreateCarrierDeviceUsePermissionRequestDto extends record({ applicantUserName: value, applicantRemark: value, deviceId: id }) {}
export class CarrierDeviceUsePermissionRequestListDto extends record({ state: code<CarrierDeviceUsePermissionRequestListDtoState>(), creationTime: date, applicantUserName: value, deviceId: id, deviceName: value, deviceSerialNumber: value, devicePattern: value, deviceIsDeleted: value, id }) {}
export class PagedResultDtoOfCarrierDeviceUsePermissionRequestListDto extends record({ totalCount: number, items: list(() => CarrierDeviceUsePermissionRequestListDto) }) {}
export class CarrierDeviceUsePermissionRequestDto extends record({ deviceId: id, applicantUserName: value, applicantRemark: value, deviceName: value, devicePattern: value, serialNumber: value, space: value, group: value, phoneNumber: value }) {}
export class ProcessDeviceUsePermissionRequestDto extends record({ state: code<ProcessDeviceUsePermissionRequestDtoState>(), id }) {}
export class TransferDeviceMasterAccountDto extends record({ transferor: value, deviceId: id }) {}
export class CarrierUserTypeDto extends record({ userType: code<CarrierUserTypeDtoUserType>() }) {}
export class CarrierAccountDto extends record({ userId: id, name: value, phoneNumber: value }) {}
export class CarrierDeviceMasterAccountDto extends record({ deviceId: id, masterAccount: one(() => CarrierAccountDto), subAccounts: list(() => CarrierAccountDto), currentUserId: id }) {}
export class CarrierSearchUserDto extends record({ userId: id, userType: code<CarrierSearchUserDtoUserType>() }) {}
export class IFormFile extends record({ contentType: text, contentDisposition: text, headers: map(), length: number, name: text, fileName: text }) {}

@Injectable({ providedIn: 'root' })
export class CarrierServiceProxy extends PlatformClient {
  getSharedDeviceGroups() {
    return this.get('Carrier/GetSharedDeviceGroups', {}, list(CarrierGetSharedDeviceGroupDto));
  }

  getDeviceSpaceGroup(deviceId?: Id) {
    return this.get('Carrier/GetDeviceSpaceGroup', { deviceId }, SpaceGroupArg);
  }

  recordDeviceActiviation(input: CarrierDeviceActivationDto) {
    return this.post('Carrier/RecordDeviceActiviation', input);
  }

  getDeviceActiviations(devicePattern?: string, serialNumber?: string, deviceIds?: Id[], userType?: UserType) {
    return this.get('Carrier/GetDeviceActiviations', { DevicePattern: devicePattern, SerialNumber: serialNumber, DeviceIds: deviceIds, UserType: userType }, list(CarrierDeviceActivationListDto));
  }

  uploadTempFile(file?: IFormFile) {
    return this.post('Carrier/UploadTempFile', undefined, UploadTempFileResultDto, { File: file?.fileName });
  }

  createDevicePermissionRequest(input: CreateCarrierDevicePermissionRequestDto) {
    return this.post('Carrier/CreateDevicePermissionRequest', input);
  }

  getDevicePermissionRequestList(sorting?: string, maxResultCount?: number, skipCount?: number) {
    return this.get('Carrier/GetDevicePermissionRequestList', { Sorting: sorting, MaxResultCount: maxResultCount, SkipCount: skipCount }, PagedResultDtoOfCarrierDevicePermissionRequestListDto);
  }

  getDevicePermissionRequest(requestId?: Id) {
    return this.get('Carrier/GetDevicePermissionRequest', { requestId }, GetCarrierDevicePermissionRequestDto);
  }

  getRequestDevices(requestId?: Id) {
    return this.get('Carrier/GetRequestDevices', { requestId }, list(GetRequestDeviceResultDto));
  }

  assignDevicePermission(input: CarrierAssignDevicePermissionDto) {
    return this.post('Carrier/AssignDevicePermission', input);
  }

  createDeviceUsePermissionRequest(input: CreateCarrierDeviceUsePermissionRequestDto) {
    return this.post('Carrier/CreateDeviceUsePermissionRequest', input);
  }

  getDeviceUsePermissionRequestList(type?: Type, sorting?: string, maxResultCount?: number, skipCount?: number) {
    return this.get('Carrier/GetDeviceUsePermissionRequestList', { Type: type, Sorting: sorting, MaxResultCount: maxResultCount, SkipCount: skipCount }, PagedResultDtoOfCarrierDeviceUsePermissionRequestListDto);
  }

  getDeviceUsePermissionRequest(id?: Id) {
    return this.get('Carrier/GetDeviceUsePermissionRequest', { id }, CarrierDeviceUsePermissionRequestDto);
  }

  processDeviceUsePermissionRequest(input: ProcessDeviceUsePermissionRequestDto) {
    return this.post('Carrier/ProcessDeviceUsePermissionRequest', input);
  }

  transferDeviceMasterAccount(input: TransferDeviceMasterAccountDto) {
    return this.post('Carrier/TransferDeviceMasterAccount', input);
  }

  deleteDeviceSubAccount(deviceId?: Id, subAccountUserId?: Id) {
    return this.delete('Carrier/DeleteDeviceSubAccount', { DeviceId: deviceId, SubAccountUserId: subAccountUserId });
  }

  setCarrierUserType(input: CarrierUserTypeDto) {
    return this.post('Carrier/SetCarrierUserType', input);
  }

  getCarrierUserType() {
    return this.get('Carrier/GetCarrierUserType', {}, CarrierUserTypeDto);
  }

  setCurrentUserAsDeviceMasterAccount(deviceId?: Id) {
    return this.post('Carrier/SetCurrentUserAsDeviceMasterAccount', undefined, undefined, { deviceId });
  }

  getDeviceMasterAccount(deviceId?: Id) {
    return this.get('Carrier/GetDeviceMasterAccount', { deviceId }, CarrierDeviceMasterAccountDto);
  }

  searchUser(userNameOrPhoneNumber?: string) {
    return this.post('Carrier/SearchUser', undefined, CarrierSearchUserDto, { userNameOrPhoneNumber });
  }

  checkUserHasPermission(permission?: string) {
    return this.post('Carrier/CheckUserHasPermission', undefined, value, { permission });
  }
}

export enum UserType {
  _0 = 0,
  _1 = 1,
}

export enum Type {
  _0 = 0,
  _1 = 1,
  _2 = 2,
}

export enum CarrierDeviceActivationDtoUserType {
  _0 = 0,
  _1 = 1,
}

export enum CarrierDeviceActivationListDtoUserType {
  _0 = 0,
  _1 = 1,
}

export enum CarrierDevicePermissionRequestListDtoState {
  _0 = 0,
  _1 = 1,
  _2 = 2,
}

export enum CarrierAssignDevicePermissionDtoPermissionCategory {
  _0 = 0,
  _1 = 1,
}

export enum CarrierDeviceUsePermissionRequestListDtoState {
  _0 = 0,
  _1 = 1,
  _2 = 2,
}

export enum ProcessDeviceUsePermissionRequestDtoState {
  _0 = 0,
  _1 = 1,
  _2 = 2,
}

export enum CarrierUserTypeDtoUserType {
  _0 = 0,
  _1 = 1,
}

export enum CarrierSearchUserDtoUserType {
  _0 = 0,
  _1 = 1,
}
