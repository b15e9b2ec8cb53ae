import { Component, effect, input, signal } from '@angular/core';
import { AppComponentBase } from '../app-component-base';
import { sayWhile } from '../calls/say-while';

/** Milliseconds after which whoever waits reads that there is no answer yet. */
const patience = 4000;

/** The button that sends a form. While its action is under way it says so itself. */
@Component({
  selector: 'app-submit-button',
  template: `
    <button type="submit" [disabled]="disabled()" [class.busy]="busy()" [attr.aria-busy]="busy()">
      @if (isLate()) {
        <small>{{ l('StillTrying') }}</small>
      } @else {
        <ng-content />
      }
    </button>
  `,
  styleUrl: './submit-button.component.scss',
})
export class SubmitButtonComponent extends AppComponentBase {
  readonly disabled = input(false);
  readonly busy = input(false);
  protected readonly isLate = signal(false);

  constructor() {
    super();
    sayWhile(this.busy);
    effect(onCleanup => {
      if (!this.busy()) return;
      const waiting = setTimeout(() => this.isLate.set(true), patience);
      onCleanup(() => {
        clearTimeout(waiting);
        this.isLate.set(false);
      });
    });
  }
}
