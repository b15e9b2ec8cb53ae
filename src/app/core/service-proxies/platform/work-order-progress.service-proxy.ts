/*
 * Reads the steps that a work order has gone through, as a plain list without paging.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { date } from '../kit/date';
import { code, Id, list, map, text } from '../kit/field';
import { record } from '../kit/record';

export class WorkOrderProgressDto extends record({ handlerName: text, state: code<WorkOrderProgressDtoState>(), handleTime: date, parameters: map() }) {}

@Injectable({ providedIn: 'root' })
export class WorkOrderProgressServiceProxy extends PlatformClient {
  getProgresses(workOrderId?: Id) {
    // The key is `workOrderId` in lower camel case, through the shorthand, unlike the capitalized
    // keys of most other queries.
    return this.get('WorkOrderProgress/GetProgresses', { workOrderId }, list(WorkOrderProgressDto));
  }
}

/** 0 dispatched, 100 received, 200 completed. */
export enum WorkOrderProgressDtoState {
  /**
   * These states differ from those of the work order itself, where completed is 1024 and not 200.
   */
  _0 = 0,
  _100 = 100,
  _200 = 200,
}
