/** What the device page and its tabs tell each other over the event bus. */
export class DeviceConsts {
  static readonly events = {
    historyAlarmLeave: 'history-alarm:leave',
    currentAlarmLeave: 'current-alarm:leave',
    configureLeave: 'configure:leave',
    historyDataQuery: 'history-data:query',
    changeFullScreen: 'configure:change-fullscreen',
  } as const;
}
