import { environment } from '../../../environments/environment';

/** The map service's own classes, as far as the app uses them. */
export interface MapApi {
  Map: new (container: HTMLElement, options: object) => ServiceMap;
  Marker: new (options: object) => ServiceMarker;
  MarkerClusterer: new (map: ServiceMap, markers: ServiceMarker[], options: object) => ServiceClusterer;
  Icon: new (options: object) => object;
  Pixel: new (x: number, y: number) => object;
  Size: new (width: number, height: number) => object;
}

export interface ServiceMap {
  on(event: 'click', listener: () => void): void;
  getCenter(): { getLng(): number; getLat(): number };
  getZoom(): number;
  setZoomAndCenter(zoom: number, center: [number, number]): void;
  setLang(language: 'zh_cn' | 'zh_en'): void;
  destroy(): void;
}

export interface ServiceMarker {
  on(event: 'click', listener: () => void): void;
  setMap(map: ServiceMap | null): void;
  setIcon(icon: object): void;
  setPosition(position: [number, number]): void;
  setOffset(offset: object): void;
  setContent(content: HTMLElement): void;
  getExtData(): unknown;
}

export interface ServiceClusterer {
  on(event: 'click', listener: (tap: { markers: ServiceMarker[] }) => void): void;
  clearMarkers(): void;
  setMarkers(markers: ServiceMarker[]): void;
}

declare global {
  interface Window {
    AMap?: MapApi;
    onMapService?: () => void;
  }
}

/** Milliseconds after which the service won't come any more. */
const patience = 30_000;

let loading: Promise<MapApi> | undefined;

/** Loads the service's script when a map first opens. A load that failed is tried again by the next call. */
export function loadMapApi(): Promise<MapApi> {
  return (loading ??= insertScript().catch(failure => {
    loading = undefined;
    throw failure;
  }));
}

function insertScript(): Promise<MapApi> {
  return new Promise((resolve, reject) => {
    const { scriptUrl, key } = environment.mapService;
    const query = new URLSearchParams({ v: '1.4.9', key, plugin: 'AMap.MarkerClusterer', callback: 'onMapService' });
    // The script loads more scripts, and calls back when all are there. It doesn't say when one of them fails.
    window.onMapService = () => resolve(window.AMap!);
    const script = document.createElement('script');
    script.src = `${scriptUrl}?${query}`;
    const giveUp = () => {
      script.remove();
      reject(new Error('The map service could not be loaded.'));
    };
    script.onerror = giveUp;
    setTimeout(giveUp, patience);
    document.head.append(script);
  });
}
