/*
 * Lets tests steer the sandbox while it runs: spoil coming answers, disturb the hub, change
 * variables and devices, raise or end alarms and events, reset, and read the journal. Changes to
 * variables and devices are written to the world first and told on `world.feed` afterwards, so
 * that listeners find the new state. Alarms and events share `happen`. An unknown device, variable
 * or data source throws an error that names it.
 */
import type { Device, Source } from '../data/devices';
import type { Value, VariableState } from '../data/variables';
import type { WorldOptions } from '../data/world';
import type { HubFault } from '../hub/hub';
import type { Fault } from './faults';
import type { Sandbox } from './sandbox';

interface VariableChange {
  deviceId: number;
  name: string;
  value?: Value;
  state?: VariableState;
  status?: number;
}

interface DeviceChange {
  deviceId: number;
  isOnline?: boolean;
  isBound?: boolean;
  /** The code of one data source that `isBound` is about. */
  source?: Source['code'];
}

interface Happening {
  deviceId: number;
  name?: string;
  /** End it instead of raising it. */
  recover?: boolean;
}

/** What tests, and people trying things by hand, can ask below `/sandbox/`. A list is as many requests in one. */
export const controls: Record<string, (sandbox: Sandbox, input: never) => unknown> = {
  'POST next': ({ faults }, fault: Fault) => {
    // Faults are matched by path when a request comes in. Without this check a missing path would
    // fail only there, far from the call that caused it.
    if (!fault.path) throw new Error('The path is missing.');
    faults.add(fault);
  },
  'POST hub': ({ hub }, fault: HubFault) => hub.disturb(fault),

  'POST variable': ({ world }, { deviceId, name, value, state, status }: VariableChange) => {
    const device = deviceOf(world, deviceId);
    const variable = device.variables.get(name);
    if (!variable) throw new Error(`There is no variable '${name}'. There are: ${[...device.variables.keys()].join(', ')}.`);
    // A field that is left out changes nothing. The comparison with undefined matters for the
    // value below too, since 0, false and an empty text are values to be written.
    if (state !== undefined) {
      variable.forcedState = state;
      world.feed.tell('reach', { device, variable });
    }
    variable.status = status ?? variable.status;
    if (value !== undefined) variable.write(value, Date.now());
    // Told once at the end, after status and value are both in place, and also when neither was
    // given.
    world.feed.tell('value', { device, variable });
  },
  'POST device': ({ world }, { deviceId, isOnline, isBound, source: code }: DeviceChange) => {
    const device = deviceOf(world, deviceId);
    // With a source code, `isBound` is about that one source and the device's own flags stay as
    // they are.
    if (code !== undefined) {
      const source = device.sources.find(each => each.code === code);
      if (!source) throw new Error(`There is no data source '${code}'.`);
      source.isBound = isBound ?? source.isBound;
      world.feed.tell('source', { device, source });
    } else {
      // `??` keeps the old flag only where none was sent: `isOnline: false` takes the device
      // offline and leaves `isBound` alone.
      Object.assign(device.data, { isOnline: isOnline ?? device.data.isOnline, isBound: isBound ?? device.data.isBound });
      world.feed.tell('connection', device);
    }
    // Follows either branch and names no variable, as the change concerns the device as a whole.
    world.feed.tell('reach', { device });
  },
  'POST alarm': ({ world }, { powerCut, ...wanted }: Happening & { powerCut?: number }) =>
    powerCut ? world.alarms.cutPower(deviceOf(world, wanted.deviceId), powerCut) : happen(world, world.alarms, wanted),
  'POST event': ({ world }, wanted: Happening) => happen(world, world.events, wanted),

  'POST reset': (sandbox, options: Partial<WorldOptions>) => sandbox.reset(options),
  'GET log': ({ journal }) => journal.entries,
};

/**
 * The part that alarms and events have in common, which is all that `happen` needs to serve both.
 */
interface Happenings<T> {
  of(device: Device): T[];
  trigger(device: Device, wanted: { name?: string }): T;
  recover(one: T): void;
}

function happen<T extends { id: number; name: string; recoveryTime?: number }>(
  world: Sandbox['world'],
  happenings: Happenings<T>,
  { deviceId, recover, ...wanted }: Happening,
) {
  const device = deviceOf(world, deviceId);
  // Raising answers with the new id, so that a test can find the record again.
  if (!recover) return { id: happenings.trigger(device, wanted).id };
  // Only those without a recovery time still stand. Without a wanted name each name is compared
  // with itself, so all of them fit: of three standing, two named "Overheat", that name ends two
  // and no name ends three. The list is complete before the first one is ended, so the count stays
  // right.
  const standing = happenings.of(device).filter(({ name, recoveryTime }) => !recoveryTime && name === (wanted.name ?? name));
  standing.forEach(each => happenings.recover(each));
  return { recovered: standing.length };
}

function deviceOf({ devices }: Sandbox['world'], id: number) {
  const device = devices.byId(id);
  if (!device) throw new Error(`There is no device ${id}.`);
  return device;
}
