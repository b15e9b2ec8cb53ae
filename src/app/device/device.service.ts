import { Injectable, signal } from '@angular/core';
import { Id } from '../core/service-proxies/kit/field';
import { ListPlace } from '../share/calls/list-place';
import { DeviceListDto, GetGroupedDevicesResultDto } from '../core/service-proxies/platform/device.service-proxy';

/** How the device center was left for a device's page, so that it comes back the same. Kept until the app ends. */
@Injectable()
export class DeviceService {
  readonly list = new ListPlace<DeviceListDto>();
  readonly groups = new ListPlace<GetGroupedDevicesResultDto, { filter: string }>();

  /** Whether those groups are open that the user has opened or closed himself. */
  private readonly expandStatusMap = signal<ReadonlyMap<Id, boolean>>(new Map());

  updateExpandStatus(groupId: Id, isOpen: boolean): void {
    this.expandStatusMap.update(map => new Map([...map, [groupId, isOpen]]));
  }

  /** A search opens all that it finds. */
  isOpen(groupId: Id): boolean {
    return this.expandStatusMap().get(groupId) ?? Boolean(this.groups.question()?.filter);
  }

  resetExpandStatusMap(): void {
    this.expandStatusMap.set(new Map());
  }
}
