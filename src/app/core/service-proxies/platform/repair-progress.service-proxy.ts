/*
 * Fetches the steps a repair has gone through, each with its handler, state, time and a map of
 * parameters.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { date } from '../kit/date';
import { code, Id, list, map, text } from '../kit/field';
import { record } from '../kit/record';

export class RepairProgressDto extends record({ handlerName: text, state: code<RepairProgressDtoState>(), handleTime: date, parameters: map() }) {}

@Injectable({ providedIn: 'root' })
export class RepairProgressServiceProxy extends PlatformClient {
  /**
   * The key of the query is the parameter's own name, so renaming the parameter would change the
   * request.
   */
  getProgresses(repairId?: Id) {
    return this.get('RepairProgress/GetProgresses', { repairId }, list(RepairProgressDto));
  }
}

/** 0 created, 20 dispatched as a work order, 30 received, 100 report submitted, 200 set as completed. */
export enum RepairProgressDtoState {
  _0 = 0,
  /**
   * These numbers aren't those of the repair's own state: 20 is dispatched here, but received
   * there.
   */
  _20 = 20,
  _30 = 30,
  _100 = 100,
  _200 = 200,
}
