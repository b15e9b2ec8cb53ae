/** How maps start, and the size and pictures of what stands on them. Screens of density 3 and more take the finer pictures. */
export class MapConsts {
  static readonly defaultLongitude = 116.40532;
  static readonly defaultLatitude = 39.905276;
  static readonly defaultZoom = 5;

  static readonly defaultMarkerWidth = 30;
  static readonly defaultMarkerHeight = 35;
  static readonly defaultUserMarkerWidth = 37;
  static readonly defaultUserMarkerHeight = 43;

  static readonly onlineMarkerIconX2 = 'assets/img/map/online@2x.png';
  static readonly onlineMarkerIconX3 = 'assets/img/map/online@3x.png';
  static readonly offlineMarkerIconX2 = 'assets/img/map/offline@2x.png';
  static readonly offlineMarkerIconX3 = 'assets/img/map/offline@3x.png';
  static readonly unboundMarkerIconX2 = 'assets/img/map/unbound@2x.png';
  static readonly unboundMarkerIconX3 = 'assets/img/map/unbound@3x.png';
  static readonly alarmMarkerIconX2 = 'assets/img/map/alarm@2x.png';
  static readonly alarmMarkerIconX3 = 'assets/img/map/alarm@3x.png';
  static readonly userLocationsOnlineIconX2 = 'assets/img/map/user-online@2x.png';
  static readonly userLocationsOnlineIconX3 = 'assets/img/map/user-online@3x.png';
  static readonly userLocationsOfflineIconX2 = 'assets/img/map/user-offline@2x.png';
  static readonly userLocationsOfflineIconX3 = 'assets/img/map/user-offline@3x.png';
}

/** What a device is located by. */
export const ConfigureLocationMode = { BaseStation: 0, GPSStation: 1 } as const;

/** Whether a device's position is found without anybody's help. */
export const DeviceLocationMode = { DisableAutoAcquisition: 0, EnableAutoAcquisition: 1 } as const;
