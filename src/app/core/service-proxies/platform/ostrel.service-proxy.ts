/*
 * Posts the serial number of a box to ask whether it belongs to the caller's tenant.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { boolean, text, value } from '../kit/field';
import { record } from '../kit/record';

export class CheckBoxBelongToTenantDto extends record({ boxSerialNumber: value }) {}
export class CheckBoxResult extends record({ isMine: boolean, errorMessage: text }) {}

@Injectable({ providedIn: 'root' })
export class OstrelServiceProxy extends PlatformClient {
  /**
   * The verdict is in the answer's `isMine`, with `errorMessage` beside it, so a completed call
   * alone isn't a yes.
   */
  checkBoxBelongToTenant(input: CheckBoxBelongToTenantDto) {
    return this.post('Ostrel/CheckBoxBelongToTenant', input, CheckBoxResult);
  }
}
