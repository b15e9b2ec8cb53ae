import type { Place } from '../../share/map/map-view';

/** A position that isn't known comes as 0, and the service places nothing west of Greenwich. */
export function isAddMarker({ longitude, latitude }: Partial<Place>): boolean {
  return !!longitude && !!latitude && longitude > 0 && longitude <= 180 && Math.abs(latitude) <= 90;
}
