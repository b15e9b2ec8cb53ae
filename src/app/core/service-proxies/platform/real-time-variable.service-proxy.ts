/*
 * Pages through the variables of a virtual device and fetches the choices for filtering them.
 * `getRealTimeDataFilter` gives the data sources and variable groups to choose from, and
 * `getRealTimeData` takes the chosen names with paging and sorting.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { boolean, code, Id, id, list, number, text } from '../kit/field';
import { record } from '../kit/record';

/**
 * Describes a variable, with its unit, type and access; no field is declared for a current reading
 * or its time.
 */
export class RealTimeDataDto extends record({ name: text, groupName: text, unit: text, dataSourceName: text, dataType: code<RealTimeDataDtoDataType>(), variableRwType: code<RealTimeDataDtoVariableRwType>(), monitorName: text, address: text, isUnbind: boolean, labelText: text }) {}
export class PagedResultDtoOfRealTimeDataDto extends record({ totalCount: number, items: list(() => RealTimeDataDto) }) {}
export class DataSourceDto extends record({ code: text, displayName: text }) {}
/**
 * Refers to its source by `dataSourceCode`, which corresponds to `DataSourceDto.code` and not to
 * the display name.
 */
export class RealTimeVariableGroupsDto extends record({ dataSourceCode: text, variableGroupName: text }) {}
export class RealTimeDataFilterDto extends record({ dataSources: list(() => DataSourceDto), variableGroups: list(() => RealTimeVariableGroupsDto) }) {}

@Injectable({ providedIn: 'root' })
export class RealTimeVariableServiceProxy extends PlatformClient {
  getRealTimeData = this.getBy('RealTimeVariable/GetRealTimeData', { virtualDeviceId: id, variableGroupName: text, dataSourceName: text, dataType: code<DataType>(), rwType: code<RwType>(), variableNames: list(text), sorting: text, maxResultCount: number, skipCount: number }, PagedResultDtoOfRealTimeDataDto);

  getRealTimeDataFilter(id?: Id) {
    return this.get('RealTimeVariable/GetRealTimeDataFilter', { Id: id }, RealTimeDataFilterDto);
  }
}

/** 1 whole number, 2 floating point, 4 boolean, 8 text, 16 enumerated. */
export enum DataType {
  _1 = 1,
  _2 = 2,
  _4 = 4,
  _8 = 8,
  _16 = 16,
}

/** 2 write only, 4 read only, 6 both. */
export enum RwType {
  _2 = 2,
  _4 = 4,
  /**
   * 6 is 2 + 4, so a test for write access has to be `type & 2`; comparing with 2 would miss the
   * variables that can also be read.
   */
  _6 = 6,
}

/** 1 whole number, 2 floating point, 4 boolean, 8 text, 16 enumerated. */
export enum RealTimeDataDtoDataType {
  _1 = 1,
  _2 = 2,
  _4 = 4,
  _8 = 8,
  _16 = 16,
}

/** 2 write only, 4 read only, 6 both. */
export enum RealTimeDataDtoVariableRwType {
  _2 = 2,
  _4 = 4,
  _6 = 6,
}
