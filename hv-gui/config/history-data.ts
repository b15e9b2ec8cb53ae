import { DateTime } from 'luxon';
import { Observable } from 'rxjs';

/** Which ends of the interval are included. */
export enum HistoricalCurveTimeRange {
  BeginOpenEndOpen = 0,
  BeginOpenEndClose = 1,
  BeginCloseEndOpen = 2,
  BeginCloseEndClose = 3,
}

export class GetHistoryDataArgs {
  constructor(
    readonly dataSourceCode?: string | number,
    readonly dataItemName?: string,
    readonly channelNames?: string[],
    readonly startTime?: DateTime,
    readonly endTime?: DateTime,
    /** Negative: that many rows in reverse time order, counted back from the end of the interval. */
    readonly limit?: number,
    readonly rangeType?: HistoricalCurveTimeRange,
  ) {}
}

/** One row of history; the values stand in the order of the channels asked for. */
export class HistoryDataValue {
  constructor(
    readonly time?: DateTime,
    readonly values?: unknown[],
  ) {}
}

export class HistoryDataModel {
  constructor(
    readonly error?: string,
    readonly isUnbind?: boolean,
    readonly values?: HistoryDataValue[],
  ) {}
}

export interface HistoryDataStore {
  getHistoryData(args: GetHistoryDataArgs): Observable<HistoryDataModel>;
}
