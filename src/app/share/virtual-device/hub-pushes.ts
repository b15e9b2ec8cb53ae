import { VariableStateEnum, VariableStatesChangedModel, VirtualDeviceAlarmModel } from './hub-records';

/** What the hub pushes, as it travels, and how it becomes what listeners see. */

export interface ValuePush {
  halvaneVariableName: string;
  status?: number;
  value: number | string;
  timeStamp?: string;
}

export interface StatePush {
  virtualDeviceId: number | string;
  variableName: string;
  state: number | string;
}

/** An alarm as it travels, one letter a field. */
export interface AlarmPush {
  i: string;
  n: string;
  m: string;
  s: number;
  t: string;
  v: unknown;
  d: number;
  c: string;
  dsn: string;
}

export function valueOf({ halvaneVariableName, status, value, timeStamp }: ValuePush) {
  return {
    variableName: halvaneVariableName,
    state: status === 0 ? VariableStateEnum.DataNormal : VariableStateEnum.Abnormal,
    value,
    timeStamp,
  };
}

export function alarmOf({ i, n, m, s, t, v, d, c, dsn }: AlarmPush): VirtualDeviceAlarmModel {
  return {
    uid: i,
    name: n,
    message: m,
    state: s,
    triggeredTime: t,
    value: v,
    virtualDeviceId: d,
    dataSourceCode: c,
    dataSourceName: dsn,
  };
}

/** One model a device, in ascending order of their ids; a device's states keep the order in which they arrived. */
export function byDevice(pushed: StatePush[]): VariableStatesChangedModel[] {
  const devices = new Map<number, VariableStatesChangedModel['states']>();
  for (const { virtualDeviceId, variableName, state } of pushed) {
    const id = Number(virtualDeviceId);
    if (!devices.has(id)) devices.set(id, []);
    devices.get(id)!.push({ variableName, state: Number(state) });
  }
  return [...devices].sort(([a], [b]) => a - b).map(([virtualDeviceId, states]) => ({ virtualDeviceId, states }));
}
