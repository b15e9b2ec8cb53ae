import { Component, input } from '@angular/core';
import { AppComponentBase } from '../app-component-base';
import { Loaded } from '../calls/loaded';

/** In place of what a page can't show yet: why, or that it is on its way. */
@Component({
  selector: 'app-awaited',
  template: `
    @if (of().loading()) {
      <p class="tip-content loading">{{ l('Loading') }}</p>
    } @else {
      <p class="tip-content">{{ of().failure() || l(emptyText()) }}</p>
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
  `,
})
export class AwaitedComponent extends AppComponentBase {
  readonly of = input.required<Pick<Loaded<unknown>, 'failure' | 'loading'>>();
  /** The key of what stands there when the server has nothing. */
  readonly emptyText = input('NoData');
}
