import { Alarms } from './alarms';
import { Attendances } from './attendances';
import { Chance } from './chance';
import { ChangeFeed } from './changes';
import { Devices, type Device } from './devices';
import { Events } from './events';
import { alarmRaised, Notifications } from './notifications';
import { People } from './people';
import { seedRepairs } from './repair-seeds';
import { Repairs } from './repairs';
import { seedServiceRequests, ServiceRequests } from './service-requests';
import { TempFiles } from './temp-files';
import { TicketFiles } from './ticket-files';
import { seedTickets } from './ticket-seeds';
import { Tickets } from './tickets';
import { Users } from './users';
import { Access, VariableState, type Value, type Variable } from './variables';

export interface WorldOptions {
  /** How many devices there are. */
  devices: number;
  /** Whether the machines live: what is switched has its effect, alarms come and go. Else they stand still. */
  drift: boolean;
  /** Where the accounts live. Unless it is said, where it is noon: then they have half a day behind them at whatever hour a test runs. */
  timeZone?: string;
}

export const tenant = { id: 1, tenancyName: 'acme', name: 'Acme Process Systems 埃克姆工艺系统', appLogoId: 'logo' };

/** Everything the servers know. One made with the same options holds the same data, with times that count from now. */
export class World {
  readonly begin = Date.now();
  readonly timeZone: string;
  readonly feed = new ChangeFeed();
  readonly users = new Users();
  readonly devices: Devices;
  readonly alarms: Alarms;
  readonly events: Events;
  readonly notifications: Notifications;
  readonly people = new People(this.users.all);
  readonly tickets = new Tickets(this.people);
  readonly ticketFiles = new TicketFiles();
  readonly repairs = new Repairs();
  readonly serviceRequests = new ServiceRequests();
  readonly tempFiles = new TempFiles();
  readonly attendances: Attendances;
  private readonly chance = new Chance(3);
  private readonly life?: NodeJS.Timeout;
  private lastTime = this.begin;

  constructor(readonly options: WorldOptions) {
    this.timeZone = options.timeZone ?? zoneAtNoon(this.begin);
    this.devices = new Devices(options.devices, this.begin, options.drift);
    this.alarms = new Alarms(this.devices, this.begin, this.feed, options.drift);
    this.events = new Events(this.devices, this.begin, this.feed, options.drift);
    this.notifications = new Notifications(this.alarms, this.events, this.begin);
    seedTickets(this.tickets, this.ticketFiles, this.begin);
    seedRepairs(this.repairs, this.tempFiles, this.devices, this.users, this.begin);
    seedServiceRequests(this.serviceRequests, this.tempFiles, this.users.all, this.devices.all, this.begin);
    this.attendances = new Attendances(this.users.all, this.devices.all, this.begin);
    if (options.drift) this.life = setInterval(() => this.live(Date.now()), 1000).unref();
  }

  end() {
    clearInterval(this.life);
  }

  /** A value on its way into the machine, which takes it only when it can be reached and lets itself be written. */
  write(device: Device, variable: Variable, newValue: (old: Value) => Value) {
    if (device.stateOf(variable) !== VariableState.Normal || !(variable.kind.access & Access.Write)) return;
    variable.write(newValue(variable.valueAt(Date.now())), Date.now());
    this.feed.tell('value', { device, variable });
  }

  /** Machines go on, with their alarms; now and then a link drops or comes back. */
  private live(time: number) {
    for (const device of this.devices.all) {
      // A machine also runs while nobody can reach it; only what it does then isn't told.
      const deeds = device.life.goOn(this.lastTime, time);
      if (!device.data.isOnline || !device.data.isBound) continue;
      for (const { name, content, writes } of deeds) {
        this.events.trigger(device, { name, content, variableName: Object.keys(writes)[0] });
      }
      for (const alarm of this.alarms.watch(device, time)) if (alarm.level === 3) this.notifications.add(alarmRaised(alarm));
    }
    this.lastTime = time;
    if (this.chance.next() > 0.1) return;
    // Those that people look for by name stay as they are described.
    const device = this.chance.one(this.devices.all.slice(8));
    if (!device?.data.isBound || (device.data.isOnline && this.chance.next() > 0.3)) return;
    device.data.isOnline = !device.data.isOnline;
    this.feed.tell('connection', device);
    this.feed.tell('reach', { device });
  }
}

function zoneAtNoon(time: number) {
  const ahead = 12 - new Date(time).getUTCHours();
  // Zones of this name have the sign that nobody expects.
  return `Etc/GMT${ahead > 0 ? '-' : '+'}${Math.abs(ahead)}`;
}
