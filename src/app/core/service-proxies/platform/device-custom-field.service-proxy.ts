import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { code, Id, list, text, value } from '../kit/field';
import { record } from '../kit/record';

/** A date's content is in milliseconds since 1970. */
export class CustomFieldDetailForShowDto extends record({ deviceFieldType: code<CustomFieldDetailForShowDtoDeviceFieldType>(), fieldName: text, content: value }) {}
export class ListResultDtoOfCustomFieldDetailForShowDto extends record({ items: list(() => CustomFieldDetailForShowDto) }) {}

@Injectable({ providedIn: 'root' })
export class DeviceCustomFieldServiceProxy extends PlatformClient {
  getFieldDetailForShow(deviceId?: Id) {
    return this.get('DeviceCustomField/GetFieldDetailForShow', { deviceId }, ListResultDtoOfCustomFieldDetailForShowDto);
  }
}

/** 0 one line of text, 1 several lines, 2 number, 3 date. */
export enum CustomFieldDetailForShowDtoDeviceFieldType {
  _0 = 0,
  _1 = 1,
  _2 = 2,
  _3 = 3,
}
