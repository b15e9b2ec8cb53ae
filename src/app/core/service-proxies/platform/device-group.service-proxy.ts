import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { date } from '../kit/date';
import { code, Id, id, list, text, value } from '../kit/field';
import { record } from '../kit/record';

export class CreateDeviceGroupFromAppDto extends record({ parentId: id, displayName: text, groupComment: text, type: code<CreateDeviceGroupFromAppDtoType>() }) {}
export class DeviceGroupForAppDto extends record({ parentId: id, code: value, displayName: text, type: code<DeviceGroupForAppDtoType>(), groupComment: text, lastModificationTime: date, lastModifierUserId: id, creationTime: date, creatorUserId: id, id }) {}
export class UpdateDeviceGroupFromAppDto extends record({ parentId: id, id, displayName: text, groupComment: text, type: code<UpdateDeviceGroupFromAppDtoType>() }) {}
export class GetDeviceGroupFromAppResultDto extends record({ id, parentId: id, displayName: text, groupComment: text, creatorUserId: id }) {}

@Injectable({ providedIn: 'root' })
export class DeviceGroupServiceProxy extends PlatformClient {
  createDeviceGroupFromApp(input: CreateDeviceGroupFromAppDto) {
    return this.post('DeviceGroup/CreateDeviceGroupFromApp', input, DeviceGroupForAppDto);
  }

  updateDeviceGroupFromApp(input: UpdateDeviceGroupFromAppDto, originalChanged?: boolean) {
    return this.put('DeviceGroup/UpdateDeviceGroupFromApp', input, DeviceGroupForAppDto, { originalChanged });
  }

  deleteDeviceGroupFromApp(id?: Id) {
    return this.delete('DeviceGroup/DeleteDeviceGroupFromApp', { Id: id });
  }

  getDeviceGroupsV2(parentId?: Id, orderBy?: string) {
    return this.get('DeviceGroup/GetDeviceGroupsV2', { ParentId: parentId, OrderBy: orderBy }, list(GetDeviceGroupFromAppResultDto));
  }

  getDeviceGroupByGroupId(groupId?: Id) {
    return this.get('DeviceGroup/GetDeviceGroupByGroupId', { groupId }, GetDeviceGroupFromAppResultDto);
  }
}

export enum CreateDeviceGroupFromAppDtoType {
  _1 = 1,
  _2 = 2,
}

export enum DeviceGroupForAppDtoType {
  _1 = 1,
  _2 = 2,
}

export enum UpdateDeviceGroupFromAppDtoType {
  _1 = 1,
  _2 = 2,
}
