export enum EnumTab {
  tab1 = 'device-monitor',
  tab2 = 'current-alarm',
  tab3 = 'history-alarm',
  tab4 = 'history-data-query',
  tab5 = 'oem-device-info',
  tab6 = 'dashboard',
}

export interface DeviceTab {
  id: EnumTab;
  /** The key of its label. */
  label: string;
  /** What the user must hold to see it, below `Pages.Device.DevicesMonitor`. */
  permission?: string;
  /** Whether it is empty for a device that no gateway is bound to. */
  needsGateway?: boolean;
}

/** The tabs of a device's page, from left to right. */
export const deviceTabs: DeviceTab[] = [
  { id: EnumTab.tab1, label: 'Device.Configure' },
  { id: EnumTab.tab6, label: 'Device.Dashboard', permission: 'AppDataChart' },
  { id: EnumTab.tab2, label: 'Device.CurrentAlarms', permission: 'CurrentAlarm', needsGateway: true },
  { id: EnumTab.tab3, label: 'Device.HistoryAlarms', permission: 'HistoryAlarm', needsGateway: true },
  { id: EnumTab.tab4, label: 'Device.HistoryData', permission: 'HistoryData', needsGateway: true },
  { id: EnumTab.tab5, label: 'Device.BasicInfo' },
];
