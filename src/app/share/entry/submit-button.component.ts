import { Component, input } from '@angular/core';
import { sayWhile } from '../calls/say-while';

/** The button that sends a form. While its action is under way it says so itself. */
@Component({
  selector: 'app-submit-button',
  template: '<button type="submit" [disabled]="disabled()" [class.busy]="busy()" [attr.aria-busy]="busy()"><ng-content /></button>',
  styleUrl: './submit-button.component.scss',
})
export class SubmitButtonComponent {
  readonly disabled = input(false);
  readonly busy = input(false);

  constructor() {
    sayWhile(this.busy);
  }
}
