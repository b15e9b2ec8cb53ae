/*
 * Holds two fixed lists that pair a number with a name, and either hands out a whole list or looks
 * up one name in it.
 */
import { Injectable } from '@angular/core';

export class KeyValueItem {
  constructor(
    readonly id: number,
    readonly name = '',
  ) {}
}

/** What a device's life and its activation are called: in Chinese, whatever language the user has chosen. */
@Injectable({ providedIn: 'root' })
export class DeviceStateService {
  private readonly deviceStatusList = [
    new KeyValueItem(1, '库存'),
    new KeyValueItem(2, '已出库'),
    new KeyValueItem(3, '待安装'),
    new KeyValueItem(4, '已安装'),
    new KeyValueItem(5, '待测试'),
    new KeyValueItem(6, '停用'),
    new KeyValueItem(7, '设备故障'),
  ];
  /**
   * The entry for 0 has an empty name, so looking up 0 gives the same text as looking up an id
   * that isn't listed, such as 9.
   */
  private readonly activationStateList = [
    new KeyValueItem(0),
    new KeyValueItem(1, '激活成功'),
    new KeyValueItem(2, '未激活'),
    new KeyValueItem(3, '跨区域激活'),
    new KeyValueItem(4, '异常激活'),
  ];

  /**
   * Hands out the service's own array, not a copy; `readonly` guards it at compile time only.
   */
  getDeviceStatus(): readonly KeyValueItem[] {
    return this.deviceStatusList;
  }

  getActivationState(): readonly KeyValueItem[] {
    return this.activationStateList;
  }

  getDeviceStateNameById(id?: number): string {
    return nameOf(this.deviceStatusList, id);
  }

  getActivationStateNameById(id?: number): string {
    return nameOf(this.activationStateList, id);
  }
}

function nameOf(list: KeyValueItem[], id?: number): string {
  return list.find(item => item.id === id)?.name ?? '';
}
