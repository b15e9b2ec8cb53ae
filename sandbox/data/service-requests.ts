import type { Device } from './devices';
import { fullName } from './people';
import type { TempFiles } from './temp-files';
import type { User } from './users';

type Id = number | string;

/** What the form says and what became of it, as the app reads it. */
interface Facts {
  companyName?: string;
  contactName?: string;
  phoneNumber?: string;
  address?: string;
  longitude?: number;
  latitude?: number;
  /** 1: this app. */
  source?: 0 | 1 | 2 | 3 | 4;
  /** 0 high, 1 middle, 2 low. */
  priority?: 0 | 1 | 2;
  dueDate?: string;
  remark?: string;
  /** 0 pending, 1 accepted, 2 rejected. */
  serviceRequestStatus: 0 | 1 | 2;
  approveUserName?: string;
  approveTime?: string;
  rejectReason?: string;
}

export interface ServiceRequest {
  id: number;
  creator: User;
  creationTime: number;
  facts: Facts;
  devices: { device: Device; description?: string; malfunctionCode?: string }[];
  pictures: { deviceId: Id; fileId: Id; filePath: string }[];
}

const hour = 3_600_000;

/** What customers and staff ask the field service for. */
export class ServiceRequests {
  /** Newest first. */
  readonly all: ServiceRequest[] = [];

  byId(id: Id | undefined) {
    return this.all.find(request => request.id === Number(id));
  }

  add(request: Omit<ServiceRequest, 'id' | 'creationTime'>, creationTime = Date.now()) {
    this.all.unshift({ ...request, id: this.all.length + 1, creationTime });
  }
}

/** Requests of every state, priority and source. The newest has more devices than a page shows, the next one no position. */
export function seedServiceRequests(requests: ServiceRequests, files: TempFiles, [demo, viewer]: User[], devices: Device[], begin: number) {
  // A platform may be started without machines.
  if (!devices.length) return;
  const broken = (index: number) => ({
    device: devices[index % devices.length],
    description: `Fault ${index + 1}`,
    malfunctionCode: `E${index}`,
  });
  const picture = (index: number, ...colour: [number, number, number]) => {
    const fileId = files.addPicture(...colour);
    return { deviceId: broken(index).device.id, fileId, filePath: fileAddress(fileId) };
  };
  for (let index = 24; index >= 0; index--) {
    const serviceRequestStatus = (index % 3) as 0 | 1 | 2;
    const facts: Facts = {
      companyName: index % 2 ? '苏州精密机械' : 'Acme Foods',
      contactName: fullName(demo),
      phoneNumber: demo.phoneNumber,
      address: index % 2 ? '工业园区星湖街 328 号' : 'Century Avenue 88',
      longitude: index === 1 ? 0 : 120.62,
      latitude: index === 1 ? 0 : 31.3,
      source: (index % 5) as Facts['source'],
      priority: (Math.floor(index / 3) % 3) as Facts['priority'],
      dueDate: new Date(begin + 72 * hour).toISOString(),
      remark: 'Please call before you come. 请提前联系。',
      serviceRequestStatus,
      ...(serviceRequestStatus && { approveUserName: fullName(viewer), approveTime: new Date(begin - index * hour).toISOString() }),
      ...(serviceRequestStatus === 2 && { rejectReason: 'The machine is under guarantee of its maker.' }),
    };
    const request = index
      ? { devices: [broken(index)], pictures: [] }
      : {
          devices: [0, 1, 2, 3, 4, 5].map(broken),
          pictures: [picture(0, 200, 80, 60), picture(0, 60, 120, 200), picture(1, 90, 170, 90)],
        };
    requests.add({ creator: demo, facts, ...request }, begin - (index + 2) * hour);
  }
}

/** Where a picture or video is to be had. It ends as the file's name does: by that the app tells one from the other. */
export function fileAddress(fileId: Id) {
  return `/FsmTempFile/GetTempFile?name=${fileId}`;
}
