import { Chance } from './chance';
import type { ChangeFeed } from './changes';
import type { Device, Devices } from './devices';
import { day, isBeyond, spansBeyond, type Limit } from './life';
import type { Value } from './variables';

export interface Alarm {
  id: number;
  device: Device;
  name: string;
  message: string;
  /** 0 warning, 1 minor, 2 major, 3 critical. */
  level: 0 | 1 | 2 | 3;
  variableName: string;
  /** The code of the data source that raised it. */
  source: string;
  value: Value;
  /** What ends it by itself. */
  limit?: Limit;
  triggeredTime: number;
  recoveryTime?: number;
  confirmTime?: number;
  confirmUserName?: string;
}

/** As alarm records carry it: 0 triggered, 1 triggered and confirmed, 2 over, 3 over and confirmed. */
export function recordState({ recoveryTime, confirmTime }: Alarm) {
  if (recoveryTime) return confirmTime ? 3 : 2;
  return confirmTime ? 1 : 0;
}

/** As live alarms carry it, where 1 and 4 are those that are up. */
export function liveState(alarm: Alarm) {
  return ([1, 4, 2, 0] as const)[recordState(alarm)];
}

interface AlarmKind {
  name: string;
  message: string;
  level: 0 | 1 | 2 | 3;
  variableName: string;
  /** What the variable stood at. */
  value: Value;
  limit?: Limit;
}

/** Those that tests, and people trying things by hand, can raise by name. */
const kinds: AlarmKind[] = [
  { name: 'High temperature', message: 'Temperature above 110 °C', level: 2, variableName: 'temperature', value: 112.4 },
  { name: 'Low water level', message: 'Water level below 40 %', level: 3, variableName: 'level', value: 31 },
  { name: '压力过高', message: '蒸汽压力超过上限，请检查安全阀', level: 3, variableName: 'pressure', value: 41.5 },
  { name: 'Pump overload', message: 'The pump draws more than its rated current', level: 1, variableName: 'speed', value: 1710 },
  { name: 'Door open', message: 'The cabinet door stands open while the machine is running', level: 0, variableName: 'door', value: 1 },
];

export class Alarms {
  /** Newest first. */
  readonly all: Alarm[] = [];
  /** Those that limits hold up, by device and name: they are looked for each second. */
  private readonly held = new Map<string, Alarm>();
  private lastId = 0;

  constructor(
    devices: Devices,
    begin: number,
    private readonly feed: ChangeFeed,
    areLiving: boolean,
  ) {
    const chance = new Chance(11);
    for (const device of devices.all) {
      if (areLiving) this.remember(device, begin);
      else if (device.data.equipment === 'boiler') this.fillDay(device, begin);
      else if (device.data.isOnline && device.data.isBound) this.fill(device, begin, chance);
    }
    this.all.sort((one, other) => other.triggeredTime - one.triggeredTime);
  }

  of(device: Device) {
    return this.all.filter(alarm => alarm.device === device);
  }

  /** Raises an alarm, unless one of its name is still up on the device. */
  trigger(device: Device, wanted: Partial<AlarmKind> = {}) {
    const kind = kinds.find(({ name }) => name === wanted.name) ?? kinds[device.id % kinds.length];
    const name = wanted.name ?? kind.name;
    const standing = this.all.find(alarm => alarm.device === device && alarm.name === name && !alarm.recoveryTime);
    if (standing) return standing;
    const alarm = this.make(device, { ...kind, ...wanted, name }, Date.now());
    this.all.unshift(alarm);
    this.tell(alarm);
    return alarm;
  }

  /** Raises and ends what the limits of a living machine say. Gives those that are new. */
  watch(device: Device, time: number): Alarm[] {
    const { machine } = device.life;
    const values = device.life.at(time);
    return (machine.limits ?? []).flatMap(limit => {
      const isUp = isBeyond(limit, values);
      if (!isUp && !device.activeAlarms) return [];
      const standing = this.held.get(keyOf(device, limit));
      if (standing && !isUp) this.recover(standing);
      if (standing || !isUp) return [];
      const { lastId } = this;
      const alarm = this.trigger(device, { ...limit, limit, value: rounded(values[limit.variableName]) });
      // One of this name may have been raised by hand.
      return alarm.id > lastId ? alarm : [];
    });
  }

  recover(alarm: Alarm) {
    if (alarm.recoveryTime) return;
    this.end(alarm, Date.now());
    this.tell(alarm);
  }

  confirm(alarm: Alarm, userName: string) {
    Object.assign(alarm, { confirmTime: Date.now(), confirmUserName: userName });
    this.tell(alarm);
  }

  /** Raises many at the same instant, as a power cut does. Every two of them read alike. */
  cutPower(device: Device, count: number) {
    const now = Date.now();
    for (let index = 0; index < count; index++) {
      const message = `Line ${Math.floor(index / 2) + 1} has no power`;
      const alarm = this.make(device, { ...kinds[0], name: 'Power cut', message }, now);
      this.all.unshift(alarm);
      this.tell(alarm);
    }
  }

  private tell(alarm: Alarm) {
    this.feed.tell('alarm', alarm);
    this.feed.tell('connection', alarm.device);
  }

  private make(device: Device, kind: AlarmKind, triggeredTime: number): Alarm {
    device.activeAlarms++;
    const alarm: Alarm = { ...kind, id: ++this.lastId, device, source: '1', triggeredTime };
    if (alarm.limit) this.held.set(keyOf(device, alarm), alarm);
    return alarm;
  }

  private end(alarm: Alarm, recoveryTime: number) {
    alarm.device.activeAlarms--;
    Object.assign(alarm, { recoveryTime });
    if (alarm.limit) this.held.delete(keyOf(alarm.device, alarm));
  }

  /** What a machine's usual days have brought in the last week. */
  private remember(device: Device, begin: number) {
    if (!device.data.isOnline || !device.data.isBound) return;
    const { machine } = device.life;
    const today = begin - device.life.timeOfDay(begin);
    for (const limit of machine.limits ?? []) {
      for (const { start, end, value } of spansBeyond(machine, limit)) {
        for (let midnight = today - 6 * day; midnight <= today; midnight += day) {
          if (midnight + start > begin) continue;
          const alarm = this.make(device, { ...limit, limit, value: rounded(value) }, midnight + start);
          if (midnight + end < begin) this.end(alarm, midnight + end);
          if (midnight < today) Object.assign(alarm, { confirmTime: alarm.triggeredTime + 120_000, confirmUserName: 'demo' });
          this.all.push(alarm);
        }
      }
    }
  }

  /** 120 alarms of half a day: enough for several pages. All are over. */
  private fillDay(device: Device, begin: number) {
    for (let index = 119; index >= 0; index--) {
      const alarm = this.make(device, kinds[index % kinds.length], begin - (day / 2) * ((index + 0.5) / 120));
      this.end(alarm, alarm.triggeredTime + 120_000);
      if (index % 3 === 0) Object.assign(alarm, { confirmTime: alarm.recoveryTime, confirmUserName: 'demo' });
      this.all.push(alarm);
    }
  }

  private fill(device: Device, begin: number, chance: Chance) {
    const count = device.data.alarms ?? Math.max(0, Math.floor(chance.between(-6, 3)));
    for (const kind of kinds.slice(0, count)) this.all.push(this.make(device, kind, begin - chance.between(60_000, day)));
  }
}

function keyOf({ id }: Device, { name }: { name: string }) {
  return `${id} ${name}`;
}

function rounded(value: Value) {
  return Number(Number(value).toFixed(1));
}
