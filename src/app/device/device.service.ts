import { Injectable } from '@angular/core';
import { Id } from '../core/service-proxies/kit/field';
import { GetGroupedDevicesResultDto } from '../core/service-proxies/platform/device.service-proxy';

/** How the device center was left for a device's page, so that it comes back the same. Kept until the app ends. */
@Injectable()
export class DeviceService {
  /** In pixels; 0: nothing to restore. */
  deviceListScrollDis = 0;
  /** How many rows were loaded, without which the place can't be found again. */
  deviceListLength = 0;
  deviceGroupScrollDis = 0;
  /** A device was opened from the group tree: its next load keeps the open groups and the place. */
  isRememberDis = false;

  private readonly expandStatusMap = new Map<Id, boolean>();

  /** Of the groups given, those whose ids are in `status` are open. All others stay as they are. */
  updateExpandStatus(groupData: GetGroupedDevicesResultDto[], status: Id[]): void {
    for (const { groupId } of groupData) this.expandStatusMap.set(groupId, status.includes(groupId));
  }

  isOpen(groupId: Id): boolean {
    return this.expandStatusMap.get(groupId) ?? false;
  }

  resetExpandStatusMap(): void {
    this.expandStatusMap.clear();
  }

  expandAll(groupData: GetGroupedDevicesResultDto[]): void {
    for (const { groupId, subGroups } of groupData) {
      this.expandStatusMap.set(groupId, true);
      this.expandAll(subGroups ?? []);
    }
  }
}
