/*
 * Keeps track of what one client listens to and turns changes in the world into messages for it.
 * Calls enter through call(), which looks the name up in the methods table; most of those methods
 * add or end a topic string in the shared Subscriptions. Changes enter through hears, which builds
 * the same string to find the app ids to push to, so both sides must spell a topic alike. Values
 * take a longer way: subscribing also puts an entry in the map of open values, and report()
 * compares, pushes and finally removes it.
 */
import { liveState } from '../data/alarms';
import type { Changes } from '../data/changes';
import type { Device } from '../data/devices';
import { VariableState, type Value, type Variable } from '../data/variables';
import type { World } from '../data/world';
import { Subscriptions } from './subscriptions';

/** How long a written value is on its way to the machine and back. */
const roadToMachine = 150;

/**
 * Clients name a device by its virtual id, while topics are built from the device's own id. An
 * absent app id is filed under the empty one.
 */
interface VariableNames {
  virtualDeviceId: number;
  variables: string[];
  appId?: string;
}

interface DeviceSwitch {
  virtualDeviceId: number;
  appId?: string;
  subscribe: boolean;
}

interface Write {
  virtualDeviceId: number;
  variableName: string;
  value: Value;
}

export type Push = (event: string, ...args: unknown[]) => void;

/** What one signed-in client has asked the hub for, and what it gets to hear. */
export class HubSession {
  private readonly subscriptions = new Subscriptions();
  /** The variables whose values are open, by topic, each with what was sent last: a machine reports what has changed and no more. */
  private readonly open = new Map<string, { device: Device; variable: Variable; sent?: { value: Value; status: number } }>();

  constructor(
    readonly userName: string,
    private readonly world: World,
    private readonly push: Push,
  ) {}

  /** The hub's methods. Their spellings are the platform's own. */
  readonly methods: Record<string, (input: never) => void> = {
    RequestVirtualDeviceMapStates: () => {
      this.subscriptions.add('map');
      // The push waits until the current call has returned, so the states come after the call and
      // not from within it.
      setImmediate(() => this.pushConnections(this.world.devices.all));
    },
    CloseRequestVirtualDeviceMapStates: () => this.subscriptions.end('map'),
    // All ids are looked up before the first topic is added, so one unknown id throws and leaves
    // no subscription behind.
    RequestVirtualDevicesStates: ({ idList }: { idList: number[] }) => {
      const devices = idList.map(id => this.device(id));
      for (const device of devices) this.subscriptions.add(`connection ${device.id}`);
      setImmediate(() => this.pushConnections(devices));
    },

    SubscribeVariableValues: (names: VariableNames) => {
      for (const { device, variable } of this.variables(names)) {
        const topic = `value ${device.id} ${variable.name}`;
        device.life.wake(Date.now());
        this.subscriptions.add(topic, names.appId);
        // A fresh entry has nothing noted as sent, so subscribing again, even under a second app
        // id, makes the next report push the current value although it hasn't changed.
        this.open.set(topic, { device, variable });
        setImmediate(() => this.report(topic));
      }
    },
    // The entry among the open values stays for now. The next report() of the topic removes it if
    // no other app id holds it.
    UnsubscribeVariableValues: (names: VariableNames) => {
      for (const { device, variable } of this.variables(names)) this.subscriptions.end(`value ${device.id} ${variable.name}`, names.appId);
    },
    SubscribeVariableStates: (names: VariableNames) => {
      const found = this.variables(names);
      for (const { device, variable } of found) this.subscriptions.add(`reach ${device.id} ${variable.name}`, names.appId);
      setImmediate(() => this.pushStates(found, names.appId));
    },
    UnSubscribeVariableStates: (names: VariableNames) => {
      for (const { device, variable } of this.variables(names)) this.subscriptions.end(`reach ${device.id} ${variable.name}`, names.appId);
    },

    WriteVariable: (write: Write) => this.write(write, () => write.value),
    // Hands over a function, because the new word depends on the old one. With the word 5 and
    // index 3, a value of 1 gives 5 | 8 = 13; with index 0, a value of 0 gives 5 & ~1 = 4. The
    // operators work on signed 32-bit integers, so index 31 touches the sign.
    WriteVariableWordByBit: (write: Write & { index: number }) =>
      this.write(write, word => (Number(write.value) ? Number(word) | (1 << write.index) : Number(word) & ~(1 << write.index))),

    SubscribeVirtualDeviceAlarms: (input: DeviceSwitch) => this.switch('alarms', input),
    // Accepted without effect. The entry has to exist, since call() throws for a name that isn't
    // in the table.
    SubscribeVirtualDeviceAlarmsCount: () => undefined,
    SubscribeSingleDeviceHistoryAlarms: (input: DeviceSwitch) => this.switch('alarm records', input),
    SubscribeSingleDeviceEvents: (input: DeviceSwitch) => this.switch('events', input),
    // The flag comes after the spread, so it wins over whatever the client sent under that name.
    SubscribeDataSourceStates: (input: DeviceSwitch) => this.switch('sources', { ...input, subscribe: true }),
    UnsubscribeDataSourceStates: (input: DeviceSwitch) => this.switch('sources', { ...input, subscribe: false }),
    SignalRConnectionAppDisconnect: ({ appId }: { appId: string }) => this.subscriptions.endApp(appId),

    RequestUserLocation: () => undefined,
    CloseRequestUserLocation: () => undefined,
    // The position lands on the user in the shared world, not in this session. A name without a
    // user is passed over.
    ReportMyLocationAsync: ({ longitude, latitude }: { longitude: number; latitude: number }) => {
      const user = this.world.users.byName(this.userName);
      if (user) user.position = { longitude, latitude, isOnline: true };
    },
  };

  /** What it makes of each change in the world. */
  readonly hears: { [K in keyof Changes]: (change: Changes[K]) => void } = {
    connection: device => {
      // One test for both topics, so a client that holds the map and the single device gets one
      // message and not two.
      if (this.subscriptions.has('map') || this.subscriptions.has(`connection ${device.id}`)) this.pushConnections([device]);
    },
    value: ({ device, variable }) => {
      this.report(`value ${device.id} ${variable.name}`);
    },
    reach: ({ device, variable }) => {
      // A change without a variable concerns the whole device, so each of its variables is checked
      // for listeners.
      for (const each of variable ? [variable] : device.variables.values()) {
        for (const appId of this.subscriptions.appsOf(`reach ${device.id} ${each.name}`))
          this.pushStates([{ device, variable: each }], appId);
      }
    },
    source: ({ device, source: { code, isBound } }) => {
      // This message goes out without a look at the subscriptions; the one below it goes to each
      // app id that holds the topic.
      this.push('dataSourceBindChanged', { virtualDeviceId: device.virtualId, dataSourceCode: code, isBind: isBound });
      for (const appId of this.subscriptions.appsOf(`sources ${device.id}`)) {
        const state = isBound ? VariableState.Normal : VariableState.Unbind;
        this.push('dataSourceStatesChanged', [{ virtualDeviceId: device.virtualId, dataSourceCode: code, state }], appId);
      }
    },
    alarm: alarm => {
      const { id, device, name, message, level, value, source } = alarm;
      const triggeredTime = hubTime(alarm.triggeredTime);
      // The same alarm leaves in two shapes: this short one for the live list, sent in an array,
      // and the record below for the history, sent by itself.
      const live = {
        i: id,
        n: name,
        m: message,
        s: liveState(alarm),
        t: triggeredTime,
        v: { [alarm.variableName]: value },
        d: device.virtualId,
        c: source,
        dsn: device.sources.find(({ code }) => code === source)?.name,
      };
      // The state is 1 while there is no recovery time and 0 once there is one.
      const record = { id, name, message, state: alarm.recoveryTime ? 0 : 1, triggeredTime, alarmLevel: level };
      for (const appId of this.subscriptions.appsOf(`alarms ${device.id}`)) this.push('virtualDeviceAlarmsChanged', [live], appId);
      for (const appId of this.subscriptions.appsOf(`alarm records ${device.id}`)) this.push('historyalarmChanged', record, appId);
    },
    event: ({ id, device, name, content, triggeredTime, recoveryTime }) => {
      // An event that is still going on keeps its empty recovery time as it is; hubTime() would
      // throw on undefined.
      const record = {
        id,
        eventName: name,
        eventContent: content,
        triggeredTime: hubTime(triggeredTime),
        recoveryTime: recoveryTime && hubTime(recoveryTime),
      };
      for (const appId of this.subscriptions.appsOf(`events ${device.id}`)) this.push('historyeventChanged', record, appId);
    },
  };

  /** Reports the values that have drifted since. */
  reportAll() {
    // report() may delete the topic being visited. A Map allows that during iteration and still
    // visits the remaining ones.
    for (const topic of this.open.keys()) this.report(topic);
  }

  call(method: string, [input]: unknown[]) {
    // Only the table's own keys count, so an inherited name such as toString is refused like an
    // unknown one.
    if (!Object.hasOwn(this.methods, method)) throw new Error(`The hub has no method '${method}'.`);
    // Only the first argument is used. A missing one becomes an empty object, so that methods can
    // take their input apart.
    this.methods[method]((input ?? {}) as never);
  }

  private device(virtualId: number | string) {
    const device = this.world.devices.byVirtual(virtualId);
    if (!device) throw new Error(`There is no device ${virtualId}.`);
    return device;
  }

  /**
   * An unknown device throws, but an unknown variable name merely drops out, so the result may be
   * shorter than the list asked for, or empty.
   */
  private variables({ virtualDeviceId, variables }: VariableNames) {
    const device = this.device(virtualDeviceId);
    return variables.flatMap(name => {
      const variable = device.variables.get(name);
      return variable ? [{ device, variable }] : [];
    });
  }

  private switch(topic: string, { virtualDeviceId, appId, subscribe }: DeviceSwitch) {
    const full = `${topic} ${this.device(virtualDeviceId).id}`;
    if (subscribe) this.subscriptions.add(full, appId);
    else this.subscriptions.end(full, appId);
  }

  private write({ virtualDeviceId, variableName }: Write, newValue: (old: Value) => Value) {
    // A name that isn't found leaves the list empty and `found` undefined, which is how a write to
    // an unknown variable comes to throw.
    const [found] = this.variables({ virtualDeviceId, variables: [variableName] });
    if (!found) throw new Error(`There is no variable '${variableName}'.`);
    const { device, variable } = found;
    // A machine that is offline misses it, though it may be back within that time.
    if (device.data.isOnline) setTimeout(() => this.world.write(device, variable, newValue), roadToMachine);
  }

  private pushConnections(devices: Device[]) {
    this.push(
      'virtualDeviceMapStatesChanged',
      devices.map(({ virtualId, connection }) => ({ virtualDeviceId: virtualId, state: connection })),
    );
  }

  private pushStates(found: { device: Device; variable: Variable }[], appId = '') {
    const states = found.map(({ device, variable }) => ({
      virtualDeviceId: device.virtualId,
      variableName: variable.name,
      state: device.stateOf(variable),
    }));
    this.push('variableStatesChanged', states, appId);
  }

  private report(topic: string) {
    const open = this.open.get(topic);
    if (!open) return;
    // Here the entry of a topic that nobody holds any more is cleared away, whichever method ended
    // the subscription.
    if (!this.subscriptions.has(topic)) {
      this.open.delete(topic);
      return;
    }
    const { device, variable, sent } = open;
    const { status } = variable;
    const value = variable.valueAt(Date.now());
    // If 21.5 was sent last, 21.5 with the same status stays silent and 21.6 goes out. A variable
    // whose state isn't normal is skipped without being noted as sent, so a value that changed
    // meanwhile goes out once the state is normal again.
    if ((value === sent?.value && status === sent.status) || device.stateOf(variable) !== VariableState.Normal) return;
    open.sent = { value, status };
    this.push('virtualDeviceVariablesChanged', device.virtualId, {
      halvaneVariableName: variable.name,
      status,
      value,
      timeStamp: hubTime(Date.now()),
    });
  }
}

/** Times on the hub are UTC and don't say so. */
function hubTime(time: number) {
  // Cuts off the closing Z: 08:00:00.000Z leaves as 08:00:00.000. An invalid time makes
  // toISOString throw.
  return new Date(time).toISOString().slice(0, -1);
}
