import { Injectable } from '@angular/core';
import { DateTime } from 'luxon';
import { FieldServiceClient } from '../kit/families';
import { boolean, code, date, Id, id, list, map, number, one, text, value } from '../kit/field';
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
  getServiceRequests(
    companyName?: string,
    serviceRequestStatus?: ServiceRequestStatus,
    serviceRequestType?: Id,
    priority?: Priority,
    creationStartTime?: DateTime,
    creationEndTime?: DateTime,
    provinceId?: Id,
    cityId?: Id,
    districtId?: Id,
    source?: Source,
    approveStartTime?: DateTime,
    approveEndTime?: DateTime,
    markTableDataFavorites?: boolean,
    selectedRequestIds?: Id[],
    pageType?: PageType,
    sorting?: string,
    maxResultCount?: number,
    skipCount?: number,
  ) {
    return this.get(
      'ServiceRequest/GetServiceRequests',
      {
        CompanyName: companyName,
        ServiceRequestStatus: serviceRequestStatus,
        ServiceRequestType: serviceRequestType,
        Priority: priority,
        CreationStartTime: creationStartTime,
        CreationEndTime: creationEndTime,
        ProvinceId: provinceId,
        CityId: cityId,
        DistrictId: districtId,
        Source: source,
        ApproveStartTime: approveStartTime,
        ApproveEndTime: approveEndTime,
        MarkTableDataFavorites: markTableDataFavorites,
        SelectedRequestIds: selectedRequestIds,
        PageType: pageType,
        Sorting: sorting,
        MaxResultCount: maxResultCount,
        SkipCount: skipCount,
      },
      PagedResultDtoOfServiceRequestDto,
    );
  }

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

  createServiceRequestTempFile(file?: string) {
    return this.post('ServiceRequest/CreateServiceRequestTempFile', undefined, ValueTupleOfGuidAndString, { File: file });
  }

  checkExternalOrganizationUserAsync() {
    return this.post('ServiceRequest/CheckExternalOrganizationUserAsync', undefined, value);
  }

  getServiceRequestDetail(id?: Id) {
    return this.get('ServiceRequest/GetServiceRequestDetail', { Id: id }, ServiceRequestDetailDto);
  }
}
