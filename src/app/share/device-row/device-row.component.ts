import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { UserConfiguration } from '../../../abp/user-configuration/user-configuration';
import { DeviceListDto } from '../../core/service-proxies/platform/device.service-proxy';
import { AppComponentBase } from '../app-component-base';
import { AppConsts } from '../app-consts';
import { VirtualDeviceMapState } from '../virtual-device/hub-records';
import { deviceDrawing } from './device-drawing';
import { stateMark } from './state-mark';

/** What every list of devices shows of one. Plain markup: thousands of them must scroll on a middling phone. */
@Component({
  selector: 'device-row',
  templateUrl: './device-row.component.html',
  styleUrl: './device-row.component.scss',
  host: { '[class.alarming]': 'device().deviceState === alarming' },
})
export class DeviceRowComponent extends AppComponentBase {
  private readonly user = inject(UserConfiguration);

  readonly device = input.required<DeviceListDto>();
  /** A list that is had anew tries again: on a weak line pictures fail that are there. */
  protected readonly isPictureMissing = linkedSignal({ source: this.device, computation: () => false });

  protected readonly alarming = VirtualDeviceMapState.Alarming;
  protected readonly mark = computed(() => stateMark(this.device(), this.user.isEnabled('Device.CustomStatus')));
  protected readonly picture = computed(() => {
    const path = this.device().thumbnailFilePath;
    return path && !this.isPictureMissing() ? AppConsts.remoteServiceBaseUrl + path : deviceDrawing();
  });
}
