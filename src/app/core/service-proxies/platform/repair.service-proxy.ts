/*
 * Covers a repair from the report to its completion: a contact and images go into `createRepair`,
 * the repair is then handed out with `assignWorkOrder` and closed with `markAsCompleted`. Lists
 * give short records, and `getRepairDetail` joins the repair with a summary of its device and the
 * URLs of its images. The calls that change something name no class for their answer, so the new
 * state has to be fetched with another call.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { date } from '../kit/date';
import { boolean, code, Id, id, list, number, one, text, value } from '../kit/field';
import { record } from '../kit/record';

export class RepairContactDto extends record({ name: text, phoneNumber: text }) {}
/**
 * Refers to an image by two ids, one for the thumbnail and one for the full picture;
 * `deleteTempImage` takes the same pair.
 */
export class RepairImageDto extends record({ repairId: number, thumbId: id, imageId: id }) {}
/**
 * `deviceId` has the kind `id` here but `number` in the lists of repairs, so a value taken from a
 * list may need converting first.
 */
export class CreateRepairDto extends record({ deviceId: id, faultDescription: text, state: code<CreateRepairDtoState>(), images: list(() => RepairImageDto), contactName: text, contactPhoneNumber: text }) {}
export class MyRepairListDto extends record({ faultCode: text, state: code<MyRepairListDtoState>(), creationTime: date, faultDescription: text, deviceId: number, id: number }) {}
export class PagedResultDtoOfMyRepairListDto extends record({ totalCount: number, items: list(() => MyRepairListDto) }) {}
export class AllRepairsListDto extends record({ faultCode: text, state: code<AllRepairsListDtoState>(), creationTime: date, faultDescription: text, deviceId: number, isCompletedByAssigner: boolean, id: number }) {}
/**
 * Has no `totalCount`, unlike the paged list of the user's own repairs, though both calls take the
 * same paging parameters.
 */
export class ListResultDtoOfAllRepairsListDto extends record({ items: list(() => AllRepairsListDto) }) {}
export class MyRepairInfoDto extends record({ id: number, faultCode: text, faultDescription: text, contactName: text, contactPhoneNumber: text, creationTime: date, state: code<MyRepairInfoDtoState>(), isCompletedByAssigner: boolean }) {}
export class DeviceSummaryDto extends record({
  name: text,
  serialNumber: text,
  deviceModelName: value,
  companyName: value,
  commDeviceSn: value,
  ostrelState: code<DeviceSummaryDtoOstrelState>(),
  deviceCommunicationState: code<DeviceSummaryDtoDeviceCommunicationState>(),
  virtualDeviceCommunicationState: code<DeviceSummaryDtoVirtualDeviceCommunicationState>(),
}) {}
/** Both addresses lie below the platform's. */
export class RepairImageUrlDto extends record({ thumbUrl: text, url: text }) {}
/**
 * Combines three parts; the device's three states come from `deviceSummary` and the repair's state
 * from `repair`, each with its own enum.
 */
export class RepairDetailDto extends record({ repair: one(() => MyRepairInfoDto), deviceSummary: one(() => DeviceSummaryDto), images: list(() => RepairImageUrlDto) }) {}
export class NameValueDto extends record({ name: text, value: text }) {}
export class ListResultDtoOfNameValueDto extends record({ items: list(() => NameValueDto) }) {}
/**
 * `executorId` is a number, while `NameValueDto` holds its `value` as text, so an assigner's value
 * needs converting before it can go in here.
 */
export class AssignRepairWorkOrderDto extends record({ assignOrderId: id, description: text, executorId: number, executorName: text, customerName: text, customerConcat: text }) {}
export class GetMarkAsCompletedDto extends record({ memo: text, repairId: id }) {}

@Injectable({ providedIn: 'root' })
export class RepairServiceProxy extends PlatformClient {
  getRepairContact() {
    return this.get('Repair/GetRepairContact', {}, RepairContactDto);
  }

  /**
   * The size of the page comes before the offset: `(undefined, 20, 40)` skips 40 repairs and asks
   * for up to 20, the third page of that size.
   */
  getMyRepairList(sorting?: string, maxResultCount?: number, skipCount?: number) {
    return this.get('Repair/GetMyRepairList', { Sorting: sorting, MaxResultCount: maxResultCount, SkipCount: skipCount }, PagedResultDtoOfMyRepairListDto);
  }

  createRepair(input: CreateRepairDto) {
    return this.post('Repair/CreateRepair', input);
  }

  /**
   * Both ids go as parameters of a DELETE, not as an input object like those of the POST calls.
   */
  deleteTempImage(thumbId?: Id, imageId?: Id) {
    return this.delete('Repair/DeleteTempImage', { ThumbId: thumbId, ImageId: imageId });
  }

  getRepairDetail(id?: Id) {
    return this.get('Repair/GetRepairDetail', { Id: id }, RepairDetailDto);
  }

  getRepairList(sorting?: string, maxResultCount?: number, skipCount?: number) {
    return this.get('Repair/GetRepairList', { Sorting: sorting, MaxResultCount: maxResultCount, SkipCount: skipCount }, ListResultDtoOfAllRepairsListDto);
  }

  assignWorkOrder(input: AssignRepairWorkOrderDto) {
    return this.post('Repair/AssignWorkOrder', input);
  }

  markAsCompleted(input: GetMarkAsCompletedDto) {
    return this.post('Repair/MarkAsCompleted', input);
  }

  /**
   * The filter comes last here, while the lists of repairs begin with `sorting`, so arguments
   * can't be copied over by position.
   */
  getAssigners(maxResultCount?: number, skipCount?: number, filter?: string) {
    return this.get('Repair/GetAssigners', { MaxResultCount: maxResultCount, SkipCount: skipCount, Filter: filter }, ListResultDtoOfNameValueDto);
  }
}

/** 0 waiting, 10 dispatched, 20 received, 999 completed. */
export enum CreateRepairDtoState {
  /**
   * 0 is a real state, so a test such as `if (state)` would treat a waiting repair as if it had
   * none.
   */
  _0 = 0,
  _10 = 10,
  _20 = 20,
  _999 = 999,
}

/** 0 waiting, 10 dispatched, 20 received, 999 completed. */
export enum MyRepairListDtoState {
  _0 = 0,
  _10 = 10,
  _20 = 20,
  _999 = 999,
}

/** 0 waiting, 10 dispatched, 20 received, 999 completed. */
export enum AllRepairsListDtoState {
  _0 = 0,
  _10 = 10,
  _20 = 20,
  _999 = 999,
}

/** 0 waiting, 10 dispatched, 20 received, 999 completed. */
export enum MyRepairInfoDtoState {
  _0 = 0,
  _10 = 10,
  _20 = 20,
  _999 = 999,
}

/** 1 online, 3 offline, 4 alarming, 5 unbound. */
export enum DeviceSummaryDtoOstrelState {
  /**
   * 0 and 2 aren't used. A test for 1 alone leaves out a device that is alarming, which has 4.
   */
  _1 = 1,
  _3 = 3,
  _4 = 4,
  _5 = 5,
}

/** 1 online, 3 offline, 4 alarming, 5 unbound. */
export enum DeviceSummaryDtoDeviceCommunicationState {
  _1 = 1,
  _3 = 3,
  _4 = 4,
  _5 = 5,
}

/** 1 online, 3 offline, 4 alarming, 5 unbound. */
export enum DeviceSummaryDtoVirtualDeviceCommunicationState {
  _1 = 1,
  _3 = 3,
  _4 = 4,
  _5 = 5,
}
