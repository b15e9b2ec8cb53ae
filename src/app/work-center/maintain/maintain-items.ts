/** What is checked on a maintenance, with the fields of the report that hold whether it was done and what there is to say. */
export const maintainItems = [
  { label: 'Maintain.Inspection', flag: 'isCheckExposedDevice', memo: 'exposedDeviceMaintenanceMemo' },
  { label: 'Maintain.CheckInnerDevicePart', flag: 'isCheckInnerDevicePart', memo: 'innerDeviceMaintenanceMemo' },
  { label: 'Maintain.Exchange', flag: 'isChangeDeviceParts', memo: 'changeDevicePartMaintenanceMemo' },
  { label: 'Maintain.ChangeOil', flag: 'isChangeOil', memo: 'changeOilMaintenanceMemo' },
  { label: 'Maintain.FullFunctionCheck', flag: 'isCheckAllFunction', memo: 'checkAllMaintenanceMemo' },
  { label: 'Maintain.BackUpDeviceData', flag: 'isBackupWorkData', memo: 'backupDataMaintenanceMemo' },
  { label: 'Maintain.Suggest', flag: 'isAdvanced', memo: 'advancedMaintenanceMemo' },
] as const;

type Item = (typeof maintainItems)[number];

/** A field is absent until the user has touched it. */
export type MaintainReport = Partial<Record<Item['flag'], boolean> & Record<Item['memo'], string>>;

/** Without the memos of what wasn't done. */
export function reportedOnly(report: MaintainReport): MaintainReport {
  const dropped = new Set<string>(maintainItems.flatMap(({ flag, memo }) => (report[flag] ? [] : memo)));
  return Object.fromEntries(Object.entries(report).filter(([field]) => !dropped.has(field)));
}
