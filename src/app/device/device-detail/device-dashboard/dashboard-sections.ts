export enum EnumDashboardTab {
  AlarmRecord = 0,
  CurrentData = 1,
  HistoryChart = 2,
  HistoryData = 3,
  EventRecord = 4,
}

interface DashboardSection {
  key: EnumDashboardTab;
  label: string;
  /** What the user must hold to see it, below `Pages.Device.DevicesMonitor.AppDataChart`. */
  permission: string;
  /** Whether it shows what the platform only stores for tenants who have subscribed to that. */
  isStored?: boolean;
}

/** From top to bottom. */
export const dashboardSections: DashboardSection[] = [
  { key: EnumDashboardTab.AlarmRecord, label: 'Device.AlarmsRecord', permission: 'AlarmRecord' },
  { key: EnumDashboardTab.CurrentData, label: 'Device.CurrentData', permission: 'RealTimeDataTable' },
  { key: EnumDashboardTab.HistoryChart, label: 'Device.HistoryCharts', permission: 'HistoricalCurve', isStored: true },
  { key: EnumDashboardTab.HistoryData, label: 'Device.HistoryDatas', permission: 'HistoricalDataTable', isStored: true },
  { key: EnumDashboardTab.EventRecord, label: 'Device.EventRecord', permission: 'EventRecord' },
];
