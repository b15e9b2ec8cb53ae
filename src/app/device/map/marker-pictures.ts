import { VirtualDeviceMapState } from '../../share/virtual-device/hub-records';
import { MapConsts } from '../../share/map/map-consts';
import { MarkerPicture } from '../../share/map/map-view';

const isFine = devicePixelRatio >= 3;
const density = isFine ? 'X3' : 'X2';
/** How much of a picture lies below the point that stands on the place: its shadow. */
const shadow = isFine ? 9 : 6;

const device = (kind: 'online' | 'offline' | 'unbound' | 'alarm'): MarkerPicture => ({
  src: MapConsts[`${kind}MarkerIcon${density}`],
  width: MapConsts.defaultMarkerWidth,
  height: MapConsts.defaultMarkerHeight,
  foot: MapConsts.defaultMarkerHeight - shadow,
});

const person = (kind: 'Online' | 'Offline'): MarkerPicture => ({
  src: MapConsts[`userLocations${kind}Icon${density}`],
  width: MapConsts.defaultUserMarkerWidth,
  height: MapConsts.defaultUserMarkerHeight,
  foot: MapConsts.defaultUserMarkerHeight - shadow,
});

const unbound = device('unbound');
const offline = device('offline');
const byState: Record<number, MarkerPicture | undefined> = {
  [VirtualDeviceMapState.Connected]: device('online'),
  [VirtualDeviceMapState.Alarming]: device('alarm'),
  [VirtualDeviceMapState.Unbind]: unbound,
};
const people = { online: person('Online'), offline: person('Offline') };

/** A device without a box that talks for it counts as unbound, whatever its state says. */
export function devicePicture(commDeviceSn: string | undefined, state: VirtualDeviceMapState): MarkerPicture {
  return commDeviceSn ? (byState[state] ?? offline) : unbound;
}

export function personPicture(isOnline: unknown): MarkerPicture {
  return isOnline ? people.online : people.offline;
}
