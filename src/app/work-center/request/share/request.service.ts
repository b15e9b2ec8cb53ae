import { Injectable, Signal, signal } from '@angular/core';
import { DateTime } from 'luxon';
import {
  CreateOrUpdateServiceRequestDto,
  ServiceRequestDeviceDto,
  ServiceRequestDeviceInputDto,
  ServiceRequestDevicePictureInputDto,
} from '../../../core/service-proxies/field-service/service-request.records';
import { Id } from '../../../core/service-proxies/kit/field';
import { Upload, Uploads } from '../../shared/uploads/uploads';
import { RequestMedium, requestUploads } from './media';
import { EnumRequestPriorityType, EnumRequestSourceType } from './request-kinds';

export interface RequestForm {
  companyName: string;
  provinceId: Id | null;
  cityId: Id | null;
  districtId: Id | null;
  address: string;
  contactName: string;
  phoneNumber: string;
  priority: EnumRequestPriorityType;
  dueDate: DateTime | null;
  remark: string;
}

const emptyForm: RequestForm = {
  companyName: '',
  provinceId: null,
  cityId: null,
  districtId: null,
  address: '',
  contactName: '',
  phoneNumber: '',
  priority: EnumRequestPriorityType.MIDDLE,
  dueDate: null,
  remark: '',
};

/** The request that is being filled in, for the pages that it takes. It lasts until the next one is begun. */
@Injectable()
export class RequestService {
  readonly requestForm = signal(emptyForm);
  readonly requestDevice = signal<readonly ServiceRequestDeviceDto[]>([]);
  /** Those of a device that has been taken out stay: it may come back. */
  readonly requestPics = new Uploads<RequestMedium, Id>(requestUploads);

  /** Whether the last one is still being sent. Its pictures go first. */
  isSending: Signal<boolean> = signal(false);
  private isKept = false;

  /** For one that couldn't be sent and has been left meanwhile. */
  keep(): void {
    this.isKept = true;
  }

  /** Begins the next one, which is first what has been kept. */
  begin(): void {
    if (!this.isKept) this.clean();
    this.isKept = false;
  }

  clean(): void {
    this.requestForm.set(emptyForm);
    this.requestDevice.set([]);
    this.requestPics.clear();
  }

  changeDevice(deviceId: Id, change: Partial<Pick<ServiceRequestDeviceDto, 'description' | 'malfunctionCode'>>): void {
    this.requestDevice.update(devices =>
      devices.map(device => (device.deviceId === deviceId ? new ServiceRequestDeviceDto({ ...device, ...change }) : device)),
    );
  }

  /** Whether it belongs to a device of the request. */
  isSent({ about }: Upload<RequestMedium, Id>): boolean {
    return this.requestDevice().some(({ deviceId }) => deviceId === about);
  }

  sentPics(): ServiceRequestDevicePictureInputDto[] {
    return this.requestPics.all().flatMap(upload => {
      const { id: fileId, filePath } = upload.answer() ?? {};
      return this.isSent(upload) ? new ServiceRequestDevicePictureInputDto({ deviceId: upload.about, fileId, filePath }) : [];
    });
  }

  /** The request as it stands, but for its pictures. */
  body(approximateAddress: string): CreateOrUpdateServiceRequestDto {
    const { provinceId, cityId, districtId, dueDate, remark, ...form } = this.requestForm();
    return new CreateOrUpdateServiceRequestDto({
      ...form,
      source: EnumRequestSourceType.APP,
      provinceId: provinceId ?? undefined,
      cityId: cityId ?? undefined,
      districtId: districtId ?? undefined,
      approximateAddress,
      // The first moment of that day where the user is.
      dueDate: dueDate?.setZone('system', { keepLocalTime: true }),
      remark: remark || undefined,
      serviceRequestDevices: this.requestDevice().map(
        ({ deviceId, description, malfunctionCode, deviceName, serialNumber }) =>
          new ServiceRequestDeviceInputDto({ deviceId, description, malfunctionCode, deviceName, serialNumber }),
      ),
    });
  }
}
