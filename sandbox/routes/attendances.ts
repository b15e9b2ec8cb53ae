/*
 * Records when users check in, check out or inspect, and lists these punches again. A client can
 * pick a device, have its own distance to it checked, and then save the punch; saving doesn't
 * repeat the distance check but stores the fault the client reports. `punchRow` writes each punch
 * for both the latest records and the paged list, and `deviceForPunch` writes the device in it.
 */
import type { DeviceForPunchTheClockDto } from '../../src/app/core/service-proxies/platform/punch-the-clock.records';
import type { WorkAttendanceDto } from '../../src/app/core/service-proxies/platform/work-attendance.service-proxy';
import { distance, type Place, type Punch } from '../data/attendances';
import type { Device } from '../data/devices';
import { fullName } from '../data/people';
import { page } from './kit/paging';
import type { Routes, Sent } from './kit/route';
import { isoTime } from './shared';

export const routes: Routes = {
  'WorkAttendance/GetWorkConfigurations': ({ world, user }) => ({ items: world.attendances.rulesFor(user) }),
  'WorkAttendance/GetLatestWorkAttendanceRecord': ({ world, user }) => {
    // Gives undefined when the user has no punch of this kind, so that record is simply left
    // empty.
    const latest = (kind: Punch['kind']) => {
      const punch = world.attendances.latest(user, kind);
      return punch && punchRow(punch);
    };
    // People have text ids and users have numbers, hence `String`. The empty object lets a user
    // who isn't among the people through, with no organization name.
    const { organizationIds } = world.people.all.find(({ id }) => id === String(user.id)) ?? {};
    return {
      checkInRecord: latest(0),
      checkOutRecord: latest(1),
      inspectionRecord: latest(2),
      userName: fullName(user),
      organizationName: world.people.organizations.find(({ id }) => id === organizationIds?.[0])?.name,
    };
  },
  'WorkAttendance/VerifyLocationRange': ({ body }) => {
    const { longitude, latitude, deviceLongitude, deviceLatitude, range } = body();
    // A distance equal to the range still counts as within it.
    return distance({ longitude, latitude }, { longitude: deviceLongitude, latitude: deviceLatitude }) <= range;
  },
  'WorkAttendance/SaveWorkAttendance': ({ world, body, user }) => {
    const { workAttendanceType: kind, workAttendanceErrorType: fault, deviceId, longitude, latitude } = body();
    // Without a position, neither is sent.
    const position = longitude === undefined ? undefined : { longitude, latitude };
    world.attendances.add({ kind, user, device: world.devices.byId(deviceId), position, fault });
  },
  'WorkAttendance/GetWorkAttendances': ({ world, query, user }) => {
    const name = query.text('FilterName')?.toLowerCase() ?? '';
    // An empty name keeps everything, including punches without a device. As soon as there is a
    // name, those drop out, since they have no device name to match.
    const found = world.attendances.of(user).filter(({ device }) => !name || device?.data.name.toLowerCase().includes(name));
    return page(found, query, punchRow);
  },
  'Device/GetDeviceForPunchTheClock': ({ world, query }) => {
    const chosen = world.devices.byId(query.number('SelectedDeviceId'));
    // The chosen device moves to the front so that it is on the first page, and is taken out of
    // the rest so that it doesn't appear twice.
    const others = world.devices.all.filter(device => device !== chosen);
    return page(chosen ? [chosen, ...others] : others, query, deviceForPunch);
  },
};

/**
 * Only a missing longitude means that there is no address; a longitude of 0 counts as one.
 */
function deviceForPunch({ data: { id, name, serialNumber, longitude, latitude } }: Device): Sent<DeviceForPunchTheClockDto> {
  return { id, name, serialNumber, haveAddress: longitude !== undefined, longitude, latitude };
}

/**
 * The job number is the user's id filled up to four digits: 42 becomes E0042, while 12345 stays
 * whole as E12345. A fault of 0 stands for success.
 */
function punchRow({ kind, user, device, position, fault, time }: Punch): Sent<WorkAttendanceDto> {
  return {
    jobNumber: `E${String(user.id).padStart(4, '0')}`,
    device: device && deviceForPunch(device),
    locationName: position && placeName(position),
    dateTime: isoTime(time),
    enumWorkAttendanceType: kind,
    isSucceed: fault === 0,
    workAttendanceErrorType: fault,
  };
}

/**
 * The street is the same for every position; only the coordinates, rounded to four decimals, tell
 * places apart.
 */
function placeName({ longitude, latitude }: Place) {
  return `上海市浦东新区 Century Avenue (${latitude.toFixed(4)}, ${longitude.toFixed(4)})`;
}
