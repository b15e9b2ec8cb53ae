import { DeviceListForMapDto } from '../../core/service-proxies/platform/device-map.service-proxy';
import { hasOwnStatus, ownStatusPicture } from '../../share/device-row/state-mark';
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

/** What a marker depends on, beside the state. */
const looks = [
  'id',
  'virtualDeviceId',
  'longitude',
  'latitude',
  'commDeviceSn',
  'customStatus',
  'customColor',
  'iconByteString',
] as const satisfies (keyof DeviceListForMapDto)[];

/** The devices of the newest list, each with the state that was pushed last. */
export class DeviceLayer {
  private devices: DeviceOnMap[] = [];
  private byVirtualId = new Map<number, DeviceOnMap>();

  constructor(
    private readonly map: MapView,
    private readonly mayHaveOwnStatus: boolean,
    private readonly tapped: (rows: DeviceListForMapDto[]) => void,
  ) {}

  show(rows: DeviceListForMapDto[]): void {
    // Nearly every list brings the same devices in the same places: their markers stay, so that nothing flickers.
    const isSame =
      rows.length === this.devices.length && rows.every((row, index) => looks.every(key => row[key] === this.devices[index].row[key]));
    if (isSame) {
      for (const [index, device] of this.devices.entries()) {
        this.setState(device, rows[index].devieCommunicationState);
        device.row = rows[index];
      }
    } else this.replace(rows);
  }

  setStates(items: VirtualDeviceMapStateItem[]): void {
    for (const { virtualDeviceId, state } of items) {
      const device = this.byVirtualId.get(virtualDeviceId);
      if (device) this.setState(device, state);
    }
  }

  private setState(device: DeviceOnMap, state: VirtualDeviceMapState): void {
    if (device.row.devieCommunicationState === state) return;
    const wasAlarming = isAlarming(device);
    device.row.devieCommunicationState = state;
    if (isAlarming(device) !== wasAlarming) device.disc?.change(!wasAlarming);
    if (device.marker && !hasOwnStatus(device.row, this.mayHaveOwnStatus)) this.map.setPicture(device.marker, devicePicture(device.row));
  }

  private replace(rows: DeviceListForMapDto[]): void {
    this.devices = rows.map(row => ({ row }));
    for (const device of this.devices) if (isAddMarker(device.row)) device.marker = this.markerOf(device);
    // Of two rows with the same live data the first counts.
    this.byVirtualId = new Map(this.devices.toReversed().map(device => [device.row.virtualDeviceId, device]));
    this.map.cluster<DeviceOnMap>(
      this.devices.flatMap(({ marker }) => marker ?? []),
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

  private markerOf(device: DeviceOnMap): MapMarker {
    const { row } = device;
    return this.map.marker({
      place: row,
      picture: devicePicture(row),
      content: hasOwnStatus(row, this.mayHaveOwnStatus) ? customContent(row) : undefined,
      zIndex: 101,
      record: device,
      tapped: () => this.tapped([device.row]),
    });
  }
}

function isAlarming({ row }: DeviceOnMap): boolean {
  return row.devieCommunicationState === VirtualDeviceMapState.Alarming;
}

function customContent(row: DeviceListForMapDto): HTMLElement {
  const box = document.createElement('div');
  box.className = 'custom-content-marker';
  const picture = new Image();
  picture.src = ownStatusPicture(row);
  box.append(picture);
  return box;
}
