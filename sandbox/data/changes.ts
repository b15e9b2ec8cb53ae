import type { Alarm } from './alarms';
import type { Device, Source } from './devices';
import type { MachineEvent } from './events';
import type { Variable } from './variables';

/** What happens in the world that somebody may be watching. */
export interface Changes {
  connection: Device;
  value: { device: Device; variable: Variable };
  /** Whether a device's variables can be read; of all of them when none is named. */
  reach: { device: Device; variable?: Variable };
  source: { device: Device; source: Source };
  alarm: Alarm;
  event: MachineEvent;
}

type Listener<T> = (change: T) => void;

export class ChangeFeed {
  private readonly listeners: { [K in keyof Changes]?: Listener<Changes[K]>[] } = {};

  on<K extends keyof Changes>(kind: K, listener: Listener<Changes[K]>) {
    ((this.listeners[kind] ??= []) as Listener<Changes[K]>[]).push(listener);
  }

  tell<K extends keyof Changes>(kind: K, change: Changes[K]) {
    this.listeners[kind]?.forEach(listener => listener(change));
  }
}
