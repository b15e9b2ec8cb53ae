import { Injectable } from '@angular/core';
import { DateTime } from 'luxon';
import { PlatformClient } from '../kit/families';
import { date } from '../kit/date';
import { code, Id, id, list, needed, number, text, value } from '../kit/field';
import { record } from '../kit/record';
import { required } from '../kit/request';

/** A curve has thousands of them, so their times stay texts. */
export class HistoricalCurveDataDto extends record({ timeStamp: text, value }) {}
export class VariablesHistoryDataDto extends record({ time: date, values: list(value) }) {}

@Injectable({ providedIn: 'root' })
export class HistoryVariableDataServiceProxy extends PlatformClient {
  getHistoricalCurveDataByVariable(virtualDeviceId?: Id, variableName?: string, startDate?: DateTime, endDate?: DateTime) {
    return this.get('HistoryVariableData/GetHistoricalCurveDataByVariable', { VirtualDeviceId: virtualDeviceId, VariableName: required('variableName', variableName), StartDate: startDate, EndDate: endDate }, list(HistoricalCurveDataDto));
  }

  /** The newest rows first with a positive limit, the oldest first with a negative one. */
  getVariablesHistoryData = this.getBy('HistoryVariableData/GetVariablesHistoryData', { virtualDeviceId: id, variableNames: needed(list(text)), startDate: date, endDate: date, limit: number, timeRange: code<TimeRange>() }, list(VariablesHistoryDataDto));
}

/** Which ends of the time belong to it: 0 neither, 1 the end, 2 the start, 3 both. */
export enum TimeRange {
  _0 = 0,
  _1 = 1,
  _2 = 2,
  _3 = 3,
}
