/** What the hub pushes, as its listeners see it. */

/** How a device stands with the platform. Plain codes, so that they fit the enumerations of every request. */
export const VirtualDeviceMapState = { Connected: 1, Disconnected: 3, Alarming: 4, Unbind: 5 } as const;
export type VirtualDeviceMapState = (typeof VirtualDeviceMapState)[keyof typeof VirtualDeviceMapState];

export enum VariableStateEnum {
  Normal = 0,
  Offline = 1,
  Unbind = 3,
  DataNormal = 9,
  Abnormal = 99,
}

export interface VirtualDeviceMapStateItem {
  virtualDeviceId: number;
  state: VirtualDeviceMapState;
}

export interface DataSourceStatesChangedModel {
  states: { virtualDeviceId: number; dataSourceCode: string; state: number }[];
}

export interface VariableValue {
  variableName: string;
  state: VariableStateEnum;
  value: number | string;
  /** UTC where the text has no offset. */
  timeStamp?: string;
}

export interface VariableValuesChangedModel {
  virtualDeviceId: number;
  values: VariableValue[];
}

export interface VariableStatesChangedModel {
  virtualDeviceId: number;
  states: { variableName: string; state: VariableStateEnum }[];
}

export interface VirtualDeviceAlarmModel {
  uid: string;
  name: string;
  message: string;
  state: number;
  triggeredTime: string;
  value: unknown;
  virtualDeviceId: number;
  dataSourceCode: string;
  dataSourceName: string;
}

export interface DataSourceBindChange {
  virtualDeviceId: number;
  dataSourceCode: string;
  isBind: boolean;
}

/** The server's record of an alarm, and under which app id it was asked for. */
export interface HistoryAlarmWithAppid {
  alarm: { id: string; name: string; state: number; triggeredTime: string; message: string; alarmLevel: number };
  appId: string;
}

export interface HistoryEventWithAppid {
  event: { id: string; eventName: string; eventContent: string; triggeredTime: string; recoveryTime?: string };
  appId: string;
}

export interface UserPosition {
  userId: number;
  longitude: number;
  latitude: number;
  status: number;
}
