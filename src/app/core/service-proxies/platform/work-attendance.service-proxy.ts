/*
 * Handles attendance by location: reads the rules and past records, checks the distance between
 * phone and device, and saves an attendance. The check and the saving are separate calls, and the
 * caller carries the outcome from one to the other. Enums stand at the end of the file because
 * `code` uses them purely as types.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { date } from '../kit/date';
import { boolean, code, list, number, one, text } from '../kit/field';
import { record } from '../kit/record';
import { DeviceForPunchTheClockDto } from './punch-the-clock.records';

/**
 * Serves both as a row of the paged list and as the latest record of a type, so a change here
 * reaches both replies.
 */
export class WorkAttendanceDto extends record({ jobNumber: text, device: one(() => DeviceForPunchTheClockDto), locationName: text, dateTime: date, enumWorkAttendanceType: code<WorkAttendanceDtoEnumWorkAttendanceType>(), isSucceed: boolean, workAttendanceErrorType: code<WorkAttendanceDtoWorkAttendanceErrorType>() }) {}
/**
 * `totalCount` counts beyond the page, so it can be larger than the length of `items`.
 */
export class PagedResultDtoOfWorkAttendanceDto extends record({ totalCount: number, items: list(() => WorkAttendanceDto) }) {}
/**
 * `distRange` belongs to a single attendance type; `WorkConfiguration` holds its `radius` for a
 * rule type that can cover two.
 */
export class WorkAttendanceRuleDto extends record({ enumWorkAttendanceType: code<WorkAttendanceRuleDtoEnumWorkAttendanceType>(), isBindDevice: boolean, distRange: number }) {}
export class ListResultDtoOfWorkAttendanceRuleDto extends record({ items: list(() => WorkAttendanceRuleDto) }) {}
/**
 * Check-in, check-out and inspection have a field each, so no search by type is needed.
 */
export class LatestWorkAttendanceRecordDto extends record({ checkInRecord: one(() => WorkAttendanceDto), checkOutRecord: one(() => WorkAttendanceDto), inspectionRecord: one(() => WorkAttendanceDto), userName: text, organizationName: text }) {}
/**
 * The caller states the outcome: `isSucceed` and the error type are part of what is sent. A failed
 * attempt can thus be saved too, for example `isSucceed` false with error type 1 when the phone is
 * too far away.
 */
export class SaveWorkAttendanceDto extends record({ workAttendanceType: code<SaveWorkAttendanceDtoWorkAttendanceType>(), userId: number, latitude: number, longitude: number, locationName: text, deviceId: number, isSucceed: boolean, workAttendanceErrorType: code<SaveWorkAttendanceDtoWorkAttendanceErrorType>() }) {}
/**
 * `workRuleType` has its own numbering. Here 1 covers check-in and check-out together, while 1 as
 * an attendance type is check-out alone, so do not compare the two directly.
 */
export class WorkConfiguration extends record({ workRuleType: code<WorkConfigurationWorkRuleType>(), bindDevice: boolean, radius: number }) {}
export class ListResultDtoOfWorkConfiguration extends record({ items: list(() => WorkConfiguration) }) {}
/** Where the phone is, where the device is, and how far they may be apart. */
export class VerifyLocationRangeDto extends record({ longitude: number, latitude: number, deviceLongitude: number, deviceLatitude: number, range: number }) {}

@Injectable({ providedIn: 'root' })
export class WorkAttendanceServiceProxy extends PlatformClient {
  getWorkAttendances(filterName?: string, sorting?: string, maxResultCount?: number, skipCount?: number) {
    // Paging goes by rows, not by page number: with 20 rows a page, the third page needs
    // `maxResultCount` 20 and `skipCount` 40.
    return this.get('WorkAttendance/GetWorkAttendances', { FilterName: filterName, Sorting: sorting, MaxResultCount: maxResultCount, SkipCount: skipCount }, PagedResultDtoOfWorkAttendanceDto);
  }

  getWorkAttendanceRule() {
    return this.get('WorkAttendance/GetWorkAttendanceRule', {}, ListResultDtoOfWorkAttendanceRuleDto);
  }

  getLatestWorkAttendanceRecord() {
    return this.get('WorkAttendance/GetLatestWorkAttendanceRecord', {}, LatestWorkAttendanceRecordDto);
  }

  saveWorkAttendance(input: SaveWorkAttendanceDto) {
    return this.post('WorkAttendance/SaveWorkAttendance', input);
  }

  getWorkConfigurations() {
    return this.get('WorkAttendance/GetWorkConfigurations', {}, ListResultDtoOfWorkConfiguration);
  }

  verifyLocationRange(input: VerifyLocationRangeDto) {
    // The answer is a bare boolean. It does not say why a position was refused, so a caller has to
    // find the error type for the saved attendance on its own.
    return this.post('WorkAttendance/VerifyLocationRange', input, boolean);
  }
}

/** 0 check-in, 1 check-out, 2 inspection. */
export enum WorkAttendanceDtoEnumWorkAttendanceType {
  _0 = 0,
  _1 = 1,
  _2 = 2,
}

/** 0 none, 1 too far from the device, 2 the device has no position, 3 no device chosen, 4 the phone has no position. */
export enum WorkAttendanceDtoWorkAttendanceErrorType {
  _0 = 0,
  _1 = 1,
  _2 = 2,
  _3 = 3,
  _4 = 4,
}

/** 0 check-in, 1 check-out, 2 inspection. */
export enum WorkAttendanceRuleDtoEnumWorkAttendanceType {
  _0 = 0,
  _1 = 1,
  _2 = 2,
}

/** 0 check-in, 1 check-out, 2 inspection. */
export enum SaveWorkAttendanceDtoWorkAttendanceType {
  _0 = 0,
  _1 = 1,
  _2 = 2,
}

/** 0 none, 1 too far from the device, 2 the device has no position, 3 no device chosen, 4 the phone has no position. */
export enum SaveWorkAttendanceDtoWorkAttendanceErrorType {
  _0 = 0,
  _1 = 1,
  _2 = 2,
  _3 = 3,
  _4 = 4,
}

/** 1 check-in and check-out, 2 inspection. */
export enum WorkConfigurationWorkRuleType {
  /**
   * Unlike the attendance types, this numbering starts at 1.
   */
  _1 = 1,
  _2 = 2,
}
