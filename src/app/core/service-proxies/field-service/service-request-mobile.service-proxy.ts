/*
 * Calls the ServiceRequestMobile endpoints: listing requests, reading one in detail, saving it,
 * handling its pictures and finding devices for it. The request records are shared with the H5
 * client, while the filter codes and the device list are declared here. Both lists are paged, each
 * answer bringing a total beside its items.
 */
import { Injectable } from '@angular/core';
import { FieldServiceClient } from '../kit/families';
import { code, Id, id, list, number, text } from '../kit/field';
import { record } from '../kit/record';
import { CreateOrUpdateServiceRequestDto, DownloadFileDto, EntityDtoOfInt64, PagedResultDtoOfServiceRequestDto, ServiceRequestDetailDto, ServiceRequestDevicePictureDto } from './service-request.records';

/** 0 high, 1 middle, 2 low. */
export enum Priority2 {
  /**
   * Members count up from 0, so their order is the code. A new one put in between would change the
   * meaning of those below it.
   */
  _0,
  _1,
  _2,
}
/** 0 pending, 1 accepted, 2 rejected. */
export enum ServiceRequestStatus2 {
  /**
   * Pending is 0, which is falsy: a check for "no status chosen" has to compare with undefined
   * instead of testing for truth.
   */
  _0,
  _1,
  _2,
}
/** 1 connected, 3 disconnected, 4 alarming, 5 unbound. */
export enum DeviceListByServiceRequestDtoDeviceState {
  _1 = 1,
  _3 = 3,
  _4 = 4,
  _5 = 5,
}

/**
 * The item class is given as a function because it is declared further down. Naming it directly
 * would fail while the module loads, as the extends clause runs at once.
 */
export class PagedResultDtoOfDeviceListByServiceRequestDto extends record({ totalCount: number, items: list(() => DeviceListByServiceRequestDto) }) {}
export class DeviceListByServiceRequestDto extends record({ name: text, serialNumber: text, deviceState: code<DeviceListByServiceRequestDtoDeviceState>(), deviceThumbnailPicture: text, virtualDeviceId: id, id }) {}

/** The client that the app's pages use. */
@Injectable({ providedIn: 'root' })
export class ServiceRequestMobileServiceProxy extends FieldServiceClient {
  /**
   * A field rather than a method: getBy builds the function once per instance from the path, the
   * described parameters and the answer's record. The status may also be an empty string, beside
   * the three codes.
   */
  getMobileServiceRequests = this.getBy(
    'ServiceRequestMobile/GetMobileServiceRequests',
    { deviceName: text, priority: code<Priority2>(), provinceId: id, cityId: id, districtId: id, serviceRequestType: id, serviceRequestStatus: code<ServiceRequestStatus2 | ''>(), sorting: text, maxResultCount: number, skipCount: number },
    PagedResultDtoOfServiceRequestDto,
  );

  getMobileServiceRequestDetail(id?: Id) {
    return this.get('ServiceRequestMobile/GetMobileServiceRequestDetail', { Id: id }, ServiceRequestDetailDto);
  }

  createOrUpdateServiceRequestAsync(input?: CreateOrUpdateServiceRequestDto) {
    // Names no record for the answer, unlike the H5 client's call of the same name, which passes
    // one.
    return this.post('ServiceRequestMobile/CreateOrUpdateServiceRequestAsync', input);
  }

  deleteTempServiceRequestDevicePicture(id?: Id) {
    return this.delete('ServiceRequestMobile/DeleteTempServiceRequestDevicePicture', { Id: id });
  }

  downloadServiceRequestDevicePicture(input?: EntityDtoOfInt64) {
    return this.post('ServiceRequestMobile/DownloadServiceRequestDevicePicture', input, DownloadFileDto);
  }

  getPicturesForEdit(id?: Id) {
    return this.get('ServiceRequestMobile/GetPicturesForEdit', { Id: id }, list(ServiceRequestDevicePictureDto));
  }

  /** The devices that can be put on a request. */
  getServiceRequestDevices(name?: string, sorting?: string, maxResultCount?: number, skipCount?: number) {
    // Parameters are renamed to capitalized keys here, whereas the request list uses its names as
    // they stand. For paging, a maximum of 20 and a skip of 40 ask for the third page.
    return this.get('ServiceRequestMobile/GetServiceRequestDevices', { Name: name, Sorting: sorting, MaxResultCount: maxResultCount, SkipCount: skipCount }, PagedResultDtoOfDeviceListByServiceRequestDto);
  }
}
