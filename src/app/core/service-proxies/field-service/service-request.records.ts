/*
 * Holds the records that both service request clients exchange: requests as they are read,
 * requests as they are saved, and the devices and pictures that belong to them. Reading and saving
 * have separate records and separate enums with the same numbers. Records refer to each other
 * through functions, so that one may name another declared further down.
 */
import { date } from '../kit/date';
import { code, id, list, number, one, text, value } from '../kit/field';
import { record } from '../kit/record';

// Codes that all clients share. Status: 0 pending, 1 accepted, 2 rejected. Priority: 0 high, 1 middle, 2 low.
// Source: 0 phone call, 1 this app, 2 web, 3 external organization, 4 other.
export enum ServiceRequestDtoSource {
  /**
   * Without explicit numbers the position is the code, here 0 to 4. Append new members at the end,
   * or the existing codes shift.
   */
  _0,
  _1,
  _2,
  _3,
  _4,
}
export enum ServiceRequestDtoServiceRequestStatus {
  _0,
  _1,
  _2,
}
/**
 * The highest priority is 0, so a truth test would take an urgent request for one without a
 * priority.
 */
export enum ServiceRequestDtoPriority {
  _0,
  _1,
  _2,
}
/**
 * Same numbers as ServiceRequestDtoSource, but TypeScript treats the two enums as different types,
 * so a value read from a request needs a cast before it is saved. The same goes for status and
 * priority below.
 */
export enum CreateOrUpdateServiceRequestDtoSource {
  _0,
  _1,
  _2,
  _3,
  _4,
}
export enum CreateOrUpdateServiceRequestDtoServiceRequestStatus {
  _0,
  _1,
  _2,
}
export enum CreateOrUpdateServiceRequestDtoPriority {
  _0,
  _1,
  _2,
}

/**
 * ServiceRequestDto is declared after this class, so it has to be wrapped in a function and looked
 * up later.
 */
export class PagedResultDtoOfServiceRequestDto extends record({ totalCount: number, items: list(() => ServiceRequestDto) }) {}
export class ServiceRequestDto extends record({
  requestNumber: text,
  organizationId: id,
  tenantId: id,
  companyName: text,
  contactName: text,
  phoneNumber: text,
  source: code<ServiceRequestDtoSource>(),
  approximateAddress: text,
  provinceId: id,
  cityId: id,
  districtId: id,
  longitude: number,
  latitude: number,
  address: text,
  serviceRequestType: id,
  serviceRequestStatus: code<ServiceRequestDtoServiceRequestStatus>(),
  approveUserId: id,
  approveTime: date,
  rejectReason: text,
  priority: code<ServiceRequestDtoPriority>(),
  dueDate: date,
  remark: text,
  creationTime: date,
  creatorUserId: id,
  creatorUserName: text,
  approveUserName: text,
  organizationName: text,
  id,
}) {}

/** A request with its devices. The pictures of all of them stand in one list. */
export class ServiceRequestDetailDto extends record({ serviceRequestInfo: one(() => ServiceRequestDto), serviceRequestDevices: list(() => ServiceRequestDeviceDto), serviceRequestDevicePictures: list(() => ServiceRequestDevicePictureDto) }) {}
/**
 * Its deviceId is what links it to its pictures, which carry the same field. The id is that of
 * this entry, not of the device.
 */
export class ServiceRequestDeviceDto extends record({ tenantId: id, requestId: id, deviceId: id, deviceName: text, serialNumber: text, devicePattern: text, deviceThumbnailPicture: text, description: text, malfunctionCode: text, id }) {}
/**
 * Has no requestId: the request is known only from the detail record that the picture's list
 * stands in.
 */
export class ServiceRequestDevicePictureDto extends record({ tenantId: id, deviceId: id, name: text, fileId: id, filePath: text, id }) {}

/**
 * The request as it is sent for saving. Compared with ServiceRequestDto it leaves out the creation
 * data and the names of creator, approver and organization, and adds lists of devices, of pictures
 * and of devices to delete. A field added to one of the two records doesn't appear in the other by
 * itself.
 */
export class CreateOrUpdateServiceRequestDto extends record({
  requestNumber: text,
  organizationId: id,
  tenantId: id,
  companyName: text,
  contactName: text,
  phoneNumber: text,
  source: code<CreateOrUpdateServiceRequestDtoSource>(),
  provinceId: id,
  cityId: id,
  districtId: id,
  longitude: number,
  latitude: number,
  approximateAddress: text,
  address: text,
  serviceRequestType: id,
  serviceRequestStatus: code<CreateOrUpdateServiceRequestDtoServiceRequestStatus>(),
  approveUserId: id,
  approveTime: date,
  rejectReason: text,
  priority: code<CreateOrUpdateServiceRequestDtoPriority>(),
  dueDate: date,
  remark: text,
  serviceRequestDevices: list(() => ServiceRequestDeviceInputDto),
  serviceRequestDevicePictures: list(() => ServiceRequestDevicePictureInputDto),
  deleteServiceRequestDevices: list(value),
  id,
}) {}
/**
 * Like ServiceRequestDeviceDto but without the thumbnail, so a device that was read can't be
 * compared with it field by field.
 */
export class ServiceRequestDeviceInputDto extends record({ tenantId: id, requestId: id, deviceId: id, description: text, malfunctionCode: text, deviceName: text, serialNumber: text, devicePattern: text, id }) {}
/**
 * Has the same fields as ServiceRequestDevicePictureDto; keep the two in step when one changes.
 */
export class ServiceRequestDevicePictureInputDto extends record({ tenantId: id, deviceId: id, name: text, fileId: id, filePath: text, id }) {}

/** Names a picture; `DownloadFileDto` says which file it is. */
export class EntityDtoOfInt64 extends record({ id }) {}
export class DownloadFileDto extends record({ fileId: id, fileName: text }) {}
