/*
 * Shows one of three states read from `of`: loading, failed or empty. Loading is checked first, so
 * a failure still held from the last try is hidden while a new one runs. Its text stays invisible
 * for 1.3 seconds, because the animation's backward fill applies `hidden` during the delay, so
 * quick answers cause no flicker. A failure is printed as it stands, whereas `emptyText` goes
 * through `l`.
 */
import { Component, input } from '@angular/core';
import { AppComponentBase } from '../app-component-base';
import { Loaded } from '../calls/loaded';

/** In place of what a page can't show yet: that it is on its way, or why it isn't there, and the way to ask for it again. */
@Component({
  selector: 'app-awaited',
  template: `
    @if (of().loading()) {
      <p class="tip-content loading">{{ l('Loading') }}</p>
    } @else {
      <p class="tip-content">
        @if (of().failure()) {
          <!-- Not a file, which might fail to come, too. -->
          <svg viewBox="0 0 96 72">
            <path d="M26 60a16 16 0 0 1-2-31.9 24 24 0 0 1 46.5-3.1A17.6 17.6 0 0 1 72 60z" />
            <path class="mark" d="M48 27v14m0 8v.1" />
          </svg>
        }
        {{ of().failure() || l(emptyText()) }}
      </p>
      @if (of().failure() && of().reload) {
        <button type="button" (click)="of().reload?.()">{{ l('TryAgain') }}</button>
      }
    }
  `,
  styles: `
    /* The loading indicator comes first and goes by itself. */
    .loading {
      animation: appear 0s 1.3s both;
    }
    @keyframes appear {
      from {
        visibility: hidden;
      }
    }

    /* Stands in the room above the words, if there is any. */
    svg {
      --height: min(60px, var(--tip-top, 60px));
      display: block;
      height: var(--height);
      margin: calc(-12px - var(--height)) auto 12px;
      fill: #f5f7fb;
      stroke: #c5cfe2;
      stroke-width: 2.5;
      stroke-linecap: round;
      stroke-linejoin: round;
    }
    .mark {
      stroke: var(--default-state-color1);
      stroke-width: 4;
    }

    button {
      display: block;
      min-width: 120px;
      min-height: 44px;
      margin: 0 auto;
      padding: 0 20px;
      border: 1px solid currentcolor;
      border-radius: 22px;
      background: none;
      color: var(--link-color);
      font: inherit;
    }
  `,
})
export class AwaitedComponent extends AppComponentBase {
  /**
   * `reload` is optional so that a source that can't be asked again fits too: its failure then
   * appears without the button. An empty `failure` counts as none and leads to the empty text.
   */
  readonly of = input.required<Pick<Loaded<unknown>, 'failure' | 'loading'> & Partial<Pick<Loaded<unknown>, 'reload'>>>();
  /** The key of what stands there when the server has nothing. */
  readonly emptyText = input('NoData');
}
