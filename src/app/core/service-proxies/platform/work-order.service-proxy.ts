/*
 * Carries a work order from the list to its completion: list the orders, open one, accept it, then
 * complete it with a maintenance report. The list gives short rows and a total; the detail joins
 * order, images, device and report in one reply. Accepting and completing declare no reply, so a
 * caller who needs the new state has to read the order again.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { date } from '../kit/date';
import { boolean, code, Id, id, list, number, one, text } from '../kit/field';
import { record } from '../kit/record';

/**
 * Keep the `id` of the row: the detail, the acceptance and the report all need it.
 */
export class MyWorkOrderDto extends record({ serialNumber: text, description: text, state: code<MyWorkOrderDtoState>(), creationTime: date, id: number }) {}
export class PagedResultDtoOfMyWorkOrderDto extends record({ totalCount: number, items: list(() => MyWorkOrderDto) }) {}
/**
 * The order's own id is missing here. A caller that goes on from the detail has to remember the id
 * it asked with.
 */
export class MyWorkOrderInfoDto extends record({
  serialNumber: text,
  description: text,
  customerName: text,
  customerConcat: text,
  workOrderCreatorName: text,
  creationTime: date,
  workOrderCreatorConcat: text,
  state: code<MyWorkOrderInfoDtoState>(),
  executorId: number,
  workOrderType: code<MyWorkOrderInfoDtoWorkOrderType>(),
}) {}
/** Both addresses lie below the platform's. */
export class WorkOrderImageUrlDto extends record({ thumbUrl: text, url: text }) {}
/**
 * Three states with the same numbering but separate enums, so TypeScript does not accept a member
 * of one for another. They may differ, so pick the right field rather than the first.
 */
export class MyWorkOrderDeviceInfoDto extends record({
  name: text,
  deviceModelName: text,
  serialNumber: text,
  companyName: text,
  commDeviceSn: text,
  ostrelState: code<MyWorkOrderDeviceInfoDtoOstrelState>(),
  deviceState: code<MyWorkOrderDeviceInfoDtoDeviceState>(),
  virtualDeviceState: code<MyWorkOrderDeviceInfoDtoVirtualDeviceState>(),
}) {}
/**
 * Checks come in pairs, a flag that says whether the work was done and a memo on it. `id` is that
 * of the report, and the fault type comes as a name.
 */
export class MaintenanceReportDto extends record({
  faultTypeName: text,
  faultDescription: text,
  treatmentResult: text,
  creatorUserName: text,
  isCheckExposedDevice: boolean,
  exposedDeviceMaintenanceMemo: text,
  isCheckInnerDevicePart: boolean,
  innerDeviceMaintenanceMemo: text,
  isChangeDeviceParts: boolean,
  changeDevicePartMaintenanceMemo: text,
  isChangeOil: boolean,
  changeOilMaintenanceMemo: text,
  isCheckAllFunction: boolean,
  checkAllMaintenanceMemo: text,
  isBackupWorkData: boolean,
  backupDataMaintenanceMemo: text,
  isAdvanced: boolean,
  advancedMaintenanceMemo: text,
  id: number,
}) {}
/**
 * The same report record is also returned alone by `getMaintenanceReport`.
 */
export class MyWorkOrderInfoListDto extends record({ workOrder: one(() => MyWorkOrderInfoDto), images: list(() => WorkOrderImageUrlDto), device: one(() => MyWorkOrderDeviceInfoDto), report: one(() => MaintenanceReportDto) }) {}
/**
 * The name speaks of an integer, but the field uses the kind `id`, not `number`.
 */
export class EntityDtoOfInt32 extends record({ id }) {}
/**
 * Mirrors `MaintenanceReportDto` with three differences: `workOrderId` says which order is meant,
 * the fault type goes out as the number `faultType` instead of a name, and there is no creator. A
 * new check has to be added to both records.
 */
export class CreateMaintenanceReportDto extends record({
  workOrderId: id,
  faultDescription: text,
  treatmentResult: text,
  faultType: number,
  isCheckExposedDevice: boolean,
  exposedDeviceMaintenanceMemo: text,
  isCheckInnerDevicePart: boolean,
  innerDeviceMaintenanceMemo: text,
  isChangeDeviceParts: boolean,
  changeDevicePartMaintenanceMemo: text,
  isChangeOil: boolean,
  changeOilMaintenanceMemo: text,
  isCheckAllFunction: boolean,
  checkAllMaintenanceMemo: text,
  isBackupWorkData: boolean,
  backupDataMaintenanceMemo: text,
  isAdvanced: boolean,
  advancedMaintenanceMemo: text,
}) {}

@Injectable({ providedIn: 'root' })
export class WorkOrderServiceProxy extends PlatformClient {
  getMyWorkOrders(state?: State5, sorting?: string, maxResultCount?: number, skipCount?: number) {
    // Filter and paging travel together. With `state` 512, `maxResultCount` 10 and `skipCount` 10,
    // this asks for the second ten of the orders in processing.
    return this.get('WorkOrder/GetMyWorkOrders', { State: state, Sorting: sorting, MaxResultCount: maxResultCount, SkipCount: skipCount }, PagedResultDtoOfMyWorkOrderDto);
  }

  getMyWorkOrderInfo(id?: Id) {
    return this.get('WorkOrder/GetMyWorkOrderInfo', { Id: id }, MyWorkOrderInfoListDto);
  }

  getMaintenanceReport(id?: Id) {
    return this.get('WorkOrder/GetMaintenanceReport', { Id: id }, MaintenanceReportDto);
  }

  acceptedWorkOrder(input: EntityDtoOfInt32) {
    return this.post('WorkOrder/AcceptedWorkOrder', input);
  }

  completedWorkOrder(input: CreateMaintenanceReportDto) {
    // The report is the whole input, and no separate call here saves one without completing the
    // order.
    return this.post('WorkOrder/CompletedWorkOrder', input);
  }
}

/** 0 all, 1 dispatched, 512 processing, 1024 completed. */
export enum State5 {
  /**
   * Meant for the filter alone: the states of an order in the records start at 1.
   */
  _0 = 0,
  _1 = 1,
  _512 = 512,
  _1024 = 1024,
}

/** 1 dispatched, 512 processing, 1024 completed. */
export enum MyWorkOrderDtoState {
  _1 = 1,
  _512 = 512,
  _1024 = 1024,
}

/** 1 dispatched, 512 processing, 1024 completed. */
export enum MyWorkOrderInfoDtoState {
  _1 = 1,
  _512 = 512,
  _1024 = 1024,
}

/** 1 breakdown repair, 2 planned maintenance. */
export enum MyWorkOrderInfoDtoWorkOrderType {
  _1 = 1,
  _2 = 2,
}

/** 1 online, 3 offline, 4 alarming, 5 unbound. */
export enum MyWorkOrderDeviceInfoDtoOstrelState {
  /**
   * There is no member for 2, so the values cannot serve as consecutive positions.
   */
  _1 = 1,
  _3 = 3,
  _4 = 4,
  _5 = 5,
}

/** 1 online, 3 offline, 4 alarming, 5 unbound. */
export enum MyWorkOrderDeviceInfoDtoDeviceState {
  _1 = 1,
  _3 = 3,
  _4 = 4,
  _5 = 5,
}

/** 1 online, 3 offline, 4 alarming, 5 unbound. */
export enum MyWorkOrderDeviceInfoDtoVirtualDeviceState {
  _1 = 1,
  _3 = 3,
  _4 = 4,
  _5 = 5,
}
