/*
 * Reads what is released for a virtual device, either the configuration alone or together with its
 * variables. The second reply nests the record that the first returns, so a change to
 * `GetReleasedConfigureInfoOutputDto` reaches both methods.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { boolean, Id, id, list, number, one, text, value } from '../kit/field';
import { record } from '../kit/record';

export class GetReleasedConfigureInfoOutputDto extends record({ version: number, releasedConfigureId: id, isMobileType: boolean, configurePermissions: list(value) }) {}
/**
 * A row pairs a variable's name with its `ostrelVariableName` and `ostrelGroupName`;
 * `dataSourceCode` tells which data source it belongs to.
 */
export class GetReleasedVariableNameMappingListDto extends record({ variableName: text, ostrelVariableName: text, ostrelGroupName: text, dataSourceCode: text }) {}
export class GetReleasedConfigureInfoDto extends record({ releasedConfigure: one(() => GetReleasedConfigureInfoOutputDto), variables: list(() => GetReleasedVariableNameMappingListDto) }) {}

/** The ids asked for are those of virtual devices. */
@Injectable({ providedIn: 'root' })
export class VirtualDeviceConfigureServiceProxy extends PlatformClient {
  getReleasedConfigure(id?: Id) {
    return this.get('VirtualDeviceConfigure/GetReleasedConfigure', { Id: id }, GetReleasedConfigureInfoOutputDto);
  }

  getReleasedConfigureInfo(id?: Id) {
    return this.get('VirtualDeviceConfigure/GetReleasedConfigureInfo', { Id: id }, GetReleasedConfigureInfoDto);
  }
}
