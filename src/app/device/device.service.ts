import { Injectable, signal } from '@angular/core';
import { Id } from '../core/service-proxies/kit/field';
import { ListPlace } from '../share/calls/list-place';
import { DeviceListDto, GetGroupedDevicesResultDto } from '../core/service-proxies/platform/device.service-proxy';

/** How the device center was left for a device's page, so that it comes back the same. Kept until the app ends. */
@Injectable()
export class DeviceService {
  readonly list = new ListPlace<DeviceListDto>();
  readonly groups = new ListPlace<GetGroupedDevicesResultDto>();

  private readonly expandStatusMap = signal<ReadonlyMap<Id, boolean>>(new Map());

  /** Of the groups given, those whose ids are in `status` are open. All others stay as they are. */
  updateExpandStatus(groupData: GetGroupedDevicesResultDto[], status: Id[]): void {
    this.expandStatusMap.update(map => new Map([...map, ...groupData.map(({ groupId }) => [groupId, status.includes(groupId)] as const)]));
  }

  isOpen(groupId: Id): boolean {
    return this.expandStatusMap().get(groupId) ?? false;
  }

  resetExpandStatusMap(): void {
    this.expandStatusMap.set(new Map());
  }

  expandAll(groupData: GetGroupedDevicesResultDto[]): void {
    const below = (groups: GetGroupedDevicesResultDto[]): Id[] => groups.flatMap(group => [group.groupId, ...below(group.subGroups ?? [])]);
    this.expandStatusMap.update(map => new Map([...map, ...below(groupData).map(id => [id, true] as const)]));
  }
}
