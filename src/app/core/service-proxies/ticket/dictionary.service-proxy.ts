import { Injectable } from '@angular/core';
import { TicketClient } from '../kit/families';
import { list, value } from '../kit/field';
import { path } from '../kit/request';
import { DictionaryItemDto, SaveDictionaryItemDto } from './dictionary.records';

@Injectable({ providedIn: 'root' })
export class DictionaryServiceProxy extends TicketClient {
  itemPost(dictionaryId: string, body?: SaveDictionaryItemDto) {
    return this.post(path('dictionary/{dictionaryId}/item', { dictionaryId }), body);
  }

  items(dictionaryId?: string, key?: string) {
    return this.get('dictionary/items', { DictionaryId: dictionaryId, Key: key }, list(DictionaryItemDto));
  }

  itemPatch(id: string, body?: SaveDictionaryItemDto) {
    return this.patch(path('dictionary/item/{id}', { id }), body);
  }

  itemDelete(id: string) {
    return this.delete(path('dictionary/item/{id}', { id }));
  }

  /** The items of all these dictionaries, in one list. */
  batchGetItems(dictionaryIds?: string[]) {
    return this.get('dictionary/batchGetItems', { dictionaryIds }, list(DictionaryItemDto));
  }

  checkDictionaryUsage(dicId: string) {
    return this.post(path('dictionary/check-dictionary-usage/{dicId}', { dicId }), undefined, list(value));
  }
}
