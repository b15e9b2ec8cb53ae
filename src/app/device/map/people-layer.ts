/*
 * Keeps one marker for each user id on the map. A full list goes through show, which first takes
 * away whoever is missing and then hands the rest to move; a single update calls move directly.
 * Both work on the same table of markers.
 */
import { MapMarker, MapView, Place } from '../../share/map/map-view';
import { isAddMarker } from './is-add-marker';
import { personPicture } from './marker-pictures';

interface Person extends Place {
  userId: number;
  status: unknown;
}

/** Where people are, each of them once. */
export class PeopleLayer {
  private readonly markers = new Map<number, MapMarker>();

  constructor(
    private readonly map: MapView,
    private readonly tapped: (userId: number) => void,
  ) {}

  show(people: Person[]): void {
    // With a user listed twice, the later entry wins. Whoever fails isAddMarker counts as absent,
    // so an earlier marker of his goes too.
    const placed = new Map(people.filter(isAddMarker).map(person => [person.userId, person]));
    for (const [userId, marker] of this.markers) {
      if (placed.has(userId)) continue;
      this.map.remove(marker);
      // A Map allows deleting the entry in hand during its own iteration.
      this.markers.delete(userId);
    }
    for (const person of placed.values()) this.move(person);
  }

  /** Takes in one person's newest position, whether he was there before or not. */
  move(person: Person): void {
    const { userId, status } = person;
    const marker = this.markers.get(userId);
    if (marker) {
      this.map.setPicture(marker, personPicture(status));
      this.map.setPlace(marker, person);
    } else if (isAddMarker(person)) {
      const added = this.map.marker({
        place: person,
        picture: personPicture(status),
        zIndex: 100,
        record: person,
        tapped: () => this.tapped(userId),
      });
      this.map.add(added);
      this.markers.set(userId, added);
    }
  }
}
