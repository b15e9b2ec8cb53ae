import { Component, input } from '@angular/core';

/** The button that sends a form. While its action is under way it says so, and keeps its size. */
@Component({
  selector: 'app-submit-button',
  template: '<button type="submit" [disabled]="disabled()" [class.busy]="busy()" [attr.aria-busy]="busy()"><ng-content /></button>',
  styleUrl: './submit-button.component.scss',
})
export class SubmitButtonComponent {
  readonly disabled = input(false);
  readonly busy = input(false);
}
