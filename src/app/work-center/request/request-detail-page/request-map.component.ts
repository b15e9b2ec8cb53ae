/*
 * Shows one place on a map with a marker, or a note in its stead. The map is made once, after the
 * first render, and put into a signal; one effect keeps the marker in step with map and place,
 * another closes the map in the end. If the map service can't be loaded, the signal stays
 * undefined, and the note remains.
 */
import {
  afterNextRender,
  Component,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  input,
  signal,
  viewChild,
  ViewEncapsulation,
} from '@angular/core';
import { LocalizationService } from '../../../core/localization/localization.service';
import { loadMapApi } from '../../../share/map/map-api';
import { MapConsts } from '../../../share/map/map-consts';
import { MapView, Place } from '../../../share/map/map-view';

const zoom = 12;
const picture = {
  src: MapConsts.onlineMarkerIconX3,
  width: MapConsts.defaultMarkerWidth,
  height: MapConsts.defaultMarkerHeight,
  foot: 30,
};

/** Where help is needed. Without a place, or without the map service, it says that there is none. */
@Component({
  selector: 'request-map',
  // The map service builds its own elements.
  encapsulation: ViewEncapsulation.None,
  template: `
    <div #container [inert]="!isShown()"></div>
    @if (!isShown()) {
      <p>暂无定位信息</p>
    }
  `,
  styles: `
    request-map {
      display: block;
      position: relative;
      overflow: hidden;
      height: 200px;
      margin: 0 10px;
      border-radius: 12px;

      > div {
        height: 100%;
        background: white;
      }

      > [inert] {
        opacity: 0.4;
      }

      > p {
        position: absolute;
        inset: 0;
        margin: auto;
        height: 1.5em;
        text-align: center;
      }
    }
  `,
})
export class RequestMapComponent {
  private readonly container = viewChild.required<ElementRef<HTMLElement>>('container');
  private readonly map = signal<MapView | undefined>(undefined);
  protected readonly isShown = signal(false);

  readonly place = input<Place>();

  constructor() {
    const page = inject(DestroyRef);
    // Waits for the render because the map needs its container element in the document.
    afterNextRender(async () => {
      try {
        const api = await loadMapApi();
        // The component may have gone while the service was loading. A map made now would never be
        // closed, as the effects have already ended.
        if (page.destroyed) return;
        const map = new MapView(api, this.container().nativeElement, zoom);
        map.speak(LocalizationService.isChineseCulture());
        this.map.set(map);
      } catch (failure) {
        console.warn('The request is shown without a map.', failure);
      }
    });
    // Runs when the map arrives and whenever the place changes, in either order. The cleanup takes
    // the old marker away before the next run adds another, so there is at most one.
    effect(onCleanup => {
      const map = this.map();
      const place = this.place();
      // Set before the early return, so that a place that goes away brings the note back.
      this.isShown.set(!!map && !!place);
      if (!map || !place) return;
      const marker = map.marker({ place, picture, zIndex: 1, record: undefined, tapped: () => undefined });
      map.show(place, zoom);
      map.add(marker);
      onCleanup(() => map.remove(marker));
    });
    // After its marker has gone.
    effect(onCleanup => {
      // Reads the map alone, so a new place doesn't close it. It has to stay below the marker's
      // effect, whose cleanup still needs an open map.
      const map = this.map();
      onCleanup(() => map?.close());
    });
  }
}
