/*
 * Flattens groups and their devices into one list of lines, following which groups are open.
 * `DeviceService` holds that state by group id, so a toggle writes there and the lines are derived
 * from it.
 */
import { Component, computed, inject, input } from '@angular/core';
import { DeviceListDto, GetGroupedDevicesResultDto } from '../../../core/service-proxies/platform/device.service-proxy';
import { RowSource } from '../../../share/calls/paged-list';
import { DeviceRowComponent } from '../../../share/device-row/device-row.component';
import { RowDirective } from '../../../share/rows/row.directive';
import { RowsComponent } from '../../../share/rows/rows.component';
import { DeviceService } from '../../device.service';
import { deviceOpener } from '../../shared/device-opener';
import { TreeRow, treeRows } from './tree-rows';

/** The groups, to open and close, with their devices. One list of lines: a search opens every group, of thousands of devices too. */
@Component({
  selector: 'device-tree-group',
  templateUrl: './device-tree-group.page.html',
  styleUrl: './device-tree-group.page.scss',
  imports: [DeviceRowComponent, RowDirective, RowsComponent],
})
export class DeviceTreeGroupPage {
  private readonly left = inject(DeviceService);
  private readonly openDevice = deviceOpener();

  readonly groups = input.required<RowSource<GetGroupedDevicesResultDto>>();

  protected readonly rows = computed(() => treeRows(this.groups().rows(), group => this.isOpen(group)));

  protected idOf({ group, device }: TreeRow): unknown {
    // The prefix keeps the keys apart: device 7 becomes "device 7" and can't be taken for group 7.
    return group ? group.groupId : `device ${device?.id}`;
  }

  protected isOpen({ groupId }: GetGroupedDevicesResultDto): boolean {
    return this.left.isOpen(groupId);
  }

  protected toggle(group: GetGroupedDevicesResultDto): void {
    // Writes the opposite of what `isOpen` reads, so both must use the same group id.
    this.left.updateExpandStatus(group.groupId, !this.isOpen(group));
  }

  protected goDeviceDetail(device: DeviceListDto): void {
    // The list is told before the device opens, as `DeviceGroupPage` later relies on `isLeft` to
    // keep the groups open.
    this.groups().leave();
    this.openDevice(device);
  }
}
