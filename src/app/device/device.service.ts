import { Injectable, signal } from '@angular/core';
import { Id } from '../core/service-proxies/kit/field';
import { DeviceListDto, GetGroupedDevicesResultDto } from '../core/service-proxies/platform/device.service-proxy';

/** How the device center was left for a device's page, so that it comes back the same. Kept until the app ends. */
@Injectable()
export class DeviceService {
  /** In pixels; 0: nothing to restore. */
  deviceListScrollDis = 0;
  /** How many rows were loaded, without which the place can't be found again. */
  deviceListLength = 0;
  /** The first page as it last came, and what it answered: a list page opened anew begins with it. */
  lastDevices: { question?: string; rows: DeviceListDto[] } = { rows: [] };
  deviceGroupScrollDis = 0;
  /** A device was opened from the group tree: its next load keeps the open groups and the place. */
  isRememberDis = false;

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
