import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { id, list, text, value } from '../kit/field';
import { record } from '../kit/record';

export class DictionaryCode extends record({ faultTypeCode: text, serviceRequestTypeCode: value }) {}
export class DictionaryItemDto extends record({ name: text, dataDictionaryId: id, shorthand: value, order: value, value, isEnabled: value, id }) {}
export class ListResultDtoOfDictionaryItemDto extends record({ items: list(() => DictionaryItemDto) }) {}

@Injectable({ providedIn: 'root' })
export class DataDictionaryServiceProxy extends PlatformClient {
  getDataDictionaryItemByCode(code?: string) {
    return this.get('DataDictionary/GetDataDictionaryItemByCode', { code }, ListResultDtoOfDictionaryItemDto);
  }

  getDictionaryCodeObject() {
    return this.get('DataDictionary/GetDictionaryCodeObject', {}, DictionaryCode);
  }
}
