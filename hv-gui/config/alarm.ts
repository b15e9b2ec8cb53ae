import { DateTime } from 'luxon';
import { Observable } from 'rxjs';

export class GetAlarmsArgs {
  constructor(
    readonly alarmNames?: string[],
    readonly triggeredStartTime?: DateTime,
    readonly triggeredEndTime?: DateTime,
    readonly maxResultCount?: number,
    readonly skipCount?: number,
  ) {}
}

export interface AlarmRow {
  name: string;
  message: string;
  alarmLevel: number;
  triggeredTime?: DateTime;
}

export interface AlarmPage {
  /** Anything that counts as true marks an answer without rows. */
  error?: unknown;
  totalCount: number;
  items?: AlarmRow[];
}

/** Null, an answer without content, counts as a failure. */
export interface AlarmsStore {
  getHistoryAlarms(args: GetAlarmsArgs): Observable<AlarmPage | null>;
  getCurrentAlarms(args: GetAlarmsArgs): Observable<AlarmPage | null>;
}
