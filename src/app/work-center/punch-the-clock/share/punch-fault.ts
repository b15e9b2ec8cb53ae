import type { DeviceForPunchTheClockDto } from '../../../core/service-proxies/platform/punch-the-clock.records';
import type { WorkConfiguration } from '../../../core/service-proxies/platform/work-attendance.service-proxy';
import type { Place } from '../../../share/map/map-view';

export enum EnumWorkAttendanceErrorType {
  None = 0,
  NotInDeviceRange = 1,
  NotDeviceLocation = 2,
  NotSelectDevice = 3,
  PositioningFailed = 4,
}

export interface Circumstances {
  /** None where the company has none for this kind of punch. */
  rule?: Pick<WorkConfiguration, 'bindDevice' | 'radius'>;
  device?: Pick<DeviceForPunchTheClockDto, 'haveAddress'> & Partial<Place>;
  /** None when the phone could not find itself. */
  position?: Place;
  /** Whether the server finds the phone near enough to the device, once it has been asked. */
  isInRange?: boolean;
}

/** What is wrong with a punch. Undefined: that depends on its distance from the device, which only the server can tell. */
export function faultOf({ rule, device, position, isInRange }: Circumstances): EnumWorkAttendanceErrorType | undefined {
  if (!position) return EnumWorkAttendanceErrorType.PositioningFailed;
  if (!rule?.bindDevice) return EnumWorkAttendanceErrorType.None;
  if (!device) return EnumWorkAttendanceErrorType.NotSelectDevice;
  if (!device.haveAddress) return EnumWorkAttendanceErrorType.NotDeviceLocation;
  if (!rule.radius || isInRange) return EnumWorkAttendanceErrorType.None;
  return isInRange === false ? EnumWorkAttendanceErrorType.NotInDeviceRange : undefined;
}
