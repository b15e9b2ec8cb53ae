/*
 * Answers the map: which devices to draw, how often to refresh, the user's own view of the map,
 * and where users are and how to reach them. Devices and positions are read from `world` at each
 * call, while the view is kept on the signed-in `user`, so what one request stores the next one
 * reads back. `deviceOnMap` flattens a device into the client's record.
 */
import type { DeviceListForMapDto } from '../../src/app/core/service-proxies/platform/device-map.service-proxy';
import { Refusal } from '../answer';
import type { Device } from '../data/devices';
import { position } from '../machines';
import type { Routes, Sent } from './kit/route';
import { boxOf } from './devices';

export const routes: Routes = {
  'DeviceMap/GetDevicesForGaodeMap': ({ world }) => ({ items: world.devices.all.map(deviceOnMap) }),
  'DeviceMap/GetMapDeviceRefreshTime': () => 20_000,
  'DeviceMap/GetCurrentUserMapOption': ({ user }) => user.mapView,
  'DeviceMap/UpdateUserMapInfo': ({ user, body }) => {
    // The body replaces the stored view as a whole; nothing of the old one is merged in.
    user.mapView = body();
  },

  'UserLocation/GetUserLocationsForMap': ({ world }) => ({
    items: world.users.all.flatMap(({ id, position: at }) =>
      at ? [{ longitude: at.longitude, latitude: at.latitude, status: at.isOnline, userId: id }] : [],
    ),
  }),
  'UserLocation/GetUserContact': ({ world, query }) => {
    const user = world.users.byId(query.number('UserId') ?? 0);
    if (!user) throw new Refusal('There is no such user.');
    // An empty phone number becomes undefined, so JSON leaves the field out.
    return { name: `${user.name} ${user.surname}`, phoneNumber: user.phoneNumber || undefined };
  },
};

function deviceOnMap({ id, data, virtualId, connection }: Device): Sent<DeviceListForMapDto> {
  const { name, serialNumber, model, longitude, latitude, address, custom, isBound, equipment } = data;
  // A vehicle gets mode 1 and the names of its two position variables; other equipment gets 0 and
  // no names.
  const followsPosition = equipment === 'vehicle';
  return {
    name,
    serialNumber,
    deviceModel: { name: model.name },
    state: 4,
    longitude,
    latitude,
    boxSerialNumber: boxOf(data),
    boxState: connection,
    customStatus: custom?.name,
    customColor: custom?.color,
    iconByteString: custom?.picture,
    commDeviceSn: boxOf(data),
    isGaode: true,
    devieCommunicationState: connection,
    isBound,
    virtualDeviceId: virtualId,
    locationAcquisitionMode: followsPosition ? 1 : 0,
    locationModel: followsPosition ? 1 : 0,
    longitudeVariableName: followsPosition ? position.longitude : undefined,
    latitudeVariableName: followsPosition ? position.latitude : undefined,
    address,
    id,
  };
}
