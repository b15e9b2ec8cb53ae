/*
 * Sends questions and orders about service requests to the field service and gives the answers as
 * records. An operation states its path, its values and the kind of its answer; the inherited
 * client adds address and prefix, sends the call once someone subscribes, and gives null for
 * status 204. The records list their fields by kind, and one list serves both reading an answer
 * and writing a body. The enumerations narrow types for the compiler and check nothing at run
 * time.
 */
import { Injectable } from '@angular/core';
import { FieldServiceClient } from '../kit/families';
import { date } from '../kit/date';
import { boolean, code, Id, id, list, map, number, one, text, value } from '../kit/field';
import { record } from '../kit/record';
import { RequestDeviceDto } from './request-device.records';
import { DownloadFileDto, EntityDtoOfInt64, PagedResultDtoOfServiceRequestDto, ServiceRequestDetailDto, ServiceRequestDevicePictureInputDto } from './service-request.records';

export enum ServiceRequestStatus {
  _0,
  _1,
  _2,
}
export enum Priority {
  _0,
  _1,
  _2,
}
export enum Source {
  _0,
  _1,
  _2,
  _3,
  _4,
}
export enum PageType {
  _0,
  _1,
}
export enum CreateOrUpdateRequestDtoSource {
  _0,
  _1,
  _2,
  _3,
  _4,
}
/**
 * A value of ServiceRequestStatus fits here too, since `code` reduces both to the bare codes 0 | 1
 * | 2. Members count from zero by position, so inserting one shifts the codes after it.
 */
export enum CreateOrUpdateRequestDtoServiceRequestStatus {
  _0,
  _1,
  _2,
}
export enum CreateOrUpdateRequestDtoPriority {
  _0,
  _1,
  _2,
}

/**
 * Nested records are named by arrows because some of their classes come further down, where a
 * direct name would throw while this class is being defined. Entries must be record instances:
 * writing calls `toJSON` on each, and a plain object makes the call throw.
 */
export class CreateOrUpdateRequestDto extends record({
  requestNumber: text,
  organizationId: id,
  tenantId: id,
  companyName: text,
  contactName: text,
  phoneNumber: text,
  source: code<CreateOrUpdateRequestDtoSource>(),
  provinceId: id,
  cityId: id,
  districtId: id,
  longitude: number,
  latitude: number,
  approximateAddress: text,
  address: text,
  serviceRequestType: id,
  serviceRequestStatus: code<CreateOrUpdateRequestDtoServiceRequestStatus>(),
  approveUserId: id,
  approveTime: date,
  rejectReason: text,
  priority: code<CreateOrUpdateRequestDtoPriority>(),
  dueDate: date,
  remark: text,
  serviceRequestDevices: list(() => ServiceRequestDeviceWebInputDto),
  serviceRequestDevicePictures: list(() => ServiceRequestDevicePictureInputDto),
  deleteServiceRequestDevices: list(value),
  serviceRequestAddress: one(() => ServiceRequestAddressDto),
  id,
}) {}
export class ServiceRequestDeviceWebInputDto extends record({ tenantId: id, requestId: id, deviceId: id, description: text, malfunctionCode: text, deviceName: text, serialNumber: text, devicePattern: text, id }) {}
export class ServiceRequestAddressDto extends record({ provinceName: text, cityName: text, districtName: text }) {}

export class ServiceRequestExternalOrganizationListDto extends record({ isExternalUser: boolean, externalOrganizations: list(() => ServiceRequestExternalOrganizationDto) }) {}
export class ServiceRequestExternalOrganizationDto extends record({ id, name: text, address: text, contactName: text, contactPhone: text, provinceId: id, cityId: id, districtId: id, longitude: number, latitude: number, approximateAddress: text }) {}

export class IFormFile extends record({ contentType: text, contentDisposition: text, headers: map(), length: number, name: text, fileName: text }) {}
export class ValueTupleOfGuidAndString extends record({ item1: id, item2: text }) {}

@Injectable({ providedIn: 'root' })
export class ServiceRequestServiceProxy extends FieldServiceClient {
  /**
   * The query follows the order of this list, not the caller's, and names gain a capital: {
   * provinceId: 5, companyName: 'A' } goes out as CompanyName=A&ProvinceId=5. Values left out are
   * not sent.
   */
  getServiceRequests = this.getBy(
    'ServiceRequest/GetServiceRequests',
    {
      companyName: text,
      serviceRequestStatus: code<ServiceRequestStatus>(),
      serviceRequestType: id,
      priority: code<Priority>(),
      creationStartTime: date,
      creationEndTime: date,
      provinceId: id,
      cityId: id,
      districtId: id,
      source: code<Source>(),
      approveStartTime: date,
      approveEndTime: date,
      markTableDataFavorites: boolean,
      selectedRequestIds: list(id),
      pageType: code<PageType>(),
      sorting: text,
      maxResultCount: number,
      skipCount: number,
    },
    PagedResultDtoOfServiceRequestDto,
  );

  /**
   * No kind of answer is given, so success yields null, not the stored request. The body becomes
   * text at the call, before anyone subscribes; later changes to the record don't reach it.
   */
  createOrUpdateServiceRequestAsync(inputServiceRequest?: CreateOrUpdateRequestDto) {
    return this.post('ServiceRequest/CreateOrUpdateServiceRequestAsync', inputServiceRequest);
  }

  getDeviceBySerialNumber(serialNumber?: string) {
    return this.get('ServiceRequest/GetDeviceBySerialNumber', { serialNumber }, RequestDeviceDto);
  }

  deleteTempServiceRequestDevicePicture(id?: Id) {
    return this.delete('ServiceRequest/DeleteTempServiceRequestDevicePicture', { Id: id });
  }

  downloadServiceRequestDevicePicture(serviceRequestDevicePictureId?: EntityDtoOfInt64) {
    return this.post('ServiceRequest/DownloadServiceRequestDevicePicture', serviceRequestDevicePictureId, DownloadFileDto);
  }

  getCurrentUserExternalOrganizations() {
    return this.get('ServiceRequest/GetCurrentUserExternalOrganizations', {}, ServiceRequestExternalOrganizationListDto);
  }

  /**
   * The text travels in the query as `File`; undefined holds the body's place.
   */
  createServiceRequestTempFile(file?: string) {
    return this.post('ServiceRequest/CreateServiceRequestTempFile', undefined, ValueTupleOfGuidAndString, { File: file });
  }

  /**
   * With `value` the answer passes through unread, so the caller gets `unknown` and must narrow
   * it.
   */
  checkExternalOrganizationUserAsync() {
    return this.post('ServiceRequest/CheckExternalOrganizationUserAsync', undefined, value);
  }

  getServiceRequestDetail(id?: Id) {
    return this.get('ServiceRequest/GetServiceRequestDetail', { Id: id }, ServiceRequestDetailDto);
  }
}
