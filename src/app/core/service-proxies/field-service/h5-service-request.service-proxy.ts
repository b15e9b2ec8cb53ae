/*
 * Calls the H5ServiceRequest endpoints of the field service, one per method. Each method hands the
 * inherited get, post or delete a path and its input, and all but the deletion also name the
 * record or field that describes the answer. The lookups of requests and devices take a tenant's
 * id as well, while those for pictures and files go by a single id.
 */
import { Injectable } from '@angular/core';
import { FieldServiceClient } from '../kit/families';
import { boolean, Id, list, one, value } from '../kit/field';
import { record } from '../kit/record';
import { RequestDeviceDto } from './request-device.records';
import { CreateOrUpdateServiceRequestDto, DownloadFileDto, EntityDtoOfInt64, ServiceRequestDeviceDto, ServiceRequestDevicePictureDto, ServiceRequestDto } from './service-request.records';

export class GetServiceRequestDetailDto extends record({ serviceRequest: one(() => ServiceRequestDto), serviceRequestDevice: one(() => ServiceRequestDeviceDto) }) {}
/**
 * Carries its own outcome beside the device, so a caller has to look at the fields and not only at
 * whether the call went through.
 */
export class GetDeviceBySerialNumberResultDto extends record({ succsss: boolean, errorCode: value, item: one(() => RequestDeviceDto) }) {}

@Injectable({ providedIn: 'root' })
export class H5ServiceRequestServiceProxy extends FieldServiceClient {
  createOrUpdateServiceRequestAsync(inputServiceRequest?: CreateOrUpdateServiceRequestDto) {
    return this.post('H5ServiceRequest/CreateOrUpdateServiceRequestAsync', inputServiceRequest, value);
  }

  getServiceRequestByDeviceId(tenantId?: Id, deviceId?: Id) {
    return this.get('H5ServiceRequest/GetServiceRequestByDeviceId', { tenantId, deviceId }, list(ServiceRequestDto));
  }

  /**
   * All three ids have the same type, so the compiler won't notice if two are swapped. The order
   * differs from getDeviceBySerialNumber, where the device comes last after a serial number.
   */
  getServiceRequestDetail(tenantId?: Id, requestId?: Id, deviceId?: Id) {
    return this.get('H5ServiceRequest/GetServiceRequestDetail', { tenantId, requestId, deviceId }, GetServiceRequestDetailDto);
  }

  getDeviceBySerialNumber(tenantId?: Id, serialNumber?: string, deviceId?: Id) {
    return this.get('H5ServiceRequest/GetDeviceBySerialNumber', { tenantId, serialNumber, deviceId }, GetDeviceBySerialNumberResultDto);
  }

  deleteTempServiceRequestDevicePicture(id?: Id) {
    return this.delete('H5ServiceRequest/DeleteTempServiceRequestDevicePicture', { Id: id });
  }

  /**
   * The id travels wrapped in a record as the body of a post. The answer names a file by id and
   * name; it isn't described as the file's content.
   */
  downloadServiceRequestDevicePicture(serviceRequestDeviceId?: EntityDtoOfInt64) {
    return this.post('H5ServiceRequest/DownloadServiceRequestDevicePicture', serviceRequestDeviceId, DownloadFileDto);
  }

  getPicturesForEdit(id?: Id) {
    return this.get('H5ServiceRequest/GetPicturesForEdit', { Id: id }, list(ServiceRequestDevicePictureDto));
  }

  getTempFile(tempFileId?: Id) {
    return this.get('H5ServiceRequest/GetTempFile', { tempFileId }, value);
  }
}
