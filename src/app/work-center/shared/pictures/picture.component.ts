import { Component, input } from '@angular/core';

/** A picture or a video that begins by itself, as large as the place it is given. */
@Component({
  selector: 'app-picture',
  template: `
    @if (isVideo()) {
      <!-- Only a silent one may begin by itself; as an attribute, the toolkit would set this too late. -->
      <video autoplay loop playsinline [muted]="true" [src]="address()"></video>
    } @else if (address()) {
      <img alt="" [src]="address()" />
    }
  `,
  styles: `
    :host,
    img,
    video {
      display: block;
      width: 100%;
      height: 100%;
      object-fit: cover;
    }
  `,
})
export class PictureComponent {
  readonly address = input<string>();
  readonly isVideo = input(false);
}
