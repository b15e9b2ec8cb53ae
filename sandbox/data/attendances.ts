import type { Device } from './devices';
import type { User } from './users';

export interface Place {
  longitude: number;
  latitude: number;
}

export interface Punch {
  /** 0 check-in, 1 check-out, 2 inspection. */
  kind: 0 | 1 | 2;
  user: User;
  device?: Device;
  position?: Place;
  /** 0: nothing is wrong with it. */
  fault: 0 | 1 | 2 | 3 | 4;
  time: number;
}

const hour = 3_600_000;

/** An inspection needs a device, and that the user stands near it. */
const rules = [
  { workRuleType: 1, bindDevice: false, radius: 0 },
  { workRuleType: 2, bindDevice: true, radius: 1000 },
] as const;

/** Who has punched the clock, when and where. */
export class Attendances {
  /** Newest first. */
  readonly all: Punch[] = [];

  constructor(users: User[], devices: Device[], begin: number) {
    for (let days = 12; days > 0; days--) {
      const device = devices[days % devices.length];
      const add = (kind: Punch['kind'], hours: number, more: Partial<Punch> = {}) =>
        this.add(
          { kind, user: users[0], position: { longitude: 121.5, latitude: 31.24 }, fault: 0, ...more },
          begin - days * 24 * hour + hours * hour,
        );
      add(0, 0);
      if (device) add(2, 3, days % 3 ? { device } : { device, fault: 4, position: undefined });
      add(1, 9);
    }
  }

  /** The company of `viewer` has none. */
  rulesFor({ userName }: User) {
    return userName === 'viewer' ? [] : [...rules];
  }

  add(punch: Omit<Punch, 'time'>, time = Date.now()) {
    this.all.unshift({ ...punch, time });
  }

  of(user: User) {
    return this.all.filter(punch => punch.user === user);
  }

  /** The user's last punch of a kind, if that was today. */
  latest(user: User, kind: Punch['kind']) {
    return this.of(user).find(punch => punch.kind === kind && punch.time > Date.now() - 12 * hour);
  }
}

/** In metres, near enough. */
export function distance(one: Place, other: Place): number {
  const degree = 111_320;
  const width = Math.cos((one.latitude * Math.PI) / 180);
  return degree * Math.hypot((one.longitude - other.longitude) * width, one.latitude - other.latitude);
}
