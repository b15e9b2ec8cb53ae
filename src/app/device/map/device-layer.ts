import { signal, WritableSignal } from '@angular/core';
import { DeviceListForMapDto } from '../../core/service-proxies/platform/device-map.service-proxy';
import { hasOwnStatus, ownStatusPicture } from '../../share/device-row/state-mark';
import { MapMarker, MapView, Place } from '../../share/map/map-view';
import { VirtualDeviceMapState, VirtualDeviceMapStateItem } from '../../share/virtual-device/hub-records';
import { CardEntry, deviceEntry } from './card-entry';
import { ClusterDisc } from './cluster-disc';
import { isAddMarker } from './is-add-marker';
import { devicePicture } from './marker-pictures';

interface DeviceOnMap {
  row: DeviceListForMapDto;
  /** As it was heard last. */
  state: WritableSignal<VirtualDeviceMapState>;
  /** Missing where the position can't be used. The live state is kept all the same. */
  marker?: MapMarker;
  /** Where it stood when the clusters were made. */
  clusteredAt: Place;
  /** The disc that shows the device, or showed it last. */
  disc?: ClusterDisc;
}

/** What a marker depends on, beside place and state. */
const looks = [
  'virtualDeviceId',
  'commDeviceSn',
  'customStatus',
  'customColor',
  'iconByteString',
] as const satisfies (keyof DeviceListForMapDto)[];

/** Up to here, in pixels, a device that moves is left in its cluster, or out of it. */
const step = 8;

/** The devices of the newest list, each with the state that was pushed last. */
export class DeviceLayer {
  private devices: DeviceOnMap[] = [];
  private byVirtualId = new Map<number, DeviceOnMap>();
  private readonly cluster: (markers: MapMarker[]) => void;

  constructor(
    private readonly map: MapView,
    private readonly mayHaveOwnStatus: boolean,
    private readonly tapped: (entries: CardEntry[]) => void,
  ) {
    this.cluster = map.cluster<DeviceOnMap>({
      disc: (members, count) => {
        const [{ disc: held }] = members;
        if (held?.count === count && members.every(member => member.disc === held)) return held;
        const disc = new ClusterDisc(count, members.length, members.filter(isAlarming).length);
        for (const member of members) member.disc = disc;
        return disc;
      },
      tapped: members => {
        // Further out, the map zooms in on the cluster instead.
        if (this.map.zoom === MapView.deepestZoom) this.tapped(members.map(entryOf));
      },
    });
  }

  /** Nearly every list brings the same devices, most in the same places: their markers stay, so that nothing flickers. */
  show(rows: DeviceListForMapDto[]): void {
    const before = this.devices;
    const known = new Map(before.map(device => [device.row.id, device]));
    this.devices = rows.map(row => this.take(row, known.get(row.id)));
    const isSame = this.devices.length === before.length && this.devices.every((device, index) => device === before[index]);
    if (isSame && !this.devices.some(device => this.hasLeftCluster(device))) return;
    // Of two rows with the same live data the first counts.
    this.byVirtualId = new Map(this.devices.toReversed().map(device => [device.row.virtualDeviceId, device]));
    for (const device of this.devices) device.clusteredAt = device.row;
    this.cluster(this.devices.flatMap(({ marker }) => marker ?? []));
  }

  setStates(items: VirtualDeviceMapStateItem[]): void {
    for (const { virtualDeviceId, state } of items) {
      const device = this.byVirtualId.get(virtualDeviceId);
      if (device) this.setState(device, state);
    }
  }

  private hasLeftCluster({ marker, row, clusteredAt }: DeviceOnMap): boolean {
    return marker !== undefined && this.map.distance(row, clusteredAt) > step;
  }

  private setState(device: DeviceOnMap, state: VirtualDeviceMapState): void {
    if (device.state() === state) return;
    const wasAlarming = isAlarming(device);
    device.state.set(state);
    if (isAlarming(device) !== wasAlarming) device.disc?.change(!wasAlarming);
    const { row, marker } = device;
    if (marker && !hasOwnStatus(row, this.mayHaveOwnStatus)) this.map.setPicture(marker, devicePicture(row.commDeviceSn, state));
  }

  /** The device as its newest row has it, with the marker that it had if that can still stand for it. */
  private take(row: DeviceListForMapDto, device?: DeviceOnMap): DeviceOnMap {
    if (!device || isAddMarker(row) !== !!device.marker || looks.some(key => row[key] !== device.row[key])) return this.create(row, device);
    this.setState(device, row.devieCommunicationState);
    const hasMoved = row.longitude !== device.row.longitude || row.latitude !== device.row.latitude;
    if (device.marker && hasMoved) this.map.setPlace(device.marker, row);
    device.row = row;
    return device;
  }

  private create(row: DeviceListForMapDto, before?: DeviceOnMap): DeviceOnMap {
    // An open card goes on reading the state that it was given.
    const state = before?.state ?? signal<VirtualDeviceMapState>(row.devieCommunicationState);
    state.set(row.devieCommunicationState);
    const device: DeviceOnMap = { row, state, clusteredAt: row };
    if (isAddMarker(row)) {
      device.marker = this.map.marker({
        place: row,
        picture: devicePicture(row.commDeviceSn, row.devieCommunicationState),
        content: hasOwnStatus(row, this.mayHaveOwnStatus) ? customContent(row) : undefined,
        zIndex: 101,
        record: device,
        tapped: () => this.tapped([entryOf(device)]),
      });
    }
    return device;
  }
}

function isAlarming({ state }: DeviceOnMap): boolean {
  return state() === VirtualDeviceMapState.Alarming;
}

function entryOf({ row, state }: DeviceOnMap): CardEntry {
  return deviceEntry(row, state);
}

function customContent(row: DeviceListForMapDto): HTMLElement {
  const box = document.createElement('div');
  box.className = 'custom-content-marker';
  const picture = new Image();
  picture.src = ownStatusPicture(row);
  box.append(picture);
  return box;
}
