import { DateTime } from 'luxon';
import { finalize, Subscription } from 'rxjs';
import { DeviceListForMapDto } from '../../core/service-proxies/platform/device-map.service-proxy';
import { DeviceServiceProxy, UpdateDeviceAddressDto } from '../../core/service-proxies/platform/device.service-proxy';
import { ConfigureLocationMode, DeviceLocationMode } from '../../share/map/map-consts';
import { VariableValuesChangedModel } from '../../share/virtual-device/hub-records';
import { VirtualDeviceSignalRService } from '../../share/virtual-device/virtual-device-signalr.service';

interface Followed {
  longitudeVariableName: string;
  latitudeVariableName: string;
  deviceId: number;
  longitude?: unknown;
  latitude?: unknown;
  publishTime?: string;
  /** When the platform last took the position, in milliseconds since 1970. */
  lastWriteTime?: number;
  isWriting?: boolean;
}

/**
 * Some machines report where they are as two of their variables. During one visit to the map it follows these and tells the
 * platform, which lists the machine at its new place from then on.
 */
export class PositionWriteBack {
  private readonly opendVariableMap = new Map<number, Followed>();
  private locationVariableSubscription?: Subscription;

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
    if (held) this.stop(virtualDeviceId, held);
    if (!isFollowed) return;

    const followed = { longitudeVariableName, latitudeVariableName, deviceId: row.id };
    this.opendVariableMap.set(virtualDeviceId, followed);
    // Listening comes first: the hub answers with the values of the moment.
    this.locationVariableSubscription ??= this.hub.variableValuesChanged.subscribe(change => this.take(change));
    this.hub.openVariables(virtualDeviceId, namesOf(followed), this.appId);
  }

  cleanVariableSubscription(): void {
    this.locationVariableSubscription?.unsubscribe();
    for (const [virtualDeviceId, followed] of this.opendVariableMap) this.stop(virtualDeviceId, followed);
    // Fails only when the line breaks, and then the hub has forgotten the visit anyway.
    this.hub.appDisconnect(this.appId).catch(() => undefined);
  }

  private stop(virtualDeviceId: number, followed: Followed): void {
    this.hub.stopVariables(virtualDeviceId, namesOf(followed), this.appId);
    this.opendVariableMap.delete(virtualDeviceId);
  }

  private take({ virtualDeviceId, values }: VariableValuesChangedModel): void {
    const followed = this.opendVariableMap.get(virtualDeviceId);
    if (!followed) return;
    for (const { variableName, value, timeStamp } of values) {
      if (variableName === followed.longitudeVariableName) followed.longitude = value;
      if (variableName === followed.latitudeVariableName) followed.latitude = value;
      followed.publishTime = timeStamp;
    }
    const isDue = followed.lastWriteTime === undefined || Date.now() - followed.lastWriteTime >= this.period();
    if (isDue && !followed.isWriting) this.writeLocation(followed);
  }

  private writeLocation(followed: Followed): void {
    const { longitude, latitude, publishTime, deviceId } = followed;
    if (typeof longitude !== 'number' || typeof latitude !== 'number') return;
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
      .pipe(finalize(() => (followed.isWriting = false)))
      .subscribe({
        complete: () => (followed.lastWriteTime = Date.now()),
        error: () => console.warn(`The position of device ${deviceId} was not taken; the next one is tried.`),
      });
  }
}

function namesOf({ longitudeVariableName, latitudeVariableName }: Followed): string[] {
  return [longitudeVariableName, latitudeVariableName].filter(Boolean);
}
