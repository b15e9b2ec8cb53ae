/** Where the record of each kind of field is picked, and how it comes back. */
export const pickers = {
  Device: {
    path: 'work-order-select-device',
    event: 'workOrder.selectedDevice',
    idKey: 'deviceId',
    title: 'PunchTheClock.ChooseDevice',
    placeholder: 'WorkOrder.PleaseSelectDeviceInfo',
  },
  Alarm: {
    path: 'work-order-alarm',
    event: 'workOrder.selectedAlarm',
    idKey: 'itemId',
    title: 'WorkOrder.SelectAlarm',
    placeholder: 'WorkOrder.PleaseSelectAlarmInfo',
  },
  Event: {
    path: 'work-order-event',
    event: 'workOrder.selectedEvent',
    idKey: 'itemId',
    title: 'WorkOrder.SelectEvent',
    placeholder: 'WorkOrder.PleaseSelectEventInfo',
  },
};
export type PickerKind = keyof typeof pickers;
