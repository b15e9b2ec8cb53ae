/** How a device stands with the platform. Plain codes, so that they fit the enumerations of every request. */
export const DeviceStateInfo = { Online: 1, Offline: 3, Alarming: 4, Unbound: 5 } as const;
export type DeviceStateInfo = (typeof DeviceStateInfo)[keyof typeof DeviceStateInfo];
