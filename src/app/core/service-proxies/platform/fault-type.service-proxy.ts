/*
 * Fetches the list of fault types, each a name with a numeric id, as a bare list without filter or
 * paging.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { list, number, text } from '../kit/field';
import { record } from '../kit/record';

export class FaultTypeListDto extends record({ name: text, id: number }) {}

@Injectable({ providedIn: 'root' })
export class FaultTypeServiceProxy extends PlatformClient {
  getFaultTypes() {
    return this.get('FaultType/GetFaultTypes', {}, list(FaultTypeListDto));
  }
}
