import { DateTime } from 'luxon';
import { finalize, Subscription, timeout } from 'rxjs';
import { DeviceListForMapDto } from '../../core/service-proxies/platform/device-map.service-proxy';
import { DeviceServiceProxy, UpdateDeviceAddressDto } from '../../core/service-proxies/platform/device.service-proxy';
import { ConfigureLocationMode, DeviceLocationMode } from '../../share/map/map-consts';
import { VariableStateEnum, VariableValue } from '../../share/virtual-device/hub-records';
import { VirtualDeviceSignalRService } from '../../share/virtual-device/virtual-device-signalr.service';

interface Followed {
  longitudeVariableName: string;
  latitudeVariableName: string;
  deviceId: number;
  live?: Subscription;
  longitude?: unknown;
  latitude?: unknown;
  publishTime?: string;
  /** When the platform last took the position, in milliseconds of a clock that nobody can set back. */
  lastWriteTime?: number;
  isWriting?: boolean;
}

/**
 * Some machines report where they are as two of their variables. During one visit to the map it follows these and tells the
 * platform, which lists the machine at its new place from then on.
 */
export class PositionWriteBack {
  private readonly opendVariableMap = new Map<number, Followed>();

  constructor(
    private readonly hub: VirtualDeviceSignalRService,
    private readonly devices: DeviceServiceProxy,
    /** Under which the visit's subscriptions stand at the hub. */
    private readonly appId: string,
    /** How long a position stands before it is written again, in milliseconds. */
    private readonly period: () => number,
  ) {}

  /** Begins, renews or ends following a device, as its newest row says. */
  subscribeLocationVariable(row: DeviceListForMapDto): void {
    const { virtualDeviceId, longitudeVariableName, latitudeVariableName } = row;
    const isFollowed =
      row.locationAcquisitionMode === DeviceLocationMode.EnableAutoAcquisition && row.locationModel === ConfigureLocationMode.GPSStation;
    const held = this.opendVariableMap.get(virtualDeviceId);
    const isSame = held?.longitudeVariableName === longitudeVariableName && held?.latitudeVariableName === latitudeVariableName;
    if (held && isFollowed && isSame) return;
    held?.live?.unsubscribe();
    this.opendVariableMap.delete(virtualDeviceId);
    if (!isFollowed) return;

    const followed: Followed = { longitudeVariableName, latitudeVariableName, deviceId: row.id };
    const names = [longitudeVariableName, latitudeVariableName].filter(Boolean);
    followed.live = this.hub.followVariables(virtualDeviceId, names, this.appId).subscribe(values => this.take(followed, values));
    this.opendVariableMap.set(virtualDeviceId, followed);
  }

  cleanVariableSubscription(): void {
    for (const { live } of this.opendVariableMap.values()) live?.unsubscribe();
    // Fails only when the line breaks, and then the hub has forgotten the visit anyway.
    this.hub.appDisconnect(this.appId).catch(() => undefined);
  }

  private take(followed: Followed, values: VariableValue[]): void {
    // A receiver that has lost its satellites still says something, which is no place.
    const trusted = values.filter(({ state }) => state !== VariableStateEnum.Abnormal);
    if (!trusted.length) return;
    for (const { variableName, value, timeStamp } of trusted) {
      if (variableName === followed.longitudeVariableName) followed.longitude = value;
      if (variableName === followed.latitudeVariableName) followed.latitude = value;
      followed.publishTime = timeStamp;
    }
    const isDue = followed.lastWriteTime === undefined || performance.now() - followed.lastWriteTime >= this.period();
    if (isDue && !followed.isWriting) this.writeLocation(followed);
  }

  private writeLocation(followed: Followed): void {
    const { longitude, latitude, publishTime, deviceId } = followed;
    if (typeof longitude !== 'number' || typeof latitude !== 'number') return;
    // Nor is what many of them say before they have found any.
    if (longitude === 0 || latitude === 0) return;
    followed.isWriting = true;
    this.devices
      .updateDeviceAddress(
        new UpdateDeviceAddressDto({
          longitude,
          latitude,
          publishTime: publishTime ? DateTime.fromISO(publishTime, { zone: 'utc' }) : undefined,
          id: deviceId,
        }),
      )
      .pipe(
        // One that is never answered must not be the last.
        timeout(this.period()),
        finalize(() => (followed.isWriting = false)),
      )
      .subscribe({
        complete: () => (followed.lastWriteTime = performance.now()),
        error: () => console.warn(`The position of device ${deviceId} was not taken; the next one is tried.`),
      });
  }
}
