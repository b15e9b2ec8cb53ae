import { DeviceListForMapDto } from '../../core/service-proxies/platform/device-map.service-proxy';
import { MapMarker, MapView } from '../../share/map/map-view';
import { VirtualDeviceMapState, VirtualDeviceMapStateItem } from '../../share/virtual-device/hub-records';
import { ClusterDisc } from './cluster-disc';
import { isAddMarker } from './is-add-marker';
import { devicePicture } from './marker-pictures';

interface DeviceOnMap {
  row: DeviceListForMapDto;
  /** Missing where the position can't be used. The live state is kept all the same. */
  marker?: MapMarker;
  /** The disc that shows the device, or showed it last. */
  disc?: ClusterDisc;
}

/** The devices of the newest list, each with the state that was pushed last. */
export class DeviceLayer {
  private devices = new Map<number, DeviceOnMap>();

  constructor(
    private readonly map: MapView,
    private readonly hasCustomStatus: boolean,
    private readonly tapped: (rows: DeviceListForMapDto[]) => void,
  ) {}

  show(rows: DeviceListForMapDto[]): void {
    const devices = rows.map((row): DeviceOnMap => ({ row }));
    for (const device of devices) if (isAddMarker(device.row)) device.marker = this.markerOf(device);
    // Of two rows with the same live data the first counts.
    this.devices = new Map(devices.toReversed().map(device => [device.row.virtualDeviceId, device]));
    this.map.cluster<DeviceOnMap>(
      devices.flatMap(({ marker }) => marker ?? []),
      {
        disc: (members, count) => {
          const disc = new ClusterDisc(count, members.length, members.filter(isAlarming).length);
          for (const member of members) member.disc = disc;
          return disc;
        },
        tapped: members => {
          // Further out, the map zooms in on the cluster instead.
          if (this.map.zoom === MapView.deepestZoom) this.tapped(members.map(({ row }) => row));
        },
      },
    );
  }

  setStates(items: VirtualDeviceMapStateItem[]): void {
    for (const { virtualDeviceId, state } of items) {
      const device = this.devices.get(virtualDeviceId);
      if (!device || device.row.devieCommunicationState === state) continue;
      const wasAlarming = isAlarming(device);
      device.row.devieCommunicationState = state;
      if (isAlarming(device) !== wasAlarming) device.disc?.change(!wasAlarming);
      if (device.marker) this.map.setPicture(device.marker, devicePicture(device.row));
    }
  }

  private markerOf(device: DeviceOnMap): MapMarker {
    const { row } = device;
    return this.map.marker({
      place: row,
      picture: devicePicture(row),
      content: this.hasCustomStatus && row.customStatus && row.customColor ? customContent(row) : undefined,
      zIndex: 101,
      record: device,
      tapped: () => this.tapped([row]),
    });
  }
}

function isAlarming({ row }: DeviceOnMap): boolean {
  return row.devieCommunicationState === VirtualDeviceMapState.Alarming;
}

function customContent({ iconByteString }: DeviceListForMapDto): HTMLElement {
  const box = document.createElement('div');
  box.className = 'custom-content-marker';
  const picture = new Image();
  picture.src = iconByteString ? `data:image/jpeg;base64,${iconByteString}` : 'assets/svg/default-status.svg';
  box.append(picture);
  return box;
}
