import { MapApi, ServiceMap, ServiceMarker } from './map-api';
import { MapConsts } from './map-consts';

export interface Place {
  longitude: number;
  latitude: number;
}

/** The point halfway across a marker's picture, and `foot` pixels down it, lies on the marker's place. */
export interface MarkerPicture {
  src: string;
  width: number;
  height: number;
  foot: number;
}

export type MapMarker = ServiceMarker;

interface MarkerOptions {
  place: Place;
  picture: MarkerPicture;
  /** Drawn in place of the picture. */
  content?: HTMLElement;
  zIndex: number;
  /** What the marker stands for. */
  record: unknown;
  tapped: () => void;
}

interface ClusterOptions<T> {
  /** Draws the disc that stands for some markers, given what they stand for. */
  disc: (records: T[], count: number) => { element: HTMLElement; size: number };
  tapped: (records: T[]) => void;
}

/** One map on a page: the only place that knows how the map service wants to be spoken to. */
export class MapView {
  /** Where zooming in ends, also for clusters. */
  static readonly deepestZoom = 16;

  private readonly map: ServiceMap;
  private readonly icons = new Map<MarkerPicture, object>();

  constructor(
    private readonly api: MapApi,
    container: HTMLElement,
    zoom = MapConsts.defaultZoom,
  ) {
    this.map = new api.Map(container, {
      center: [MapConsts.defaultLongitude, MapConsts.defaultLatitude],
      zoom,
      zooms: [3, MapView.deepestZoom],
      scrollWheel: true,
      // Places abroad, too.
      gridMapForeign: true,
    });
  }

  /** Gives back what the service holds for the map, which would outlast the page. */
  close(): void {
    this.map.destroy();
  }

  /** The language of the map's own texts. */
  speak(isChinese: boolean): void {
    this.map.setLang(isChinese ? 'zh_cn' : 'zh_en');
  }

  get zoom(): number {
    return this.map.getZoom();
  }

  get center(): Place {
    const center = this.map.getCenter();
    return { longitude: center.getLng(), latitude: center.getLat() };
  }

  /** Hears taps beside all markers. */
  onTap(tapped: () => void): void {
    this.map.on('click', tapped);
  }

  show({ longitude, latitude }: Place, zoom: number): void {
    this.map.setZoomAndCenter(zoom, [longitude, latitude]);
  }

  /** Makes a marker, which comes into sight by `add` or as one of a cluster's. */
  marker({ place, picture, content, zIndex, record, tapped }: MarkerOptions): MapMarker {
    const marker = new this.api.Marker({
      position: [place.longitude, place.latitude],
      icon: this.icon(picture),
      offset: new this.api.Pixel(-picture.width / 2, -picture.foot),
      zIndex,
      extData: record,
      ...(content && { content }),
    });
    marker.on('click', tapped);
    return marker;
  }

  add(marker: MapMarker): void {
    marker.setMap(this.map);
  }

  remove(marker: MapMarker): void {
    marker.setMap(null);
  }

  setPicture(marker: MapMarker, picture: MarkerPicture): void {
    marker.setIcon(this.icon(picture));
  }

  setPlace(marker: MapMarker, { longitude, latitude }: Place): void {
    marker.setPosition([longitude, latitude]);
  }

  /**
   * Gives a place for markers of which those too close to each other are shown as one disc. It is called with all of them
   * whenever one has come, gone or moved.
   */
  cluster<T>({ disc, tapped }: ClusterOptions<T>): (markers: MapMarker[]) => void {
    const recordsOf = (members: ServiceMarker[]) => members.map(member => member.getExtData() as T);
    const clusterer = new this.api.MarkerClusterer(this.map, [], {
      gridSize: 80,
      minClusterSize: 2,
      maxZoom: MapView.deepestZoom,
      // Spelled so by the service.
      renderCluserMarker: ({ count, marker, markers: members }: { count: number; marker: ServiceMarker; markers: ServiceMarker[] }) => {
        const { element, size } = disc(recordsOf(members), count);
        marker.setOffset(new this.api.Pixel(-size / 2, -size / 2));
        marker.setContent(element);
      },
    });
    clusterer.on('click', tap => tapped(recordsOf(tap.markers)));
    return markers => {
      clusterer.clearMarkers();
      clusterer.setMarkers(markers);
    };
  }

  /** How far apart two places lie on the screen, in pixels, near enough. */
  distance(one: Place, other: Place): number {
    const degree = (256 * 2 ** this.zoom) / 360;
    return degree * Math.hypot(one.longitude - other.longitude, one.latitude - other.latitude);
  }

  private icon(picture: MarkerPicture): object {
    const known = this.icons.get(picture);
    if (known) return known;
    const size = new this.api.Size(picture.width, picture.height);
    const icon = new this.api.Icon({ image: picture.src, size, imageSize: size });
    this.icons.set(picture, icon);
    return icon;
  }
}
