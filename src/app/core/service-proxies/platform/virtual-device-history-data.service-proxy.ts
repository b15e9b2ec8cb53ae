import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { date } from '../kit/date';
import { boolean, code, Id, id, list, number, text, value } from '../kit/field';
import { record } from '../kit/record';
import { HdataChannel } from './history-channel.records';

export class VirtualDeviceHistoryDataItemDto extends record({ uid: id, name: text, boxId: id, channels: list(() => HdataChannel) }) {}
/** A positive limit asks for the rows after the start, a negative one for those before the end. */
export class GetVirtualDeivceByRowHistoryData extends record({ virtualDeviceId: id, dataSourceCode: text, startTime: date, endTime: date, limit: number, hdataItemName: text, channelNames: list(text), timeRange: code<GetVirtualDeivceByRowHistoryDataTimeRange>() }) {}
export class VirtualDeviceHistoryDataRowDto extends record({ time: date, values: list(value) }) {}
export class VirtualDeviceRowHistoryDataDto extends record({ rows: list(() => VirtualDeviceHistoryDataRowDto), errorMessage: text, isUnbind: boolean }) {}

/** The ids asked for are those of virtual devices. */
@Injectable({ providedIn: 'root' })
export class VirtualDeviceHistoryDataServiceProxy extends PlatformClient {
  getHistoryDataItems(dataSourceCode?: string, id?: Id) {
    return this.get('VirtualDeviceHistoryData/GetHistoryDataItems', { DataSourceCode: dataSourceCode, Id: id }, list(VirtualDeviceHistoryDataItemDto));
  }

  postByRowHistoryData(input: GetVirtualDeivceByRowHistoryData) {
    return this.post('VirtualDeviceHistoryData/PostByRowHistoryData', input, VirtualDeviceRowHistoryDataDto);
  }

  pullHistoryData(input: GetVirtualDeivceByRowHistoryData) {
    return this.post('VirtualDeviceHistoryData/PullHistoryData', input, VirtualDeviceRowHistoryDataDto);
  }
}

/** Which ends of the time belong to it: 0 neither, 1 the end, 2 the start, 3 both. */
export enum GetVirtualDeivceByRowHistoryDataTimeRange {
  _0 = 0,
  _1 = 1,
  _2 = 2,
  _3 = 3,
}
