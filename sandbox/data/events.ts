/*
 * Keeps machine events in one list, newest first, and tells the change feed when one is added or
 * ends. The constructor fills in the past without telling anybody: in a living world from the
 * deeds of usual days, otherwise with 120 events of the first device. Afterwards trigger puts
 * events at the front, and recover closes them in place.
 */
import type { ChangeFeed } from './changes';
import type { Device, Devices } from './devices';
import { day } from './life';

/** Something a machine reports that is no alarm, such as a batch that ended. */
export interface MachineEvent {
  id: number;
  device: Device;
  name: string;
  content: string;
  group: string;
  variableName: string;
  triggeredTime: number;
  recoveryTime?: number;
}

type EventKind = Pick<MachineEvent, 'name' | 'content' | 'group' | 'variableName'>;

const kinds: EventKind[] = [
  { name: 'Pump started', content: 'The feed pump was switched on', group: 'Operation', variableName: 'pump' },
  { name: '模式切换', content: '运行模式已切换为自动', group: '运行', variableName: 'mode' },
  {
    name: 'Maintenance due',
    content: 'The burner has run 500 hours since its last inspection',
    group: 'Maintenance',
    variableName: 'working hours',
  },
];

const week = 7 * day;

export class Events {
  /** Newest first. */
  readonly all: MachineEvent[] = [];
  readonly groupNames = kinds.map(({ group }) => group);

  constructor(
    devices: Devices,
    begin: number,
    private readonly feed: ChangeFeed,
    areLiving: boolean,
  ) {
    if (areLiving) {
      for (const device of devices.all) if (device.data.isOnline && device.data.isBound) this.remember(device, begin);
      // Events come in device by device and deed by deed, so only sorting puts the newest first.
      // Ids were given before that and don't follow the time.
      this.all.sort((one, other) => other.triggeredTime - one.triggeredTime);
      return;
    }
    const device = devices.all[0];
    if (!device) return;
    for (let index = 0; index < 120; index++) {
      // Steps of 0.85 × 168 / 120 = 1.19 hours, the newest half a step, about 36 minutes, before
      // `begin`.
      const triggeredTime = begin - (week * 0.85 * (index + 0.5)) / 120;
      // The two newest are still going on.
      const recoveryTime = index < 2 ? undefined : triggeredTime + 600_000;
      this.all.push({ id: 120 - index, device, ...kinds[index % kinds.length], triggeredTime, recoveryTime });
    }
  }

  of(device: Device) {
    return this.all.filter(event => event.device === device);
  }

  trigger(device: Device, wanted: Partial<EventKind> = {}) {
    // With an unknown name, what `wanted` leaves out comes from the first kind.
    const kind = kinds.find(({ name }) => name === wanted.name) ?? kinds[0];
    const event: MachineEvent = { id: this.all.length + 1, device, ...kind, ...wanted, triggeredTime: Date.now() };
    this.all.unshift(event);
    this.feed.tell('event', event);
    return event;
  }

  recover(event: MachineEvent) {
    if (event.recoveryTime) return;
    event.recoveryTime = Date.now();
    this.feed.tell('event', event);
  }

  /** What people have done with a machine on the usual days of the last week. */
  private remember(device: Device, begin: number) {
    // The machine's own day, not the calendar's: at hour 15.1 it began 15.1 hours before `begin`.
    const today = begin - device.life.timeOfDay(begin);
    for (const { hour, name, content, writes } of device.life.machine.day ?? []) {
      for (let triggeredTime = today + hour * 3_600_000; triggeredTime > begin - week; triggeredTime -= day) {
        // Today's deed may still lie ahead; the loop then goes on to yesterday's.
        if (triggeredTime > begin) continue;
        const [variableName] = Object.keys(writes);
        const recoveryTime = Math.min(triggeredTime + 60_000, begin);
        this.all.push({ id: this.all.length + 1, device, name, content, group: 'Operation', variableName, triggeredTime, recoveryTime });
      }
    }
  }
}
