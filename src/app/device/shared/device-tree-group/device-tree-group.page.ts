/*
 * Flattens the groups and their devices into one list of lines, of which the virtual scroll
 * renders only those near the visible part. Which groups are open is kept in DeviceService:
 * toggling writes there, and the lines are worked out from it. Opening a device also leaves the
 * scroll offset there.
 */
import { CdkFixedSizeVirtualScroll, CdkVirtualForOf, CdkVirtualScrollViewport } from '@angular/cdk/scrolling';
import { Component, computed, inject, input, viewChild } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { chevronForward } from 'ionicons/icons';
import { DeviceListDto, GetGroupedDevicesResultDto } from '../../../core/service-proxies/platform/device.service-proxy';
import { DeviceRowComponent } from '../../../share/device-row/device-row.component';
import { DeviceService } from '../../device.service';
import { openDevice } from '../open-device';
import { remToPixels } from '../../../share/utils/virtual-rows';
import { treeRows } from './tree-rows';

/** The groups, to open and close, with their devices. One list of lines: a search opens every group, of thousands of devices too. */
@Component({
  selector: 'device-tree-group',
  templateUrl: './device-tree-group.page.html',
  styleUrl: './device-tree-group.page.scss',
  imports: [CdkFixedSizeVirtualScroll, CdkVirtualForOf, CdkVirtualScrollViewport, DeviceRowComponent, IonIcon],
})
export class DeviceTreeGroupPage {
  private readonly left = inject(DeviceService);
  private readonly nav = inject(NavController);

  readonly groupData = input.required<GetGroupedDevicesResultDto[]>();
  readonly viewport = viewChild.required(CdkVirtualScrollViewport);

  /**
   * The fixed-size scroll strategy computes positions from this one height, so each line must
   * really be 4rem high: 64 pixels at a root font size of 16.
   */
  protected readonly rowHeight = remToPixels(4);
  protected readonly rows = computed(() => treeRows(this.groupData(), group => this.isOpen(group)));

  constructor() {
    addIcons({ chevronForward });
  }

  protected isOpen({ groupId }: GetGroupedDevicesResultDto): boolean {
    return this.left.isOpen(groupId);
  }

  protected toggle(group: GetGroupedDevicesResultDto): void {
    // The second argument holds the ids to be open: none closes an open group, its own id opens a
    // closed one.
    this.left.updateExpandStatus([group], this.isOpen(group) ? [] : [group.groupId]);
  }

  protected goDeviceDetail(device: DeviceListDto): void {
    // Measured before navigating, while the list is still laid out on screen.
    this.left.deviceGroupScrollDis = this.viewport().measureScrollOffset();
    this.left.isRememberDis = true;
    openDevice(this.nav, device);
  }
}
