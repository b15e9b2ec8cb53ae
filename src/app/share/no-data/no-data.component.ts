import { Component, input } from '@angular/core';
import { AppComponentBase } from '../app-component-base';

/** In place of an empty list. */
@Component({
  selector: 'no-data',
  template: `
    <img draggable="false" [src]="'assets/svg/' + picture() + '.svg'" alt="" width="120" height="120" />
    <p>{{ l(text()) }}</p>
  `,
  styles: `
    :host {
      display: block;
      height: 100%;
      padding: 20% 24px 0;
      background: white;
      color: #999;
      font-size: 0.875rem;
      text-align: center;
    }
  `,
})
export class NoDataComponent extends AppComponentBase {
  /** The key of what it says, or the words themselves. */
  readonly text = input('NoData');
  readonly picture = input('empty-notification');
}
