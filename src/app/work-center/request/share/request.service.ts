import { inject, Injectable, signal } from '@angular/core';
import { DateTime } from 'luxon';
import { map, Observable, of, tap } from 'rxjs';
import {
  CreateOrUpdateServiceRequestDto,
  ServiceRequestDeviceDto,
  ServiceRequestDeviceInputDto,
  ServiceRequestDevicePictureInputDto,
} from '../../../core/service-proxies/field-service/service-request.records';
import { Id } from '../../../core/service-proxies/kit/field';
import type { Json } from '../../../core/service-proxies/kit/record';
import { rows } from '../../../core/service-proxies/kit/rows';
import { QueryRegionDto, RegionServiceProxy } from '../../../core/service-proxies/platform/region.service-proxy';
import { Choice } from '../../../share/entry/choice-field.component';
import { Drafts } from '../../shared/drafts';
import { Arrived, Upload, Uploads } from '../../shared/uploads/uploads';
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

/** A request that was being filled in when the app ended. */
interface RequestLeft {
  form: Omit<RequestForm, 'dueDate'> & { dueDate: string | null };
  devices: Json<ServiceRequestDeviceDto>[];
  pics: Arrived<RequestMedium, Id>[];
  /** They name those of the form. Earlier versions of the app have left none. */
  regions?: [within: string, found: Choice<Id>[]][];
}

/** The name of its draft. */
export const newRequest = 'service request';

/** The request that is being filled in, for the pages that it takes. One that couldn't be sent is still there when the next is begun. */
@Injectable()
export class RequestService {
  private readonly drafts = inject(Drafts);
  private readonly regions = inject(RegionServiceProxy);
  private readonly knownRegions = new Map<string, Choice<Id>[]>();

  readonly requestForm = signal(emptyForm);
  readonly requestDevice = signal<readonly ServiceRequestDeviceDto[]>([]);
  /** Those of a device that has been taken out stay: it may come back. */
  readonly requestPics = new Uploads<RequestMedium, Id>(requestUploads());

  /** Whether the last one is on its way, or has had neither a yes nor a no. */
  get mayArrive(): boolean {
    const draft = this.drafts.of(newRequest, this.begin);
    return draft.isUnderWay() || draft.mayHaveArrived;
  }

  /** What its draft holds. */
  readonly begin = (left?: RequestLeft): this => {
    if (left) {
      for (const [within, found] of left.regions ?? []) this.knownRegions.set(within, found);
      const { dueDate, ...form } = left.form;
      this.requestDevice.set(left.devices.map(device => ServiceRequestDeviceDto.fromJS(device)));
      this.requestPics.restore(left.pics);
      this.requestForm.set({ ...form, dueDate: dueDate ? DateTime.fromISO(dueDate) : null });
    }
    return this;
  };

  leftBehind(): object | undefined {
    const [form, devices] = [this.requestForm(), this.requestDevice()];
    if (form === emptyForm && !devices.length) return undefined;
    return { form, devices, pics: this.requestPics.leftBehind(), regions: [...this.knownRegions] };
  }

  end(): void {
    this.requestForm.set(emptyForm);
    this.requestDevice.set([]);
    this.requestPics.clear();
  }

  /** Those that have been had once are there without a line, too: a request that is begun again names its own. */
  regionsIn(within: Partial<QueryRegionDto>): Observable<Choice<Id>[]> {
    const key = JSON.stringify(within);
    const known = this.knownRegions.get(key);
    if (known) return of(known);
    return this.regions.queryRegion(new QueryRegionDto(within)).pipe(
      map(regions => rows(regions).map(({ regionId, name }) => ({ value: regionId, name }))),
      tap(found => found.length && this.knownRegions.set(key, found)),
    );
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
