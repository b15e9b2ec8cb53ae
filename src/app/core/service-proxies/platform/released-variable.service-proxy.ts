/*
 * Lists the released variables of a virtual device, or fetches one of them by name together with
 * its value transform. The list gives group, type and unit; the single record gives the transform
 * and the access instead, so a caller that needs both has to make both calls and join them by
 * name.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { code, Id, list, text } from '../kit/field';
import { record } from '../kit/record';

export class MobileReleasedVariableDto extends record({ variableGroupName: text, name: text, dataType: code<MobileReleasedVariableDtoDataType>(), unit: text }) {}
/** `valueTransform` is JSON text; its `Type` is 0 where there is none. */
export class ReleasedVariableWithValueTransform extends record({ name: text, valueTransform: text, variableRwType: code<ReleasedVariableWithValueTransformVariableRwType>() }) {}

@Injectable({ providedIn: 'root' })
export class ReleasedVariableServiceProxy extends PlatformClient {
  /**
   * Several types go as an array, such as `[1, 2]` for whole and floating point numbers, and not
   * as the sum 3.
   */
  getAllVariables(virtualDeviceId?: Id, enableVariableStorage?: boolean, dataTypes?: DataTypes[], sorting?: string) {
    return this.get('ReleasedVariable/GetAllVariables', { VirtualDeviceId: virtualDeviceId, EnableVariableStorage: enableVariableStorage, DataTypes: dataTypes, Sorting: sorting }, list(MobileReleasedVariableDto));
  }

  /**
   * The transform arrives as text, so the caller has to parse it before reading its `Type`.
   */
  getVariableWithValueTransform(virtualDeviceId?: Id, variableName?: string) {
    return this.get('ReleasedVariable/GetVariableWithValueTransform', { VirtualDeviceId: virtualDeviceId, VariableName: variableName }, ReleasedVariableWithValueTransform);
  }
}

/** 1 whole number, 2 floating point, 4 boolean, 8 text, 16 enumerated. */
export enum DataTypes {
  _1 = 1,
  _2 = 2,
  _4 = 4,
  _8 = 8,
  _16 = 16,
}

/** 1 whole number, 2 floating point, 4 boolean, 8 text, 16 enumerated. */
export enum MobileReleasedVariableDtoDataType {
  _1 = 1,
  _2 = 2,
  _4 = 4,
  _8 = 8,
  _16 = 16,
}

/** 2 write only, 4 read only, 6 both. */
export enum ReleasedVariableWithValueTransformVariableRwType {
  _2 = 2,
  _4 = 4,
  _6 = 6,
}
